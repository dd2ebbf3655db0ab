import { isApplePlatform, isTV } from "@sunvale/host/platform";
import { useMemo, useSyncExternalStore } from "react";
import { Dimensions, StatusBar, useWindowDimensions } from "react-native";
import { type DeviceOrientation, isTablet, orientationOf, type Size } from "./tablet";

export interface DeviceInfo {
  scale: number;
  isTablet: boolean;
  orientation: DeviceOrientation;
}

export function getDeviceInfo(size: Size & { scale: number }): DeviceInfo {
  const orientation = orientationOf(size);
  return { scale: size.scale, isTablet: isTablet(size, orientation), orientation };
}

/** An iPhone without a home button. */
export const isIPhoneX = (size: Size): boolean =>
  isApplePlatform() && !isTablet(size) && Math.max(size.width, size.height) > 800;

type Area = "window" | "screen";

export interface AreaDimensions extends Size {
  deviceInfo: DeviceInfo;
  /** Only set on Android phones, where the app may lie below the status bar. */
  statusBarHeight: number;
}

const subscribe = (listener: () => void) => {
  const subscription = Dimensions.addEventListener("change", listener);
  return () => subscription.remove();
};

/**
 * The size of the window or the whole screen, updated with every change. The kind of device that follows from it is
 * always there, whatever `deviceInfo` says.
 */
export function useDimensions(
  area: Area = "window",
  { fullDimensions = false }: { fullDimensions?: boolean; deviceInfo?: boolean } = {},
): AreaDimensions {
  // A television shows the app on all of its screen, and a page knows only the size of its window.
  const onDevice = fullDimensions ? "screen" : area;
  const measure = () => Dimensions.get(isTV() ? "window" : onDevice);
  const size = useSyncExternalStore(subscribe, measure, measure);
  return useMemo(
    () => ({
      width: size.width,
      height: size.height,
      deviceInfo: getDeviceInfo(size),
      statusBarHeight: StatusBar.currentHeight ?? 0,
    }),
    [size],
  );
}

export const useOrientation = (): DeviceOrientation => orientationOf(useWindowDimensions());
