/*
 * Builds the manifest of the grid: how it is identified, where its data comes from, and which
 * rules and styles can be set, with their defaults. The platform decides on part of the fields,
 * since a TV has a focus to configure and room for more columns. The grids for TV and for touch
 * both read their configuration through getManifest, so a changed key or default reaches the two
 * of them.
 */
import { color, field, isForTV, number, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import {
  CELLS_SELECTABLE,
  CLEAR_CACHE,
  componentGroup,
  componentPictures,
  dataSource,
  EDGES,
  IN_GROUPS_AND_SCREENS,
  ITEM_LIMIT,
  noFields,
  spacing,
} from "../shared/componentFields";

/**
 * These values are the strings that alignmentOf looks for. It turns anything else into flex-start,
 * so a new option has no effect until it is added there too.
 */
const ALIGNMENTS = [
  { text: "Start", value: "flex-start" },
  { text: "Center", value: "center" },
  { text: "End", value: "flex-end" },
];

/**
 * Added to the rules on TV platforms only; fading out is on by default, and keeping the scroll
 * position is off.
 */
const TV_RULES = [
  toggle("fade_out_when_blurred", "Fade out when blurred (TV only)", "true", {
    label_tooltip:
      "When the component loses focus, it will have its opacity reduced to 0 - Experimental - Samsung / LG Only",
  }),
  toggle(
    "disable_scroll_on_focus",
    "Disable scroll on focus when using magic remote (LG only).",
    "false",
    {
      label_tooltip:
        "When true, the pointer of a magic remote gives cells the focus without scrolling",
    },
  ),
];

export const createManifest = ({ platform, version }: ManifestOptions) => {
  // Besides choosing the fields, this sets the default number of columns: 4 on a TV and 2
  // elsewhere, the same numbers that the two grids pass to columnsOf as their fallback.
  const isTV = isForTV(platform);
  return buildManifest(
    { platform, version },
    {
      name: "Grid (KF)",
      description:
        "Suits many kinds of screens: it lists items of any type, and stacks its cells vertically in columns.",
      identifier: "grid-kf",
      ...componentPictures("grid-kf"),
      type: "ui_component",
      dependency_name: "@kestova/kiteframe-grid",
      characteristics: IN_GROUPS_AND_SCREENS,
      data: dataSource(),
      general: noFields(),
      rules: {
        fields: [ITEM_LIMIT, CELLS_SELECTABLE, CLEAR_CACHE, ...(isTV ? TV_RULES : [])],
      },
      styles: {
        fields: [
          componentGroup("Component configuration", [
            ...spacing(
              ...EDGES,
              ["gutter_vertical", "Gutter Vertical"],
              ["gutter_horizontal", "Gutter Horizontal"],
            ),
            color("component_background_color", "Component Background Color", "rgba(0,0,0,0)"),
            field(
              "component_horizontal_alignment",
              "select",
              "Component Horizontal Alignment",
              "flex-start",
              { options: ALIGNMENTS },
            ),
            number("component_columns", "Number Of Columns", isTV ? 4 : 2),
            ...(isTV ? [number("component_anchor_point_y", "Component Anchor Point Y", 200)] : []),
          ]),
        ],
      },
    },
  );
};

/**
 * Passes on the platform alone, so manifests made this way have no version.
 */
export const getManifest = platformManifest((platform) => createManifest({ platform }));
