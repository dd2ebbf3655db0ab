/*
 * Wraps the configuration in small readers that turn loosely typed values into ones that React
 * Native's styles accept. The style builders are handed one reader, so direction and platform are
 * worked out once and agree between them.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { getPlatform } from "@sunvale/host/platform";
import type { ImageStyle, TextStyle, ViewStyle } from "react-native";
import type { ScreenPickerConfiguration } from "./pickerConfiguration";

/** Styles of views, texts and images share one type, since they are picked by name. */
export type PickerStyle = ViewStyle & TextStyle & ImageStyle;
export type ScreenPickerStyles = Record<string, PickerStyle>;

const ALIGNMENTS = new Map<unknown, "flex-start" | "flex-end" | "center">([
  ["left", "flex-start"],
  ["right", "flex-end"],
  ["center", "center"],
]);

/** Reads the picker's configuration as values for React Native's styles. */
export function createStyleReader(configuration: ScreenPickerConfiguration) {
  // Any value but "horizontal" counts as vertical, so the type can be put into key names.
  const type = configuration.screen_picker_type === "horizontal" ? "horizontal" : "vertical";
  const number = (key: string) => toNumberWithDefaultZero(configuration[key]);
  // A missing value or one that is not a string gives undefined, which leaves the style unset.
  const text = (key: string) => {
    const value = configuration[key];
    return typeof value === "string" ? value : undefined;
  };
  return {
    type,
    isHorizontal: type === "horizontal",
    isLoop: Boolean(configuration.screen_picker_loop),
    platform: getPlatform(),
    number,
    text,
    alignment: (key: string) => ALIGNMENTS.get(configuration[key]),
    // edges("margin", "a") reads a_top, a_right, a_bottom and a_left into marginTop, marginRight,
    // marginBottom and marginLeft.
    edges: (name: "padding" | "margin", prefix: string) => ({
      [`${name}Top`]: number(`${prefix}_top`),
      [`${name}Right`]: number(`${prefix}_right`),
      [`${name}Bottom`]: number(`${prefix}_bottom`),
      [`${name}Left`]: number(`${prefix}_left`),
    }),
  };
}

export type StyleReader = ReturnType<typeof createStyleReader>;
