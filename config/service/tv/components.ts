import type { UIComponentRecord } from "../../formats";
import { component, group, heading, type Options, source, type Values } from "../records";
import { type CellStyleName, cellStyleId } from "./cellStyles";

interface RailOptions extends Options {
  cell?: CellStyleName;
  cellWidth?: number;
}

const PLAIN_SPACING = {
  component_margin_top: "0",
  component_margin_bottom: "0",
  component_padding_top: "0",
  component_padding_bottom: "0",
  component_padding_left: "0",
  component_padding_right: "0",
  component_background_color: "transparent",
};

const NO_INDICATOR = {
  tv_horizontal_indicator_toggle: false,
  tv_horizontal_indicator_position: "below",
  tv_horizontal_indicator_alignment: "center",
  tv_horizontal_indicator_width: 16,
  tv_horizontal_indicator_height: 16,
  tv_horizontal_indicator_corner_radius: 8,
  tv_horizontal_indicator_border_thickness: 0,
  tv_horizontal_indicator_horizontal_gutter: 10,
  tv_horizontal_indicator_margin_top: 30,
  tv_horizontal_indicator_margin_right: 0,
  tv_horizontal_indicator_margin_bottom: 30,
  tv_horizontal_indicator_margin_left: 0,
  tv_horizontal_indicator_color_default: "rgba(239, 239, 239, 0.25)",
  tv_horizontal_indicator_color_active: "rgba(239, 239, 239, 1)",
  tv_horizontal_indicator_border_color_default: "transparent",
  tv_horizontal_indicator_border_color_active: "transparent",
};

export const hero = (name: string, address: string, options: Options = {}) =>
  component(name, "hero-kf", cellStyleId("hero"), options, source(address));

export const grid = (name: string, address: string, options: RailOptions = {}) =>
  component(name, "grid-kf", cellStyleId(options.cell ?? "card"), options, source(address));

export const list = (name: string, address: string, options: RailOptions = {}) =>
  component(name, "list-kf", cellStyleId(options.cell ?? "row"), options, source(address));

export const screenPicker = (
  name: string,
  address: string,
  target: string,
  options: Options = {},
) => component(name, "screen-picker-kf-tv", undefined, options, { ...source(address), target });

const railStyles = ({ cellWidth = 400, styles }: RailOptions) => ({
  horizontal_list_cell_width: `${cellWidth}`,
  component_padding_left: "90",
  component_gutter_horizontal: "",
  component_margin_top: "",
  component_margin_bottom: "",
  ...NO_INDICATOR,
  ...styles,
});

const header = (
  name: string,
  address?: string,
  cell: CellStyleName = "header",
): UIComponentRecord => heading(name, cellStyleId(cell), address, PLAIN_SPACING);

/** Shows the title of the feed at this address, unless the feed is empty. */
export const message = (name: string, address: string): UIComponentRecord =>
  group(name, address, [header(`${name}/text`, undefined, "message")]);

/** A heading above a rail, both for one feed: thirteen titles, and a last cell that opens all of them. */
export const railGroup = (
  name: string,
  address: string,
  options: RailOptions & { header?: CellStyleName; groupRules?: Values } = {},
): UIComponentRecord =>
  group(
    name,
    address,
    [
      header(`${name}/header`, undefined, options.header),
      component(`${name}/rail`, "horizontal_list_kf", cellStyleId(options.cell ?? "card"), {
        rules: { item_limit: "14", component_cells_focusable: true, ...options.rules },
        styles: railStyles(options),
      }),
    ],
    options.groupRules,
  );
