import { isTV, type PlatformName, platformSelect } from "@sunvale/host/platform";
import type { ComponentType } from "react";
import type { ComponentsMapProps } from "../model";
import { AndroidTVComponentsMap } from "./components-map/AndroidTVComponentsMap";
import { WebTVComponentsMap } from "./components-map/WebTVComponentsMap";
import { getPhoneScreen } from "./phoneScreenPort";

type DeviceMap = ComponentType<ComponentsMapProps>;

const TV_MAPS: Record<string, DeviceMap> = {
  web: WebTVComponentsMap,
  default: AndroidTVComponentsMap,
};

/** Registers the map of a television whose code the other ones do not load. */
export const registerTVComponentsMap = (platform: PlatformName, own: DeviceMap): void => {
  TV_MAPS[platform] = own;
};

/** Draws a screen's components the way of the device. */
export function ComponentsMap(props: ComponentsMapProps) {
  const DeviceMap = isTV() ? platformSelect(TV_MAPS) : getPhoneScreen()?.ComponentsMap;
  return DeviceMap ? <DeviceMap {...props} /> : null;
}
