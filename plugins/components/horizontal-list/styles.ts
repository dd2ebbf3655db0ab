import type { ConfigurationValues } from "@sunvale/config/formats";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { SCREEN_WIDTH } from "@sunvale/rendering/views/screenWidth";
import { boxStyle, themedSize } from "../shared/boxStyle";
import { indicatorStyles } from "./indicatorStyles";

/** The rail's layout from its component's styles, and from the theme for those that are not set. */
export function horizontalStyles(styles: ConfigurationValues, theme: ConfigurationValues) {
  const size = (key: string, fallback: number) => toNumberWithDefault(fallback, styles[key]);
  const { marginTop, marginBottom, backgroundColor, ...paddings } = boxStyle(styles, theme);
  return {
    cellWidth: size("horizontal_list_cell_width", 400),
    component: { backgroundColor, marginTop, marginBottom },
    horizontalGutter: themedSize(styles, theme, "component_gutter_horizontal"),
    list: { backgroundColor, ...paddings },
    /** How far the row scrolls past the start of the focused cell. */
    extraOffset: styles.horizontal_list_scaled_switch ? size("horizontal_list_next_offset", 20) : 0,
    screen: { width: SCREEN_WIDTH },
    indicator: indicatorStyles("tv", styles),
  };
}

export type TvRailStyles = ReturnType<typeof horizontalStyles>;
