import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { toNumberWithDefault, toSize } from "@sunvale/foundation/values/numbers";
import { boxStyle, themedSize } from "../../shared/boxStyle";
import { indicatorStyles } from "../indicatorStyles";

type Coercion = BooleanConstructor | NumberConstructor | StringConstructor;

/** The style keys that a rail reads. Any text turns a switch on, even "false". */
export const keysMap = {
  horizontal_list_scaled_switch: Boolean,
  horizontal_list_snap_switch: Boolean,
  horizontal_list_snap_to_alignment: String,
  horizontal_list_cells_per_view: Number,
  horizontal_list_next_offset: Number,
  component_gutter_horizontal: Number,
  component_margin_bottom: Number,
  component_margin_top: Number,
  component_padding_top: Number,
  component_padding_bottom: Number,
  component_padding_left: Number,
  component_padding_right: Number,
  horizontal_list_cell_width: Number,
  component_background_color: String,
  mobile_horizontal_indicator_alignment: String,
  mobile_horizontal_indicator_border_color_active: String,
  mobile_horizontal_indicator_border_color_default: String,
  mobile_horizontal_indicator_border_thickness: Number,
  mobile_horizontal_indicator_color_active: String,
  mobile_horizontal_indicator_color_default: String,
  mobile_horizontal_indicator_corner_radius: Number,
  mobile_horizontal_indicator_height: Number,
  mobile_horizontal_indicator_horizontal_gutter: Number,
  mobile_horizontal_indicator_margin_bottom: Number,
  mobile_horizontal_indicator_margin_top: Number,
  mobile_horizontal_indicator_margin_left: Number,
  mobile_horizontal_indicator_margin_right: Number,
  mobile_horizontal_indicator_position: String,
  mobile_horizontal_indicator_toggle: Boolean,
  mobile_horizontal_indicator_width: Number,
} as const satisfies Record<string, Coercion>;

/** The parsed values of one section of a component's record; undefined without the section. */
export function getConfig(
  keys: Readonly<Record<string, Coercion>>,
  section: "styles" | "rules",
  { component }: { component?: Pick<UIComponentRecord, "styles" | "rules"> },
): ConfigurationValues | undefined {
  const values = component?.[section];
  if (!values) return undefined;
  const read = ([key, coerce]: [string, Coercion]) => {
    const value = values[key];
    return [key, value === undefined || value === null || value === "" ? null : coerce(value)];
  };
  return Object.fromEntries(Object.entries(keys).map(read));
}

const ALIGNMENTS = ["start", "center", "end"] as const;

/** The rail's layout. Values that are not set come from the theme, never from the manifest. */
export function getStyles(styles: ConfigurationValues, theme: ConfigurationValues) {
  const size = (key: string, fallback: number) => toNumberWithDefault(fallback, styles[key]);
  const { marginTop, marginBottom, backgroundColor, ...paddings } = boxStyle(styles, theme);
  const alignment = styles.horizontal_list_snap_to_alignment;
  return {
    container: { backgroundColor, marginTop, marginBottom },
    cellsPerView: size("horizontal_list_cells_per_view", 2),
    cellWidth: toSize(styles.horizontal_list_cell_width) ?? 200,
    horizontalGutter: themedSize(styles, theme, "component_gutter_horizontal"),
    list: { backgroundColor, ...paddings },
    nextOffset: size("horizontal_list_next_offset", 20),
    scaledSwitch: Boolean(styles.horizontal_list_scaled_switch),
    screen: {
      paddingLeft: themedSize({}, theme, "screen_padding_left"),
      paddingRight: themedSize({}, theme, "screen_padding_right"),
    },
    snapToAlignment: ALIGNMENTS.find((known) => known === alignment) ?? "start",
    snapSwitch: Boolean(styles.horizontal_list_snap_switch),
    indicator: indicatorStyles("mobile", styles),
  };
}

export type RailStyles = ReturnType<typeof getStyles>;

/** The configured width, or the one with which a number of cells and the beginning of the next one fill the screen. */
export function getCellWidth(styles: RailStyles, screenWidth: number): number {
  if (!styles.scaledSwitch) return styles.cellWidth;
  const { screen, list, nextOffset, horizontalGutter } = styles;
  // With less than one cell per view a cell would be wider than the screen, up to infinitely wide.
  const cells = Math.max(1, styles.cellsPerView);
  const paddings = screen.paddingLeft + screen.paddingRight + list.paddingLeft;
  const room = screenWidth - paddings - nextOffset - horizontalGutter * cells;
  return Math.round(room / cells);
}
