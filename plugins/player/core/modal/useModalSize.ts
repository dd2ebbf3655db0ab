import { useDimensions } from "@sunvale/foundation/device/dimensions";
import {
  addOrientationChangeListener,
  isLandscape,
  printOrientation,
  removeOrientationChangeListener,
} from "@sunvale/foundation/device/orientation";
import { sharesScreen } from "@sunvale/foundation/device/sharesScreen";
import {
  type DeviceOrientation,
  type Size,
  useIsTabletLandscape,
} from "@sunvale/foundation/device/tablet";
import { useEffect, useState } from "react";
import { useWindowDimensions } from "react-native";
import { hooksLogger } from "../hooksLogger";

const upright = ({ width, height }: Size): Size => ({
  width: Math.min(width, height),
  height: Math.max(width, height),
});

const lying = ({ width, height }: Size): Size => ({
  width: Math.max(width, height),
  height: Math.min(width, height),
});

/**
 * The player's size: that of an upright phone, until the app itself turns the screen. On tablets that allow
 * landscape, and beside another app, the film fills the window in every orientation.
 */
export function useModalSize(): Size {
  const isTabletLandscape = useIsTabletLandscape();
  const window = useWindowDimensions();
  const screen = useDimensions("screen");
  const [orientation, setOrientation] = useState<DeviceOrientation>("portrait");

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the device's state when the player opens matters
  useEffect(() => {
    if (isTabletLandscape) return;
    const subscription = addOrientationChangeListener(
      ({ fromOrientation, toOrientation, physicalChange }) => {
        if (physicalChange !== false) return;
        const from = printOrientation(fromOrientation);
        const to = printOrientation(toOrientation);
        const data = { from, to, physicalChange };
        hooksLogger.debug({ message: `useModalSize: from: ${from}, to: ${to}`, data });
        const next = isLandscape(toOrientation) ? "landscape" : "portrait";
        setOrientation(next);
        hooksLogger.debug(`useModalSize: set modal size ${next} for orientation: ${to}`);
      },
    );
    return () => removeOrientationChangeListener(subscription);
  }, []);
  if (isTabletLandscape || sharesScreen(window)) return window;
  return orientation === "landscape" ? lying(screen) : upright(window);
}
