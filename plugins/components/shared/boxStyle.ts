import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";

/** A size from a component's styles, or from the theme where it is not set. */
export const themedSize = (
  styles: ConfigurationValues,
  theme: ConfigurationValues,
  key: string,
  themeKey = key,
): number => toNumberWithDefaultZero(ifEmptyUseFallback(styles[key], theme[themeKey]));

/** The style of the box around a component. Groups have keys of their own for it. */
export function boxStyle(
  styles: ConfigurationValues,
  theme: ConfigurationValues,
  family = "component",
) {
  const space = (name: string) =>
    themedSize(styles, theme, `${family}_${name}`, `component_${name}`);
  const color = styles[`${family}_background_color`];
  return {
    marginTop: space("margin_top"),
    marginBottom: space("margin_bottom"),
    paddingTop: space("padding_top"),
    paddingBottom: space("padding_bottom"),
    paddingLeft: space("padding_left"),
    paddingRight: space("padding_right"),
    backgroundColor: typeof color === "string" && color ? color : "transparent",
  };
}
