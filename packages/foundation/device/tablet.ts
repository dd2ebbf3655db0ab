import { isTV } from "@sunvale/host/platform";
import { useState } from "react";
import { Dimensions, useWindowDimensions } from "react-native";
import { useIsInitialRender } from "../hooks/renders";
import { usePickFromState } from "../store/storeHooks";

export interface Size {
  width: number;
  height: number;
}

export type DeviceOrientation = "landscape" | "portrait";

export const orientationOf = ({ width, height }: Size): DeviceOrientation =>
  width > height ? "landscape" : "portrait";

/** Phones are narrower, whichever way they are held. */
const NARROWEST_TABLET = 600;

export function isTablet(
  { width, height }: Size,
  orientation: DeviceOrientation = orientationOf({ width, height }),
): boolean {
  return !isTV() && (orientation === "landscape" ? height : width) >= NARROWEST_TABLET;
}

/** A phone in landscape, whose screen is wide and very low. */
export const isLyingPhone = (size: Size): boolean =>
  !isTV() && !isTablet(size) && orientationOf(size) === "landscape";

export const isTabletWindow = (): boolean => isTablet(Dimensions.get("window"));

export const useIsTablet = (): boolean => isTablet(useWindowDimensions());

/** Whether the device was a tablet when the component was mounted; undefined at the first drawing. */
export function useMemoizedIsTablet(): boolean | undefined {
  const [first] = useState(useIsTablet());
  return useIsInitialRender() ? undefined : first;
}

/** Tablets count as held in landscape unless the host says otherwise. */
export function useIsTabletLandscape(): boolean {
  const { isTabletPortrait } = usePickFromState("appData").appData;
  return useIsTablet() && !isTabletPortrait;
}
