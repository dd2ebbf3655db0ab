import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { SCREEN_WIDTH } from "@sunvale/rendering/layout/screenWidth";
import { boxStyle, themedSize } from "../shared/boxStyle";
import type { IndicatorConfiguration } from "../shared/Indicator";

/** The rail's layout from its component's styles, and from the theme where they are silent. */
export function horizontalStyles(styles: ConfigurationValues, theme: ConfigurationValues) {
  const size = (key: string, fallback: number) => toNumberWithDefault(fallback, styles[key]);
  const text = (key: string, fallback: string) => String(ifEmptyUseFallback(styles[key], fallback));
  const dot = (name: string) => `tv_horizontal_indicator_${name}`;
  const { marginTop, marginBottom, backgroundColor, ...paddings } = boxStyle(styles, theme);
  return {
    cellWidth: size("horizontal_list_cell_width", 400),
    component: { backgroundColor, marginTop, marginBottom },
    horizontalGutter: themedSize(styles, theme, "component_gutter_horizontal"),
    list: { backgroundColor, ...paddings },
    /** How far a cell that leads the row slides beyond its start. */
    extraOffset: styles.horizontal_list_scaled_switch ? size("horizontal_list_next_offset", 20) : 0,
    screen: { width: SCREEN_WIDTH },
    indicator: {
      toggled: Boolean(styles[dot("toggle")]),
      position: text(dot("position"), "below"),
      alignment: text(dot("alignment"), "center"),
      width: size(dot("width"), 16),
      height: size(dot("height"), 16),
      backgroundColorDefault: text(dot("color_default"), "rgba(239, 239, 239, 0.25)"),
      backgroundColorActive: text(dot("color_active"), "rgba(239, 239, 239, 1.0)"),
      borderColorDefault: text(dot("border_color_default"), "transparent"),
      borderColorActive: text(dot("border_color_active"), "transparent"),
      borderWidth: size(dot("border_thickness"), 0),
      borderRadius: size(dot("corner_radius"), 8),
      gutterWidth: size(dot("horizontal_gutter"), 10),
      marginTop: size(dot("margin_top"), 30),
      marginRight: size(dot("margin_right"), 0),
      marginBottom: size(dot("margin_bottom"), 30),
      marginLeft: size(dot("margin_left"), 0),
    } satisfies IndicatorConfiguration,
  };
}

export type TvRailStyles = ReturnType<typeof horizontalStyles>;
