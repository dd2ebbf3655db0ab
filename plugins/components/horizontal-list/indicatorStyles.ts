import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import type { IndicatorConfiguration } from "../shared/Indicator";

/** The dots' default styles; each kind of device has keys of its own for them. */
export const INDICATOR_DEFAULTS = {
  tv: {
    size: 16,
    colorDefault: "rgba(239, 239, 239, 0.25)",
    colorActive: "rgba(239, 239, 239, 1.0)",
    radius: 8,
    gutter: 10,
    margin: 30,
  },
  mobile: {
    size: 8,
    colorDefault: "rgba(255, 255, 255, 0.25)",
    colorActive: "rgba(255, 255, 255, 1.0)",
    radius: 4,
    gutter: 5,
    margin: 15,
  },
} as const;

export type IndicatorKind = keyof typeof INDICATOR_DEFAULTS;

export const indicatorKey = (kind: IndicatorKind, name: string) =>
  `${kind}_horizontal_indicator_${name}`;

export function indicatorStyles(
  kind: IndicatorKind,
  styles: ConfigurationValues,
): IndicatorConfiguration {
  const defaults = INDICATOR_DEFAULTS[kind];
  const configured = (name: string) => styles[indicatorKey(kind, name)];
  const size = (name: string, fallback: number) => toNumberWithDefault(fallback, configured(name));
  const text = (name: string, fallback: string) =>
    String(ifEmptyUseFallback(configured(name), fallback));
  return {
    toggled: Boolean(configured("toggle")),
    position: text("position", "below"),
    alignment: text("alignment", "center"),
    width: size("width", defaults.size),
    height: size("height", defaults.size),
    backgroundColorDefault: text("color_default", defaults.colorDefault),
    backgroundColorActive: text("color_active", defaults.colorActive),
    borderColorDefault: text("border_color_default", "transparent"),
    borderColorActive: text("border_color_active", "transparent"),
    borderWidth: size("border_thickness", 0),
    borderRadius: size("corner_radius", defaults.radius),
    gutterWidth: size("horizontal_gutter", defaults.gutter),
    marginTop: size("margin_top", defaults.margin),
    marginRight: size("margin_right", 0),
    marginBottom: size("margin_bottom", defaults.margin),
    marginLeft: size("margin_left", 0),
  };
}
