/*
 * Turns a screen's styles into the frame around its content. A plain function does the reading, so
 * it can be tested without React; the hook feeds it the river stored under the screen's id and the
 * device's kind. The hook recomputes only for another id, so later changes to the rivers do not
 * move a screen that is already shown.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { useMemo } from "react";
import { useRivers } from "./riverHooks";

export interface ScreenConfiguration {
  backgroundColor?: string;
  marginTop?: number;
  marginBottom?: number;
  paddingTop?: number;
  paddingBottom?: number;
  paddingRight?: number;
  paddingLeft?: number;
}

const SIZES = [
  ["marginTop", "screen_margin_top"],
  ["marginBottom", "screen_margin_bottom"],
  ["paddingTop", "screen_padding_top"],
  ["paddingBottom", "screen_padding_bottom"],
  ["paddingRight", "screen_padding_right"],
  ["paddingLeft", "screen_padding_left"],
] as const;

/** The margins and paddings from a screen's styles; values that are not set are left out. */
export function getScreenConfiguration(
  river: LayoutScreen | undefined,
  isTablet: boolean,
): ScreenConfiguration {
  const styles = river?.styles;
  if (!styles) return {};
  // A tablet with `tablet_theme` reads `tablet_screen_padding_top` in place of
  // `screen_padding_top`, without falling back to the phone's key.
  const prefix = isTablet && getBoolFromConfigValue(styles.tablet_theme) ? "tablet_" : "";
  const color = styles[`${prefix}screen_background_color`];
  const configuration: ScreenConfiguration =
    typeof color === "string" && color ? { backgroundColor: color } : {};
  for (const [name, key] of SIZES) {
    const value = styles[prefix + key];
    // Empty values are sorted out before the conversion. The result is compared with undefined
    // because "0" becomes 0, which is a valid size and has to be kept.
    const size = isEmptyOrNil(value) ? undefined : toNumber(value);
    if (size !== undefined) configuration[name] = size;
  }
  return configuration;
}

export function useScreenConfiguration(screenId: string): ScreenConfiguration {
  const rivers = useRivers();
  const { deviceInfo } = useDimensions("screen");
  // biome-ignore lint/correctness/useExhaustiveDependencies: a screen keeps its frame while it is shown
  return useMemo(
    () => getScreenConfiguration(ownMember(rivers, screenId), deviceInfo.isTablet),
    [screenId],
  );
}
