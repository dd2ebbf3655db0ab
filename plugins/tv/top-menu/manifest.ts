/*
 * Describes the menu plugin to the configuration system: its style fields with their defaults, and
 * the data about the plugin itself. The field groups are built once when the module loads,
 * collected in styles and shared by every manifest that createManifest makes. menuContext fills in
 * missing styles from the same fields, so changing a default here also changes how an unconfigured
 * menu looks. Conditions refer to other fields as "styles/" plus the key, so a renamed key must
 * change in both places.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions, pictures } from "@sunvale/config/manifest/manifest";
import { spacingKey } from "@sunvale/config/manifest/textFields";
import { absolutePositionElement, tvMenuLabel } from "@sunvale/config/manifest/tvTextFields";
import { platformManifest } from "../../shared/platformManifest";

/**
 * These are prefixes of field keys, as in tvosFontSize. Four platforms with four properties each
 * give sixteen entries per font.
 */
const FONT_PLATFORMS = ["tvos", "androidTv", "samsung", "lg"];

/** The fields of a font for every kind of television, with the same defaults. */
const fonts = (family: string, size: number, lineHeight: number, letterSpacing: number) =>
  Object.fromEntries(
    FONT_PLATFORMS.flatMap((platform) => [
      [`${platform}FontFamily`, family],
      [`${platform}FontSize`, size],
      [`${platform}LineHeight`, lineHeight],
      [`${platform}LetterSpacing`, letterSpacing],
    ]),
  );

/**
 * Bottom follows top and left follows right unless given: edges("padding", 72, 124) gives 72 above
 * and below and 124 on both sides. With the name alone, all four are 0.
 */
const edges = (name: "margin" | "padding", top = 0, right = 0, bottom = top, left = right) => ({
  [`${name}Top`]: top,
  [`${name}Right`]: right,
  [`${name}Bottom`]: bottom,
  [`${name}Left`]: left,
});

/**
 * The values are flexbox alignments. Center must stay first, because the secondary level drops the
 * first option and puts its own in place of it.
 */
const ALIGNMENTS = [
  { text: "Center", value: "center" },
  { text: "Left", value: "flex-start" },
  { text: "Right", value: "flex-end" },
];

/**
 * The background color has an alpha of 0 and there is no image, so the bar itself is transparent
 * until it is configured.
 */
const MENU = absolutePositionElement(
  "Top Menu",
  "this section allows to configure the position and style of the menu",
  {
    width: 1920,
    xPosition: 0,
    yPosition: 0,
    ...edges("padding", 72, 124),
    backgroundColor: "rgba(31, 31, 31, 0)",
    backgroundImage: null,
  },
);

/**
 * Builds the key for the fields and for their condition alike, so the two cannot drift apart:
 * gradient("enabled") is "top_menu_gradient_enabled".
 */
const gradient = (name: string) => `top_menu_gradient_${name}`;
/**
 * Ties a field to the gradient switch: the condition is met when that toggle is true.
 */
const WITH_GRADIENT = {
  rules: "conditional",
  conditional_fields: [{ key: `styles/${gradient("enabled")}`, condition_value: true }],
};

/**
 * The enabling toggle stands outside the mapped list, as it would otherwise depend on itself. In
 * the list, WITH_GRADIENT is spread last and so replaces any rules a field already has. The middle
 * position keeps its number as the value and shows a percentage, 0.5 as "50%"; a step such as 0.55
 * would need rounding, since 0.55 * 100 is 55.00000000000001.
 */
const GRADIENT = fieldsGroup("Menu Gradient", "This section enables gradient background", [
  toggle(gradient("enabled"), "Enable", false),
  ...[
    toggle(gradient("hide"), "Hide when components have anchor point of '0'", false),
    color(gradient("top_color"), "Top gradient color", "rgba(17, 17, 17, 1)"),
    color(gradient("middle_color"), "Middle gradient color", "rgba(17, 17, 17, 0.5)"),
    field(gradient("middle_position"), "select", "Middle gradient position", 0.5, {
      options: [0.5, 0.6, 0.7, 0.8, 0.9].map((value) => ({ text: `${value * 100}%`, value })),
    }),
    color(gradient("bottom_color"), "Bottom gradient color", "rgba(17, 17, 17, 0)"),
    number(gradient("width"), "Width", 1920),
    number(gradient("height"), "Height", 200),
    number(gradient("margin_top"), "Margin Top", 0),
  ].map((each): ManifestField => ({ ...each, ...WITH_GRADIENT })),
]);

/**
 * The gutter is the width of the spacer that MenuItem draws between labels, and menu_alignment
 * places the row inside the scrolling center section.
 */
const ITEMS = fieldsGroup(
  "Menu Items",
  "This section allows to configure the styling of menu items",
  [
    number("menu_items_gutter", "Menu Items Gutter", 16),
    field("menu_alignment", "select", "Menu alignment", "center", { options: ALIGNMENTS }),
    ...spacingKey("menu items", edges("margin")),
  ],
);

/**
 * Colors come in four states: default, focused, selected, and both at once. By default the focus
 * shows as a filled background with a lighter font, and a selected item without the focus shows a
 * border only. An item that is both looks the same as a focused one. Underlines are off twice
 * over, with a thickness of 0 and an alpha of 0, so both must change to make one visible.
 */
const ITEM_LABEL = tvMenuLabel(
  "Menu items label",
  "this section allows to configure the styling of menu items labels",
  {
    underlineColor: "rgba(239, 239, 239, 0)",
    focusedUnderlineColor: "rgba(239, 239, 239, 0)",
    selectedUnderlineColor: "rgba(4, 207, 153, 0)",
    selectedAndFocusedUnderlineColor: "rgba(4, 207, 153, 0)",
    underlineThickness: 0,
    underlineCornerRadius: 0,
    fontColor: "rgba(158, 158, 158, 1)",
    focusedFontColor: "rgba(239, 239, 239, 1)",
    selectedFontColor: "rgba(158, 158, 158, 1)",
    selectedAndFocusedFontColor: "rgba(239, 239, 239, 1)",
    ...fonts("Ubuntu-Medium", 20, 40, 0.4),
    textTransform: "uppercase",
    numberOfLines: 1,
    ...edges("margin"),
    ...edges("padding", 8, 32),
    textBackgroundColor: "rgba(239, 239, 239, 0)",
    focusedTextBackgroundColor: "rgba(254, 20, 72, 1)",
    selectedTextBackgroundColor: "rgba(254, 20, 72, 0)",
    selectedAndFocusedTextBackgroundColor: "rgba(254, 20, 72, 1)",
    textBorderColor: "rgba(239, 239, 239, 0)",
    focusedTextBorderColor: "rgba(239, 239, 239, 0)",
    selectedTextBorderColor: "rgba(158, 158, 158, 1)",
    selectedAndFocusedTextBorderColor: "rgba(239, 239, 239, 0)",
    textBorderThickness: 2,
    textBorderCornerRadius: 8,
  },
);

/**
 * Images and buttons are off by default, so a deeper screen starts with its screen info alone.
 * slice(1) leaves out the shared "Center" option in favor of one with a lowercase text; the value
 * is the same.
 */
const SECONDARY_LEVEL = fieldsGroup(
  "Secondary Level",
  "This section allows to configure the top menu when presenting a secondary level screen",
  [
    toggle("show_images", "Show images", false),
    toggle("show_buttons", "Show buttons", false),
    toggle("show_screen_info", "Show screen info", true),
    toggle("hide_secondary_level_menu", "Hide menu on secondary level", false),
    field("screen_info_alignment", "select", "Screen info alignment", "flex-start", {
      options: [{ text: "center", value: "center" }, ...ALIGNMENTS.slice(1)],
    }),
    ...spacingKey("secondary level", edges("margin")),
  ],
);

/**
 * "custom" is no property name: it is the value that the condition in dataKeys waits for.
 */
const DATA_KEYS = [
  { text: "Title", value: "title" },
  { text: "Summary", value: "summary" },
  { text: "custom", value: "custom" },
];

/**
 * Returns two fields for one label: a choice of what to show, and a text input that applies when
 * the choice is "custom". The input holds a dotted path, such as "extensions.genre".
 */
const dataKeys = (name: "top" | "bottom", initialValue: string, customLabel: string) => {
  // Used for the field and in the condition; for "top" it is screen_info_top_label_data_key.
  const key = `screen_info_${name}_label_data_key`;
  return [
    field(key, "select", `Screen info ${name} label data key`, initialValue, {
      options: DATA_KEYS,
    }),
    field(
      `screen_info_${name}_label_custom_data_key`,
      "text_input",
      customLabel,
      "extensions.genre",
      {
        rules: "conditional",
        conditional_fields: [{ key: `styles/${key}`, condition_value: "custom" }],
      },
    ),
  ];
};

/**
 * Each call gives two fields, hence the spreads. As the defaults are "title" and "summary",
 * neither custom input applies at first.
 */
const SECONDARY_LEVEL_DATA = fieldsGroup(
  "Secondary level data",
  "This section allows you to select which data to show in the secondary level",
  [
    ...dataKeys("top", "title", "Screen Title custom data key"),
    ...dataKeys("bottom", "summary", "Screen info bottom label custom data key"),
  ],
);

/**
 * Unlike ITEM_LABEL, this has no focused or selected colors. The font is left out because the two
 * labels add their own sizes.
 */
const HEADER_LINE = {
  underlineColor: "rgba(239, 239, 239, 0)",
  underlineThickness: 0,
  underlineCornerRadius: 0,
  fontColor: "rgba(239, 239, 239, 1)",
  textTransform: "default",
  numberOfLines: 1,
  ...edges("margin"),
  ...edges("padding"),
  textBackgroundColor: "rgba(239, 239, 239, 0)",
  textBorderColor: "rgba(239, 239, 239, 0)",
  textBorderThickness: 0,
  textBorderCornerRadius: 0,
};

/**
 * In the bottom label, tvosLetterSpacing has to come after the spread of fonts, which would
 * otherwise set it back to 0; the other platforms keep 0. That label is also disabled by default.
 */
const styles = {
  fields: [
    MENU,
    GRADIENT,
    ITEMS,
    ITEM_LABEL,
    SECONDARY_LEVEL,
    SECONDARY_LEVEL_DATA,
    tvMenuLabel(
      "Screen info top label",
      "this section allows to configure the top label when on a secondary screen",
      { ...HEADER_LINE, ...fonts("Ubuntu-Bold", 40, 48, 0) },
    ),
    tvMenuLabel(
      "Screen info bottom label",
      "this section allows to configure the bottom label when on a secondary screen",
      {
        enabled: false,
        ...HEADER_LINE,
        ...fonts("Ubuntu-Bold", 36, 44, 0),
        tvosLetterSpacing: -0.4,
      },
    ),
  ],
};

/**
 * Every call passes on the same styles object, so changing the fields of one manifest would change
 * them for all.
 */
export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "Top Menu Bar TV",
      description: "Top Menu Bar plugin for Kiteframe based TV SDKs",
      author_name: "Kestova",
      identifier: "top_menu_bar_tv",
      type: "menu",
      dependency_name: "@kestova/kiteframe-top-menu-bar-tv",
      targets: ["tv"],
      ...pictures("top_menu_bar_tv", [160, 36], { tv: [1280, 670] }),
      whitelisted_account_ids: [],
      supported_nav_items: ["nav_screen", "tv_right_button", "tv_left_image"],
      max_nav_items: 8,
      assets: {},
      custom_configuration_fields: [],
      deprecated_since_orvo_sdk: "",
      dependency_repository_url: [],
      package_dependencies: [],
      project_dependencies: [],
      extra_dependencies: [],
      rules: {
        fields: [
          toggle("focus_on_content", "Focus on content", false, {
            tooltip:
              "When on, focus goes to the first cell of the first component once a screen has been chosen in the menu",
          }),
        ],
      },
      styles,
    },
  );

/**
 * menuContext calls this without a platform and reads only the style fields, which are the same
 * for every platform here.
 */
export const getManifest = platformManifest((platform) => createManifest({ platform }), {
  default: "samsung_tv",
});
