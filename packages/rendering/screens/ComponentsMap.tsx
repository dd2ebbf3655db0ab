import { isTV } from "@sunvale/host/platform";
import type { ComponentsMapProps } from "../model";
import { AndroidTVComponentsMap } from "./components-map/AndroidTVComponentsMap";
import { getMobileMap } from "./mobileMapPort";

/** Phones and tablets have a map of their own; every television draws a screen as Android TVs do. */
export function ComponentsMap(props: ComponentsMapProps) {
  const DeviceMap = isTV() ? AndroidTVComponentsMap : getMobileMap();
  return DeviceMap ? <DeviceMap {...props} /> : null;
}
