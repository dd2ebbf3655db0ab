import type { DeviceEventMap, Unsubscribe } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { useWindowDimensions } from "react-native";
import { utilsLogger } from "../logging/loggers";
import { KITEFRAME_EVENTS, sendKiteframeEvent } from "../native/bridge";
import { usePickFromState } from "../store/storeHooks";
import { valueAt } from "../values/path";
import { orientationOf, type Size, useIsTablet } from "./tablet";

export const orientationHelper = utilsLogger.addSubsystem("orientationHelper");

/** The values that native hosts use, with one bit for each way of holding the device. */
export enum ORIENTATIONS {
  unknown = 0,
  portrait = 1,
  landscapeRight = 2,
  landscapeLeft = 4,
  landscapeSensor = 6,
  allButUpsideDown = 7,
  portraitUpsideDown = 8,
  all = 15,
}

const LOOKUP: Readonly<Record<string, string | number>> = ORIENTATIONS;

/** The name of a value, or the value of a name. */
export function getOrientation(value: number): string | undefined;
export function getOrientation(name: string): number | undefined;
export function getOrientation(key: number | string) {
  return LOOKUP[key];
}

export const ORIENTATIONS_BUILDER = { toString: getOrientation, fromString: getOrientation };

/** The name of any value that a host may send. */
export const printOrientation = (orientation: number): string =>
  getOrientation(orientation) ?? `orientation:<${orientation}> is not recognized`;

/** Tells the host which orientations the screen allows. */
export function allowedOrientationsForScreen(orientation: number): void {
  const name = getOrientation(orientation);
  orientationHelper.debug(`allowedOrientationsForScreen: new orientation: ${name}`);
  sendKiteframeEvent(KITEFRAME_EVENTS.ALLOWED_ORIENTATIONS_FOR_SCREEN, { orientation });
}

export type OrientationChange = DeviceEventMap["orientationChange"];

export function addOrientationChangeListener(
  listener: (change: OrientationChange) => void,
): Unsubscribe | undefined {
  try {
    return getHost().events.subscribe("orientationChange", listener);
  } catch (error) {
    orientationHelper.error({
      message: "Changes of orientation cannot be heard",
      exception: error,
    });
    return undefined;
  }
}

export function removeOrientationChangeListener(subscription: Unsubscribe | undefined): void {
  try {
    subscription?.();
  } catch (error) {
    orientationHelper.error({ message: "A listener cannot be removed", exception: error });
  }
}

const PORTRAIT: number[] = [ORIENTATIONS.portrait, ORIENTATIONS.portraitUpsideDown];
const LANDSCAPE: number[] = [
  ORIENTATIONS.landscapeLeft,
  ORIENTATIONS.landscapeRight,
  ORIENTATIONS.landscapeSensor,
];

export const isPortrait = (orientation: number): boolean => PORTRAIT.includes(orientation);
export const isLandscape = (orientation: number): boolean => LANDSCAPE.includes(orientation);

export function isOrientationCompatible({
  orientation,
  layoutData,
}: {
  orientation: number;
  layoutData: Size;
}): boolean {
  const isWide = orientationOf(layoutData) === "landscape";
  return !(isWide ? isPortrait : isLandscape)(orientation);
}

export const useIsOrientationCompatible = (orientation: number): boolean =>
  isOrientationCompatible({ orientation, layoutData: useWindowDimensions() });

/** The orientation that a screen asks for. If the screen leads to another one, that one's orientation counts first. */
export function getScreenOrientation({
  screenData,
  layoutData,
}: {
  screenData: unknown;
  layoutData: { isTablet: boolean; isTabletPortrait?: boolean };
}): number {
  if (layoutData.isTablet && !layoutData.isTabletPortrait) return ORIENTATIONS.landscapeSensor;
  const name =
    valueAt(screenData, "targetScreen.general.screen_orientation") ??
    valueAt(screenData, "general.screen_orientation");
  const value = typeof name === "string" ? getOrientation(name) : undefined;
  return typeof value === "number" && value ? value : ORIENTATIONS.portrait;
}

export function useGetScreenOrientation(screenData: unknown): number {
  const { isTabletPortrait } = usePickFromState("appData").appData;
  return getScreenOrientation({
    screenData,
    layoutData: { isTablet: useIsTablet(), isTabletPortrait },
  });
}
