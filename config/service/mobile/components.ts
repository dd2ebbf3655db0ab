import type { UIComponentRecord } from "../../formats";
import { component, group, heading, type Options, source, type Values } from "../records";
import { type CellStyleName, cellStyleId } from "./cellStyles";

interface CellOptions extends Options {
  cell?: CellStyleName;
}

interface RailOptions extends CellOptions {
  cellWidth?: number;
}

/** On a phone three posters and a part of the next are seen. */
const POSTER_WIDTH = 112;
const CARD_WIDTH = 216;

export const hero = (name: string, address: string, options: Options = {}) =>
  component(name, "hero-kf", cellStyleId("hero"), options, source(address));

export const grid = (name: string, address: string, { cell = "poster", ...options }: CellOptions) =>
  component(
    name,
    "grid-kf",
    cellStyleId(cell),
    { ...options, styles: { component_columns: 3, ...options.styles } },
    source(address),
  );

export const list = (name: string, address: string, { cell = "row", ...options }: CellOptions) =>
  component(name, "list-kf", cellStyleId(cell), options, source(address));

/** Its size does not follow the screen's, so a tablet shows more of it. */
const railStyles = (cell: CellStyleName, { cellWidth, styles }: RailOptions) => ({
  horizontal_list_scaled_switch: false,
  horizontal_list_snap_switch: false,
  horizontal_list_cell_width: cellWidth ?? (cell === "poster" ? POSTER_WIDTH : CARD_WIDTH),
  ...styles,
});

export const rail = (name: string, address: string | undefined, options: RailOptions) => {
  const { cell = "card", rules } = options;
  return component(
    name,
    "horizontal_list_kf",
    cellStyleId(cell),
    { rules: { ...rules }, styles: railStyles(cell, options) },
    address ? source(address) : {},
  );
};

const FLUSH = {
  component_margin_top: 0,
  component_margin_bottom: 0,
  component_padding_top: 0,
  component_padding_bottom: 0,
  component_padding_left: 0,
  component_padding_right: 0,
  component_background_color: "transparent",
};

export const header = (
  name: string,
  address?: string,
  cell: CellStyleName = "header",
): UIComponentRecord => heading(name, cellStyleId(cell), address, FLUSH);

interface GroupOptions {
  header?: CellStyleName;
  groupRules?: Values;
}

/** A heading above a rail, both over one feed. */
export const railGroup = (
  name: string,
  address: string,
  options: RailOptions & GroupOptions = {},
): UIComponentRecord =>
  group(
    name,
    address,
    [header(`${name}/header`, undefined, options.header), rail(`${name}/rail`, undefined, options)],
    options.groupRules,
  );

/** The same above entries that stand one below the other. */
export const listGroup = (
  name: string,
  address: string,
  options: CellOptions & GroupOptions = {},
): UIComponentRecord =>
  group(
    name,
    address,
    [
      header(`${name}/header`, undefined, options.header),
      { ...list(`${name}/list`, "", options), data: {} },
    ],
    options.groupRules,
  );
