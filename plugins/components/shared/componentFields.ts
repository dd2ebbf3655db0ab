/*
 * Holds the building blocks that component manifests share: pictures, field groups, spacing
 * fields, data sources and rules for limits, presses and refreshing. Some are constants and others
 * are functions that take what differs between components. The field keys are a contract with the
 * code that reads the configuration, so a key renamed here has to be renamed there as well.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { pictures } from "@sunvale/config/manifest/manifest";

const PREVIEW = [1190, 670] as const;
const LOW_PREVIEW = [1190, 506] as const;
const TV_PREVIEW = [1280, 320] as const;

export const componentPictures = (identifier: string) => ({
  ...pictures(identifier, [268, 152], { general: PREVIEW, mobile: PREVIEW, tv: TV_PREVIEW }),
  screenshots: [],
});

/** A group and its heading are drawn less high than what they hold. */
export const groupPictures = (identifier: string) =>
  pictures(identifier, [268, 74], { general: LOW_PREVIEW, mobile: LOW_PREVIEW, tv: TV_PREVIEW });

export const componentGroup = (label: string, fields: ManifestField[]) =>
  fieldsGroup(label, "", fields, false);

/**
 * The name is the part of the key after "component_": "margin_top" becomes "component_margin_top",
 * which the configuration reads as a space.
 */
type Edge = [name: string, label: string];

export const EDGES: Edge[] = [
  ["margin_top", "Margin Top"],
  ["margin_bottom", "Margin Bottom"],
  ["padding_top", "Padding Top"],
  ["padding_bottom", "Padding Bottom"],
  ["padding_left", "Padding Left"],
  ["padding_right", "Padding Right"],
];

/** The edges that a component's styles may set; the theme's values apply where they do not. */
export const spacing = (...edges: Edge[]) =>
  edges.map(([name, label]) => number(`component_${name}`, `Component ${label}`));

/**
 * Rows take a positive number as their limit; with zero, a negative number or text that is no
 * number they show all entries.
 */
export const ITEM_LIMIT = field("item_limit", "number_input");
/**
 * Where this is false, usePress ignores presses on the cells.
 */
export const CELLS_SELECTABLE = toggle("component_cells_selectable", "Cells selectable", true);
export const CLEAR_CACHE = toggle("clear_cache_on_reload", "Clear Cache on reload", false);

/**
 * Each call builds new objects, so a manifest that changes its fields does not change those of
 * another.
 */
export const dataSource = () => ({
  fields: [
    field("source", "text_input"),
    field("type", "select", undefined, undefined, { options: [] }),
  ],
});
export const noFields = () => ({ fields: [] });

export const IN_GROUPS_AND_SCREENS = { group: false, appearance: ["group", "screen"] };

const REFRESHING_TOOLTIP =
  "Enables feed refreshing after specified time.\nMinimum interval: 60 seconds.";
const INTERVAL_TOOLTIP = "Time after feed should be reloaded. Minimum 60 seconds";

/**
 * The interval depends on the toggle through the path "rules/enable_data_refreshing". The toggle
 * has to keep that key and stand among the rules for the condition to find it.
 */
export const REFRESHING = [
  toggle("enable_data_refreshing", "Enable data refreshing", false, {
    label_tooltip: REFRESHING_TOOLTIP,
  }),
  number("refreshing_interval", "Refreshing Interval (sec)", 60, {
    label_tooltip: INTERVAL_TOOLTIP,
    ...when("rules/enable_data_refreshing", true),
  }),
];
