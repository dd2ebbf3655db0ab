import { color, field, isForTV, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import {
  CELLS_SELECTABLE,
  CLEAR_CACHE,
  componentGroup,
  componentPictures,
  dataSource,
  ITEM_LIMIT,
  noFields,
  REFRESHING,
  spacing,
} from "../shared/componentFields";
import { INDICATOR_DEFAULTS, type IndicatorKind, indicatorKey } from "./indicatorStyles";

function indicatorGroup(kind: IndicatorKind) {
  const defaults = INDICATOR_DEFAULTS[kind];
  const key = (name: string) => indicatorKey(kind, name);
  return componentGroup(`Indicator configuration(${kind})`, [
    toggle(key("toggle"), "Enable showing horizontal indicator", false),
    field(key("position"), "select", "Position of indicator", "below", {
      options: ["top", "below"],
      tooltip: "Select position of indicator",
    }),
    number(key("height"), "Indicator height", defaults.size),
    number(key("width"), "Indicator width", defaults.size),
    color(key("color_default"), "Indicator color default", defaults.colorDefault),
    color(key("color_active"), "Indicator color active", defaults.colorActive),
    color(key("border_color_default"), "Indicator border color default", "transparent"),
    color(key("border_color_active"), "Indicator border color active", "transparent"),
    number(key("border_thickness"), "Indicator border thickness", 0),
    number(key("corner_radius"), "Indicator border radius", defaults.radius),
    field(key("alignment"), "select", "Alignment of indicator", "center", {
      options: ["left", "center", "right"],
      tooltip: "Select alignment for indicator",
    }),
    number(key("horizontal_gutter"), "Indicator horizontal gutter", defaults.gutter),
    number(key("margin_top"), "Indicator margin top", defaults.margin),
    number(key("margin_right"), "Indicator margin right", 0),
    number(key("margin_bottom"), "Indicator margin bottom", defaults.margin),
    number(key("margin_left"), "Indicator margin left", 0),
  ]);
}

const SCALED = "styles/horizontal_list_scaled_switch";

const MOBILE_SNAPPING = [
  toggle("horizontal_list_snap_switch", "Enable cell snapping", true),
  field("horizontal_list_snap_to_alignment", "select", "Snap to alignment", "start", {
    tooltip: "Select snap alignment",
    options: ["start", "center", "end"],
    ...when("styles/horizontal_list_snap_switch", true),
  }),
];
const MOBILE_CELLS = [
  toggle("horizontal_list_scaled_switch", "Enable cell scaling", true),
  number("horizontal_list_cell_width", "Cell width", 200, when(SCALED, false)),
  number("horizontal_list_cells_per_view", "Cells per view", 2, when(SCALED, true)),
  number("horizontal_list_next_offset", "Next cell offset", 20, when(SCALED, true)),
];
const TV_RULES = [
  toggle("fade_out_when_blurred", "Fade out when blurred (TV only)", "true", {
    label_tooltip:
      "When the component loses focus, it will have its opacity reduced to 0 - Experimental - Samsung / LG Only",
  }),
  toggle("component_cells_focusable", "Cells focusable", true),
];

export const createManifest = ({ platform, version }: ManifestOptions) => {
  const isTV = isForTV(platform);
  return buildManifest(
    { platform, version },
    {
      name: "Horizontal List (KF)",
      description:
        "Shows items of different types in a horizontal list; recommended for poster images.",
      identifier: "horizontal_list_kf",
      ...componentPictures("horizontal_list_kf"),
      type: "ui_component",
      dependency_name: "@kestova/horizontal-list-kf",
      data: dataSource(),
      general: noFields(),
      styles: {
        fields: [
          componentGroup("Component configuration", [
            number("component_anchor_point_y", "Component Anchor Point (Y Axis)"),
            ...spacing(
              ["margin_top", "Margin top"],
              ["margin_bottom", "Margin bottom"],
              ["padding_left", "Padding Left"],
              ["padding_right", "Padding Right"],
              ["padding_top", "Padding Top"],
              ["padding_bottom", "Padding Bottom"],
              ["gutter_horizontal", "Gutter Horizontal"],
            ),
            color(
              "component_background_color",
              "Component Background Color",
              "rgba(255, 255, 255, 0)",
            ),
            ...(isTV ? [] : MOBILE_SNAPPING),
          ]),
          componentGroup(
            "Cells configuration",
            isTV ? [number("horizontal_list_cell_width", "Cell width", 400)] : MOBILE_CELLS,
          ),
          indicatorGroup(isTV ? "tv" : "mobile"),
        ],
      },
      rules: {
        fields: [
          ITEM_LIMIT,
          CELLS_SELECTABLE,
          CLEAR_CACHE,
          ...REFRESHING,
          ...(isTV ? TV_RULES : []),
        ],
      },
    },
  );
};

/** Browsers, and devices without a manifest of their own, read that of Android TVs. */
export const getManifest = platformManifest((platform) => createManifest({ platform }), {
  web: "android_tv_for_kiteframe",
  default: "android_tv_for_kiteframe",
});
