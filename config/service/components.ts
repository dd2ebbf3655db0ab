/*
 * Builds the records of the components that make up a screen. Each builder ends in component,
 * which supplies the common frame and lays the caller's rules and styles over the defaults; source
 * describes the feed and the values its address needs. railGroup nests a heading and a rail in one
 * record and gives the feed to the group alone.
 */
import type { ComponentDataSource, UIComponentRecord } from "../formats";
import { accountTexts } from "./accountTexts";
import { type CellStyleName, cellStyleId } from "./cellStyles";
import { idOf } from "./ids";

type Values = Record<string, unknown>;

interface Options {
  /**
   * Laid over the builder's own rules, so a caller can override any single one and keep the rest.
   */
  rules?: Values;
  styles?: Values;
}

interface RailOptions extends Options {
  cell?: CellStyleName;
  /**
   * Read by railStyles, so it takes effect on rails and rail groups. It is written as a string,
   * "400" if nothing is given.
   */
  cellWidth?: number;
}

const PLAIN_SPACING = {
  component_margin_top: "0",
  component_margin_bottom: "0",
  component_padding_top: "0",
  component_padding_bottom: "0",
  component_padding_left: "0",
  component_padding_right: "0",
};

/**
 * The toggle turns the indicator off; the other values only describe it. railStyles spreads the
 * caller's styles after these, so a single rail can turn it on again.
 */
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

const LANGUAGES = ["en", "fr", "de", "ru", "es", "en-UK", "en-GB"];

/**
 * The id is derived from the name alone, so renaming a component changes its id, and components on
 * one screen need different names. Without a cell, the two cell settings are left out entirely.
 */
function component(
  name: string,
  component_type: string,
  cell: CellStyleName | undefined,
  { rules, styles }: Options,
  data: ComponentDataSource = {},
): UIComponentRecord {
  return {
    id: idOf(name),
    name,
    component_type,
    position: 0,
    data,
    rules: { component_cells_selectable: true, clear_cache_on_reload: false, ...rules },
    styles: {
      ...(cell && { cell_plugin_configuration_id: cellStyleId(cell), cell_styles: null }),
      ...styles,
    },
    advertising: {},
    general: {},
    localizations: {},
  };
}

/** Where the names in an address get their values: from the entry that opened the screen, or from the viewer. */
const MAPPING = {
  id: { source: "entry", property: "id" },
  collection: { source: "entry", property: "extensions.collection" },
  query: { source: "search", property: "q" },
};

export function source(address: string): ComponentDataSource {
  // Only names that occur in the address in double braces are mapped: an address with {{id}} gets
  // the entry's id and nothing else. A name that MAPPING does not know is left without a mapping,
  // and an address without names gets no mapping property.
  const mapping = Object.entries(MAPPING).filter(([name]) => address.includes(`{{${name}}}`));
  return {
    source: address,
    type: "KESTOVA_ATOM_FEED",
    ...(mapping.length > 0 && { mapping: Object.fromEntries(mapping) }),
  };
}

export const hero = (name: string, address: string, options: Options = {}) =>
  component(name, "hero-kf", "hero", options, source(address));

export const grid = (name: string, address: string, options: RailOptions = {}) =>
  component(name, "grid-kf", options.cell ?? "card", options, source(address));

export const list = (name: string, address: string, options: RailOptions = {}) =>
  component(name, "list-kf", options.cell ?? "row", options, source(address));

/**
 * The target goes into the data, next to the feed, and not into the styles or rules.
 */
export const screenPicker = (
  name: string,
  address: string,
  target: string,
  options: Options = {},
) => component(name, "screen-picker-kf-tv", undefined, options, { ...source(address), target });

/**
 * The localizations come after the spread because component sets them to an empty object.
 */
export const account = (name: string, styles: Values): UIComponentRecord => ({
  ...component(name, "kiteframe-user-account-ui-component", undefined, { styles }),
  localizations: accountTexts,
});

const railStyles = ({ cellWidth = 400, styles }: RailOptions) => ({
  horizontal_list_cell_width: `${cellWidth}`,
  component_padding_left: "90",
  component_gutter_horizontal: "",
  component_margin_top: "",
  component_margin_bottom: "",
  ...NO_INDICATOR,
  ...styles,
});

export const rail = (name: string, address: string, options: RailOptions = {}) =>
  component(
    name,
    "horizontal_list_kf",
    options.cell ?? "card",
    {
      rules: { component_cells_focusable: true, ...options.rules },
      styles: railStyles(options),
    },
    source(address),
  );

/** The title of a feed. In a group it shows the group's feed, elsewhere one of its own. */
export const heading = (
  name: string,
  address?: string,
  cell: CellStyleName = "header",
): UIComponentRecord => ({
  ...component(
    name,
    "group-info-kf",
    cell,
    {
      rules: { hide_component_if_data_is_empty: true },
      styles: { ...PLAIN_SPACING, component_background_color: "transparent" },
    },
    address ? source(address) : {},
  ),
  localizations: Object.fromEntries(
    LANGUAGES.map((language) => [language, { title_override: null }]),
  ),
});

/** A heading above a rail, both over one feed: thirteen titles, and a last cell that leads to all of them. */
export function railGroup(
  name: string,
  address: string,
  options: RailOptions & { header?: CellStyleName; groupRules?: Values } = {},
): UIComponentRecord {
  // The options are divided here: groupRules go to the group, while rules, styles, cell and
  // cellWidth go to the rail and header picks the heading's cell. Neither part has a source of its
  // own. The heading keeps position 0 from component, so the rail needs position 1 to come after
  // it.
  return {
    ...component(
      name,
      "group-kf",
      undefined,
      {
        rules: {
          hide_component_if_data_is_empty: true,
          repeat_pattern_type: "no",
          repeat_num_of_components: 1,
          enable_data_refreshing: false,
          refreshing_interval: 60,
          fade_out_when_blurred: false,
          ...options.groupRules,
        },
        styles: {
          group_background_color: "rgba(0, 0, 0, 0)",
          group_margin_top: 0,
          group_margin_bottom: 0,
          group_padding_top: 0,
          group_padding_bottom: 0,
          group_padding_left: 0,
          group_padding_right: 0,
        },
      },
      source(address),
    ),
    ui_components: [
      heading(`${name}/header`, undefined, options.header),
      {
        ...component(`${name}/rail`, "horizontal_list_kf", options.cell ?? "card", {
          rules: { item_limit: "14", component_cells_focusable: true, ...options.rules },
          styles: railStyles(options),
        }),
        position: 1,
      },
    ],
  };
}
