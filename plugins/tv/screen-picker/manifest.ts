/*
 * Declares the settings that the picker offers, with their field types, defaults and the
 * conditions under which they are shown, and builds the platforms' manifests from them. Small
 * makers such as number and color turn a key and a default into a field. createStyles gathers the
 * resulting lists into groups, and createManifest wraps these with the plugin's name, pictures and
 * targets. getManifest is the way in: it returns the platform's own manifest unless a global value
 * asks for the one with the endless list.
 */
import { fieldsGroup, ORVOIFEST_FIELDS } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { field } from "@sunvale/config/manifest/makeFields";
import { buildManifest, pictures } from "@sunvale/config/manifest/manifest";
import { toLabel } from "@sunvale/config/manifest/naming";
import { platformSelect } from "@sunvale/host/platform";
import { dataSource, noFields } from "../../components/shared/componentFields";
import { platformManifest } from "../../shared/platformManifest";

type PickerType = "vertical" | "horizontal";

const NONE = "rgba(0, 0, 0, 0)";
const WHITE = "rgba(239, 239, 239, 1)";
const PALE = "rgba(239, 239, 239, 0.5)";
const RED = "rgba(254, 20, 72, 1)";

/**
 * The order matters, since stateColors matches colours to states by position. The names also begin
 * the setting keys, as in selected_focused_vertical_font_color, and itemStyles builds its keys
 * from the same words.
 */
const STATES = ["default", "focused", "selected", "selected_focused"] as const;
const SIDES = ["top", "right", "bottom", "left"];
const BOTH: PickerType[] = ["vertical", "horizontal"];

const capitalised = (values: string[]) => values.map((value) => ({ text: toLabel(value), value }));

/** The condition of a field that is shown for one layout of the picker, and only while another field has a value. */
function forType(type: PickerType | null, other?: [key: string, value: unknown]) {
  // A condition refers to another field by its key with styles/ in front, whereas the fields
  // themselves are declared without it.
  const conditions = [
    ...(type ? [{ key: "styles/screen_picker_type", condition_value: type }] : []),
    ...(other ? [{ key: `styles/${other[0]}`, condition_value: other[1] }] : []),
  ];
  // A field without conditions gets no rule at all, not a rule with an empty list.
  if (conditions.length === 0) return {};
  // One condition and two conditions need different rule names. The item width requires the
  // horizontal layout and a fixed item size, so it gets all_conditions with two entries; the
  // corner radius of a row requires only the layout and gets conditional with one.
  const rules = conditions.length > 1 ? "all_conditions" : "conditional";
  return { rules, conditional_fields: conditions };
}

/**
 * The arguments of forType as a tuple, so that a shared condition such as WITH_ASSET can be spread
 * into a maker's call. A null type leaves the layout open.
 */
type Shown = [type: PickerType | null, other?: [key: string, value: unknown]];

/**
 * Takes the field type first and returns a maker for it. The label is derived from the key.
 * Without the trailing arguments the field is unconditional, as component_padding_left is, which
 * appears for both layouts.
 */
const make =
  (fieldType: string) =>
  (key: string, value: unknown, ...shown: Shown | []): ManifestField =>
    field(key, fieldType, toLabel(key), value, forType(shown[0] ?? null, shown[1]));

const number = make("number_input");
const toggle = make("switch");
const color = make("color_picker_rgba");
const text = make("text_input");
const upload = make("uploader");
/**
 * Options are given as bare values and get their labels from toLabel. A field that needs other
 * labels has to set its options after spreading the result, as screen_picker_type does.
 */
const select = (key: string, options: string[], value: string, ...shown: Shown | []) => ({
  ...make("select")(key, value, ...shown),
  options: capitalised(options),
});

/** One colour for each state, each for both layouts. */
const stateColors = (
  name: string,
  colors: Record<PickerType, [string, string, string, string]>,
): ManifestField[] =>
  STATES.flatMap((state, index) =>
    BOTH.map((type) => color(`${state}_${type}_${name}`, colors[type][index], type)),
  );

/**
 * In a row, two alignment fields take turns: screen_picker_items_alignment appears for the dynamic
 * display type, the inner one for the fixed type, together with the row's width.
 */
const COMPONENT: ManifestField[] = [
  {
    ...select("screen_picker_type", BOTH, "vertical"),
    options: [
      { text: "Vertical", value: "vertical" },
      { text: "Horizontal (Beta)", value: "horizontal" },
    ],
  },
  select("screen_picker_horizontal_display_type", ["fixed", "dynamic"], "fixed", "horizontal"),
  select("screen_picker_items_alignment", ["left", "right", "center"], "left", "horizontal", [
    "screen_picker_horizontal_display_type",
    "dynamic",
  ]),
  select(
    "screen_picker_horizontal_items_alignment_inner",
    ["left", "right", "center"],
    "left",
    "horizontal",
    ["screen_picker_horizontal_display_type", "fixed"],
  ),
  number("screen_picker_vertical_width", 300, "vertical"),
  number("screen_picker_horizontal_width", 1920, "horizontal", [
    "screen_picker_horizontal_display_type",
    "fixed",
  ]),
  number("screen_picker_vertical_x_position", 124, "vertical"),
  number("screen_picker_horizontal_x_position", 0, "horizontal"),
  number("screen_picker_vertical_y_position", 200, "vertical"),
  number("screen_picker_horizontal_y_position", 200, "horizontal"),
  number("component_padding_top", 0, "horizontal"),
  number("component_padding_right", 124, "horizontal"),
  number("component_padding_bottom", 0, "horizontal"),
  number("component_padding_left", 124),
  color("screen_picker_background_color", NONE, "horizontal"),
  upload("screen_picker_background_image", null, "horizontal"),
  color("screen_picker_border_color", NONE, "horizontal"),
  number("screen_picker_border_thickness", 0, "horizontal"),
  number("screen_picker_corner_radius", 0, "horizontal"),
];

/** Fields of the endless list. Layouts may use them, although most platforms' manifests do not offer them. */
export const LOOP: ManifestField[] = [
  toggle("screen_picker_loop", false, "horizontal"),
  select("screen_picker_loop_item_position", ["left", "center", "right"], "center", "horizontal"),
];

/**
 * Width and alignment appear only once the item size is fixed. With the default, dynamic,
 * itemStyles gives the items of a row an automatic width and leaves the 200 unused.
 */
const ITEMS: ManifestField[] = [
  number("screen_picker_vertical_gutter", 10, "vertical"),
  number("screen_picker_horizontal_gutter", 80, "horizontal"),
  select("screen_picker_item_size", ["dynamic", "fixed"], "dynamic", "horizontal"),
  number("screen_picker_item_width", 200, "horizontal", ["screen_picker_item_size", "fixed"]),
  select("screen_picker_item_alignment", ["left", "right", "center"], "left", "horizontal", [
    "screen_picker_item_size",
    "fixed",
  ]),
];

const asset = (name: string) => `screen_picker_asset_${name}`;
/**
 * Shows a field only in the horizontal layout and while screen_picker_asset_switch is on.
 */
const WITH_ASSET: Shown = ["horizontal", [asset("switch"), true]];

/**
 * For the focused state this makes screen_picker_asset_focused_switch, which is off, and
 * screen_picker_asset_focused_key, which is thumb_1. Both depend on the main switch alone, so a
 * key is shown even while its own state is switched off. The spelling selectedfocused has to match
 * the names that ScreenSelectorItem looks up.
 */
const ASSET: ManifestField[] = [
  toggle(asset("switch"), false, "horizontal"),
  text(asset("key"), "image_base", ...WITH_ASSET),
  ...[
    ["focused", "thumb_1"],
    ["selected", "thumb_2"],
    ["selectedfocused", "thumb_3"],
  ].flatMap(([state, key]) => [
    toggle(asset(`${state}_switch`), false, ...WITH_ASSET),
    text(asset(`${state}_key`), key, ...WITH_ASSET),
  ]),
  number(asset("width"), 40, ...WITH_ASSET),
  number(asset("height"), 40, ...WITH_ASSET),
  number(asset("margin_top"), 0, ...WITH_ASSET),
  number(asset("margin_right"), 16, ...WITH_ASSET),
  number(asset("margin_bottom"), 0, ...WITH_ASSET),
  number(asset("margin_left"), 0, ...WITH_ASSET),
  select(asset("alignment"), ["top", "right", "bottom", "left"], "left", ...WITH_ASSET),
];

const { font_selector } = ORVOIFEST_FIELDS;
/**
 * Pairs the prefix of a platform's font settings with the field type that selects fonts there. The
 * two differ: the prefix android_tv goes with the selector called android.
 */
const FONT_PLATFORMS = [
  ["tvos", font_selector.tvos],
  ["android_tv", font_selector.android],
  ["lg_tv", font_selector.lg],
  ["samsung_tv", font_selector.samsung],
] as const;

/**
 * The font fields come once for each platform: four families, then size, line height and letter
 * spacing four times, which makes 16. The options of text_transform are plain strings here, not
 * pairs of text and value.
 */
const TITLE: ManifestField[] = [
  toggle("title_enable", true, "horizontal"),
  ...stateColors("font_color", {
    vertical: [PALE, WHITE, WHITE, WHITE],
    horizontal: [PALE, RED, WHITE, RED],
  }),
  ...FONT_PLATFORMS.map(([platform, selector]) =>
    make(selector)(`${platform}_font_family`, "Ubuntu-Medium"),
  ),
  ...FONT_PLATFORMS.flatMap(([platform]) => [
    number(`${platform}_font_size`, 20),
    number(`${platform}_line_height`, 40),
    number(`${platform}_letter_spacing`, 0.4),
  ]),
  {
    ...make("select")("text_transform", "uppercase"),
    options: ["default", "uppercase", "lowercase", "capitalize"],
  },
  number("number_of_lines", 1, "vertical"),
];

/**
 * In the order of SIDES: 12 at the top and bottom, 0 at the right and left.
 */
const HORIZONTAL_TEXT_PADDINGS = [12, 0, 12, 0];

/**
 * The defaults of the item's padding follow from the position in SIDES: right and left have odd
 * indexes and get 24, top and bottom get 12. The text background and border colours carry no
 * layout in their keys, and itemStyles reads them in that form.
 */
const ITEM: ManifestField[] = [
  ...stateColors("underline_color", {
    vertical: [NONE, NONE, NONE, NONE],
    horizontal: [NONE, RED, WHITE, RED],
  }),
  number("vertical_underline_thickness", 0, "vertical"),
  number("horizontal_underline_thickness", 6, "horizontal"),
  number("vertical_underline_corner_radius", 0, "vertical"),
  number("horizontal_underline_corner_radius", 3, "horizontal"),
  ...STATES.map((state) => color(`${state}_text_background_color`, NONE, "vertical")),
  number("text_border_thickness", 0, "vertical"),
  number("text_corner_radius", 0, "vertical"),
  ...STATES.map((state) => color(`${state}_text_border_color`, NONE, "vertical")),
  ...SIDES.map((side) => number(`item_margin_${side}`, 0)),
  ...SIDES.map((side, index) => number(`item_padding_${side}`, index % 2 ? 24 : 12, "vertical")),
  ...SIDES.flatMap((side, index) => [
    number(`text_vertical_padding_${side}`, 0, "vertical"),
    number(`text_horizontal_padding_${side}`, HORIZONTAL_TEXT_PADDINGS[index], "horizontal"),
  ]),
  ...stateColors("item_background_color", {
    vertical: [NONE, RED, NONE, RED],
    horizontal: [NONE, NONE, NONE, NONE],
  }),
  ...stateColors("item_border_color", {
    vertical: [NONE, NONE, PALE, NONE],
    horizontal: [NONE, NONE, NONE, NONE],
  }),
  number("vertical_item_border_thickness", 2, "vertical"),
  number("horizontal_item_border_thickness", 0, "horizontal"),
  number("vertical_item_corner_radius", 8, "vertical"),
  number("horizontal_item_corner_radius", 0, "horizontal"),
];

/**
 * Makes pairs of an old name and its current one, the form that Object.fromEntries takes. So
 * screen_picker_width leads to screen_picker_vertical_width, and text_padding_top to
 * text_vertical_padding_top. Every old key leads to a vertical one, so renaming a vertical field
 * means changing its target here too.
 */
const toEntries = (names: string[], toCurrent: (name: string) => string) =>
  names.map((name) => [name, toCurrent(name)]);

/** Older keys, from before the picker had a horizontal layout. */
const UPDATED_KEYS: Record<string, string> = Object.fromEntries([
  ...toEntries(
    ["screen_picker_width", "screen_picker_x_position", "screen_picker_y_position"],
    (name) => name.replace("screen_picker_", "screen_picker_vertical_"),
  ),
  ...["font_color", "underline_color", "item_background_color"].flatMap((name) =>
    STATES.map((state) => [`${state}_${name}`, `${state}_vertical_${name}`]),
  ),
  ["selected_item_border_color", "selected_vertical_item_border_color"],
  ...toEntries(
    [
      "underline_thickness",
      "underline_corner_radius",
      "item_border_thickness",
      "item_corner_radius",
    ],
    (name) => `vertical_${name}`,
  ),
  ...toEntries(
    SIDES.map((side) => `text_padding_${side}`),
    (name) => name.replace("text_", "text_vertical_"),
  ),
]);

/**
 * The loop fields join the first group only on request; the other groups are the same either way.
 * The old keys travel with the fields, so both kinds of manifest accept older configurations.
 */
const createStyles = (hasLoop: boolean) => ({
  updated_keys: UPDATED_KEYS,
  fields: [
    fieldsGroup("Component Configuration", "", [...COMPONENT, ...(hasLoop ? LOOP : [])], false),
    fieldsGroup("Screen Picker Items", "", ITEMS, false),
    fieldsGroup("Asset", "", ASSET, false),
    fieldsGroup("Title", "", TITLE, false),
    fieldsGroup("Item", "", ITEM, false),
  ],
});

/**
 * Only the platform and the loop fields differ between manifests, so a change to a shared field
 * reaches all platforms.
 */
const createManifest = (platform: string, hasLoop = false) =>
  buildManifest(
    { platform },
    {
      name: "Screen Picker (KF TV)",
      description:
        "Presents a menu at the side of the screen for choosing other screens to display.",
      identifier: "screen-picker-kf-tv",
      ...pictures("screen-picker-kf-tv", [268, 152], { general: [1190, 670], tv: [1280, 320] }),
      screenshots: [],
      type: "ui_component",
      targets: ["tv"],
      characteristics: { group: false, appearance: ["group", "screen"] },
      data: dataSource(),
      general: noFields(),
      styles: createStyles(hasLoop),
    },
  );

/** Devices without a manifest of their own read that of Samsung TVs. */
const getOwnManifest = platformManifest((platform) => createManifest(platform), {
  ios: "samsung_tv",
  android: "samsung_tv",
  default: "samsung_tv",
});

/** The manifest of the platform on which the endless list is tested. */
const getLoopManifest = platformManifest(() => ({
  ...createManifest("samsung_tv", true),
  min_orvo_sdk: "3.0.0-Dev",
  manifest_version: "7.0.6-rc.1",
  dependency_version: "7.0.6-rc.1",
}));

/** Tests name the platform that reads the manifest with the endless list in a global value. */
export function getManifest() {
  const own = getOwnManifest();
  // Read on each call and not once on loading, so that a test can set or clear the value between
  // two calls.
  const tested: unknown = Reflect.get(globalThis, "__test_platform");
  if (typeof tested !== "string") return own;
  // All platforms start with the own manifest. The computed key comes last and so replaces just
  // the entry of the named platform: with android_tv, a Samsung TV still gets its own.
  const copies = {
    tvos: own,
    android_tv: own,
    samsung_tv: own,
    lg_tv: own,
    web: own,
    default: own,
  };
  return platformSelect({ ...copies, [tested]: getLoopManifest() }) ?? own;
}
