/*
 * Turns configured values into a platform's shadow style: Android takes a single elevation, iOS a
 * colour, opacity, radius and offset.
 */
import { toNumberWithDefaultZero as size } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isApplePlatform } from "@sunvale/host/platform";
import type { ViewStyle } from "react-native";

export function shadowOf(
  styles: Readonly<Record<string, unknown>>,
  prefix: "navbar" | "menu",
): ViewStyle {
  if (!isApplePlatform()) return { elevation: size(styles[`${prefix}_android_elevation`]) };
  // For the prefix "menu", the name "color" reads menu_shadow_color.
  const value = (name: string) => styles[`${prefix}_shadow_${name}`];
  return {
    shadowColor: asText(value("color")),
    shadowOpacity: size(value("opacity")),
    shadowRadius: size(value("offset_radius")),
    shadowOffset: { width: size(value("offset_width")), height: size(value("offset_height")) },
  };
}
