import { isTV, platformSelect } from "@sunvale/host/platform";
import type { ComponentsMapProps } from "../model";
import { AndroidTVComponentsMap } from "./components-map/AndroidTVComponentsMap";
import { WebTVComponentsMap } from "./components-map/WebTVComponentsMap";
import { getPhoneScreen } from "./phoneScreenPort";

const TV_MAPS = { web: WebTVComponentsMap, default: AndroidTVComponentsMap };

/** Draws a screen's components the way of the device. */
export function ComponentsMap(props: ComponentsMapProps) {
  const DeviceMap = isTV() ? platformSelect(TV_MAPS) : getPhoneScreen()?.ComponentsMap;
  return DeviceMap ? <DeviceMap {...props} /> : null;
}
