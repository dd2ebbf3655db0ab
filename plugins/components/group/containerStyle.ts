/*
 * Turns a group's configured padding, vertical margins and background into one React Native style.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import type { ViewStyle } from "react-native";
import { isValidNumber } from "./groupData";

const SPACES = {
  paddingLeft: "padding_left",
  paddingRight: "padding_right",
  paddingTop: "padding_top",
  paddingBottom: "padding_bottom",
  marginTop: "margin_top",
  marginBottom: "margin_bottom",
} as const;

/** The space around a group's children; the theme's where the group sets none. */
export function containerStyle(styles: ConfigurationValues, theme: ConfigurationValues): ViewStyle {
  const spaces = Object.entries(SPACES).map(([name, key]) => {
    // For paddingTop the group's group_padding_top is tried first, and the theme's
    // component_padding_top replaces it when it is no valid number.
    const own = styles[`group_${key}`];
    return [name, isValidNumber(own) ? own : theme[`component_${key}`]];
  });
  // The background has no fallback in the theme: anything but a non-empty text becomes fully
  // transparent.
  const background = styles.group_background_color;
  return {
    ...Object.fromEntries(spaces),
    backgroundColor: typeof background === "string" && background ? background : "rgba(0, 0, 0, 0)",
  };
}
