/*
 * Listens to turns of the device and passes on those that shouldHandleOrientationChange accepts.
 * Each report is logged first, accepted or not, and an accepted one is logged again after its
 * transition has run. One subscription lasts until `skipAllEffects` or `docked` changes, or the
 * component goes.
 */
import {
  addOrientationChangeListener,
  isLandscape,
  printOrientation,
  removeOrientationChangeListener,
} from "@sunvale/foundation/device/orientation";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect } from "react";
import { hooksLogger } from "../../core/hooksLogger";
import { shouldHandleOrientationChange } from "./transitions";

interface Transitions {
  isPortrait: boolean;
  onTransitToPortrait: () => void;
  onTransitToLandscape: () => void;
  skipAllEffects: boolean;
  docked: boolean;
}

/** Calls one of the two transitions when the viewer turns the device. */
export function useChangeOrientation({ skipAllEffects, docked, ...transitions }: Transitions) {
  // Keeps the listener on the newest callbacks without a new subscription for each render.
  // `docked` and `skipAllEffects` are captured by the listener instead, so they must stay in the
  // dependencies.
  const latest = useLatest(transitions);

  useEffect(() => {
    if (skipAllEffects) return;
    const subscription = addOrientationChangeListener((change) => {
      const { fromOrientation, toOrientation, physicalChange } = change;
      const from = printOrientation(fromOrientation);
      const to = printOrientation(toOrientation);
      const data = { from, to, physicalChange };
      hooksLogger.debug({
        message: `useChangeOrientation: from: ${from}, to: ${to}, physicalChange: ${physicalChange}`,
        data,
      });
      const { isPortrait } = latest.current;
      if (!shouldHandleOrientationChange({ ...change, isPortrait, docked, skipAllEffects })) return;
      // Whatever isLandscape refuses counts as portrait here; an upside-down device has been
      // turned away above.
      const transition = isLandscape(toOrientation)
        ? "onTransitToLandscape"
        : "onTransitToPortrait";
      latest.current[transition]();
      hooksLogger.debug({ message: `useChangeOrientation: ${transition}, to: ${to}`, data });
    });
    return () => removeOrientationChangeListener(subscription);
  }, [skipAllEffects, docked]);
}
