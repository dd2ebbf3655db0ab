import { isRecord } from "@sunvale/config/values/isRecord";
import { memberOf } from "../values/memberOf";
import type { TargetScreen } from "./model";

const isScreen = (value: unknown): value is TargetScreen => isRecord(value);

/**
 * The record that holds a screen's settings. When an entry opened the screen, the screen's data is that entry, which has
 * the record as `targetScreen`.
 */
export function shownScreen(screenData: unknown): TargetScreen {
  const screen = memberOf(screenData, "targetScreen") ?? screenData;
  return isScreen(screen) ? screen : {};
}
