/*
 * Builds the manifest of the base theme: its sizes, colours, uploads and choices with their
 * defaults, in one list for televisions and another for phones and tablets. Small helpers make the
 * fields, and createManifest picks the list by platform and hands it to buildManifest. The
 * tablet's fields repeat keys of the phone's under a prefix, so one function makes both sets.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, isForTV, number, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions } from "@sunvale/config/manifest/manifest";
import { toLabel } from "@sunvale/config/manifest/naming";
import { platformManifest } from "../shared/platformManifest";

/** Fields for sizes; their labels are made from their keys. */
const sizes = (values: Record<string, number>, prefix = "") =>
  Object.entries(values).map(([key, value]) => number(`${prefix}${key}`, toLabel(key), value));

const upload = (key: string, label: string) => field(key, "uploader", label);

/**
 * One object serves the television list and the mobile list, so a change of its options or default
 * reaches both.
 */
const SPINNER_SIZE = field("loading_spinner_size", "select", "Loading spinner size", "small", {
  options: [
    { text: "Small", value: "small" },
    { text: "Large", value: "large" },
  ],
});

/**
 * Keeps the side button keys under one beginning: "side_button_width" becomes
 * "horizontal_list_side_button_width".
 */
const sideButton = (name: string) => `horizontal_list_${name}`;

/**
 * Goes into the television list for the platform "lg_tv" alone; tvFields leaves it out for every
 * other value, undefined included.
 */
const SIDE_BUTTONS: ManifestField[] = [
  number(sideButton("side_button_width"), "Horizontal list side button width", 40),
  number(
    sideButton("side_button_visibility_layer_width"),
    "Horizontal list side button visibility layer width",
    100,
  ),
  color(
    sideButton("side_button_color"),
    "Horizontal list side button color",
    "rgba(255, 255, 255, 1)",
  ),
  upload(sideButton("left_side_button_icon"), "Horizontal list left side button icon"),
  upload(sideButton("right_side_button_icon"), "Horizontal list right side button icon"),
];

/**
 * The anchor point is written out between two calls of sizes because sizes makes the label from
 * the key, and this label has wording of its own. The order of the entries is the order of the
 * fields in the manifest.
 */
const tvFields = (platform: string | undefined): ManifestField[] => [
  ...sizes({ screen_margin_top: 200, screen_margin_bottom: 0 }),
  number("component_anchor_point_y", "Component Anchor Point (Y Axis)", 200),
  ...sizes({
    component_margin_top: 0,
    component_margin_bottom: 90,
    component_margin_left: 0,
    component_margin_right: 0,
    component_padding_left: 124,
    component_padding_right: 124,
    component_padding_top: 0,
    component_padding_bottom: 0,
    component_gutter_vertical: 25,
    component_gutter_horizontal: 25,
  }),
  color("app_background_color", "App Background Color", "rgba(17, 17, 17, 1)"),
  upload("assets", "App assets"),
  color("loading_spinner_color", "Loading spinner color", "rgba(239, 239, 239, 1)"),
  ...(platform === "lg_tv" ? SIDE_BUTTONS : []),
  SPINNER_SIZE,
];

/**
 * The values are React Native's names for the status bar's content: "dark-content" means dark text
 * and icons, which need a light background. A null value leaves the choice open, as the tablet's
 * field does.
 */
const statusTheme = (key: string, value: string | null) =>
  field(key, "select", undefined, value, {
    options: [
      { text: "Dark", value: "dark-content" },
      { text: "Light", value: "light-content" },
    ],
  });

/** The fields that phones and tablets share, each with defaults of its own. */
const mobileLook = (prefix: string, screen: number[], edge: number, gutter: number) => [
  ...sizes(
    {
      screen_padding_top: screen[0] ?? 0,
      screen_padding_bottom: screen[1] ?? 0,
      screen_padding_left: 0,
      screen_padding_right: 0,
      component_margin_top: 0,
      component_margin_bottom: 20,
      component_padding_top: 0,
      component_padding_bottom: 0,
      component_padding_left: edge,
      component_padding_right: edge,
      component_gutter_vertical: gutter,
      component_gutter_horizontal: gutter,
    },
    prefix,
  ),
  color(`${prefix}app_background_color`, "App Background Color", "rgba(0, 0, 0, 1)"),
  color(`${prefix}status_background_color`, "Status bar background color", "rgba(15, 15, 15, 1)"),
];

/**
 * The toggle's key and the condition in WITH_HANDLE are both made here, so the two cannot drift
 * apart: sheet("handle") is "modal_bottom_sheet_handle" in both places.
 */
const sheet = (name: string) => `modal_bottom_sheet_${name}`;
/**
 * Ties both handle colours to the handle toggle: the condition asks for the value true. The key
 * begins with custom_configuration_fields because createManifest puts the list under that name; if
 * the list moves, this path has to follow.
 */
const WITH_HANDLE = {
  rules: "conditional",
  conditional_fields: [
    { key: `custom_configuration_fields/${sheet("handle")}`, condition_value: true },
  ],
};

/**
 * The phone's keys are bare and the tablet's begin with "tablet_", so screen_padding_top defaults
 * to 25 and tablet_screen_padding_top to 30. In the first call of mobileLook, [25, 50] sets the
 * top and bottom screen padding, 20 the left and right component padding and 12 both gutters. The
 * tablet's values have a toggle of their own, which is off by default.
 */
const MOBILE_FIELDS = [
  ...mobileLook("", [25, 50], 20, 12),
  statusTheme("status_theme", "light-content"),
  upload("assets", "App assets"),
  color("loading_spinner_color", "Loading spinner color", "rgba(255, 255, 255, 1)"),
  fieldsGroup(
    "Tablet specific theme",
    "If you want to have specific values for your tablet layout, you can use the fields in this section. Otherwise, the app will use the default fields",
    [
      toggle("tablet_theme", "Enable tablet specific theme values", false),
      ...mobileLook("tablet_", [30, 70], 52, 16),
      statusTheme("tablet_status_theme", null),
    ],
  ),
  fieldsGroup(
    "Modal Bottom Sheet Menu",
    "Use these theme values to customize the Kiteframe Modal Bottom Sheet menu",
    [
      color(sheet("overlay_color"), "Overlay Color", "rgba(0, 0, 0, 0.6)"),
      number(sheet("max_height"), "Max Height", 350),
      number(sheet("tablet_max_width"), "Tablet Max Width", 650),
      color(sheet("background_color"), "Background Color", "rgba(43, 43, 43, 1)"),
      number(sheet("top_corner_radius"), "Top Corner Radius", 25),
      toggle(sheet("handle"), "Handle Toggle", true, {
        tooltip:
          "Displays an indicator on top of the Modal Bottom Sheet that it can be handled with gestures",
      }),
      color(
        sheet("handle_color"),
        "Modal Bottom Sheet Handle Color",
        "rgba(255, 255, 255, 0.8)",
        WITH_HANDLE,
      ),
      color(
        sheet("handle_focus_color"),
        "Modal Bottom Sheet Handle Focus Color",
        "rgba(255, 255, 255, 0.4)",
        WITH_HANDLE,
      ),
    ],
  ),
  SPINNER_SIZE,
];

/**
 * Apart from the platform and version passed on, only custom_configuration_fields depends on the
 * device. The mobile list is built once when the module loads, whereas tvFields makes a new list
 * on each call because it needs the platform. The general, data and styles groups are present but
 * empty.
 */
export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "Kiteframe Base Theme",
      description: "Kiteframe Base Theme Plugin",
      identifier: "default_theme",
      type: "general",
      screen: false,
      preload: false,
      general: { fields: [] },
      data: { fields: [] },
      styles: { fields: [] },
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      localizations: {
        fields: [
          field(
            "loading_error_message",
            "text_input",
            "App loading error message",
            "Loading failed. Please try again later",
            {
              label_tooltip: "This message is displayed when there is an error loading the app",
            },
          ),
        ],
      },
      custom_configuration_fields: isForTV(platform) ? tvFields(platform) : MOBILE_FIELDS,
    },
  );

/**
 * Callers such as plugin.ts name no platform; platformManifest hands it to createManifest.
 */
export const getManifest = platformManifest((platform) => createManifest({ platform }));
