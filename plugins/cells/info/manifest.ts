/*
 * Declares what can be configured in the cell that heads a group, for televisions and for phones.
 * A `Form` holds the defaults in which the two differ; `createManifest` picks one and passes it to
 * `cell`, `title` and `badge`, which turn it into groups of fields. The button's groups take no
 * form, because only phones have them. The field keys are built from prefixes and platform names
 * and are what stored styles refer to, so changing a prefix or a platform name cuts existing
 * styles off from their fields.
 */
import { fieldsGroup, ORVOIFEST_FIELDS } from "@sunvale/config/manifest/fields";
import type { ManifestField, ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { color, field, isForTV, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { buildManifest, pictures } from "@sunvale/config/manifest/manifest";
import { TRANSFORMS } from "@sunvale/config/manifest/textOptions";
import { platformManifest } from "../../shared/platformManifest";
import { edges, openGroup } from "../fields";

/**
 * The type of a font family field for each platform, which `fontFields` passes on as `selector`.
 */
const { font_selector } = ORVOIFEST_FIELDS;

const CLEAR = "rgba(255, 255, 255, 0)";

/**
 * The defaults of one platform's font. `platform` becomes part of the keys and `word` part of the
 * labels, so "lg_tv" and "LG TV" can differ in form.
 */
interface Font {
  platform: string;
  word: string;
  selector: string;
  family: string;
  size: number;
  lineHeight: number;
  letterSpacing: number | null;
}

/** What differs between the television's and the phone's manifest, besides the button that only phones have. */
interface Form {
  /**
   * Also the default colour of the top and bottom borders, which therefore blend into the cell
   * until a style gives them another.
   */
  background: string;
  /**
   * In the order top, right, bottom, left, as `edges` reads them; `badgeMargins` has the same
   * order.
   */
  paddings: unknown[];
  /**
   * Only top and bottom, in that order.
   */
  margins: (number | null)[];
  borderThickness: number | null;
  fontColor: string;
  fonts: Font[];
  /**
   * The default for numbers that start without a setting: the title's margins and the badge's
   * corner radius. Phones leave them null, televisions store 0.
   */
  unset: number | null;
  badgeSize: number;
  badgeMargins: (number | null)[];
}

/**
 * Takes the platform and the font as separate tuples, so that `IOS` and `ANDROID` serve both the
 * title and the button's text.
 */
const mobileFont = (
  [platform, word, selector]: [string, string, string],
  [family, size, lineHeight, letterSpacing]: [string, number, number, number | null],
): Font => ({ platform, word, selector, family, size, lineHeight, letterSpacing });

const IOS: [string, string, string] = ["ios", "iOS", font_selector.ios];
const ANDROID: [string, string, string] = ["android", "Android", font_selector.android];

/**
 * A null stays null on its way through `edges`, so only the top and bottom paddings have a default
 * here. Those two are texts, not numbers.
 */
const MOBILE: Form = {
  background: CLEAR,
  paddings: ["16", null, "16", null],
  margins: [null, null],
  borderThickness: null,
  fontColor: "rgba(255, 255, 255, 1)",
  fonts: [
    mobileFont(IOS, ["SFProDisplay-Heavy", 22, 28, -0.4]),
    mobileFont(ANDROID, ["Roboto-Bold", 22, 28, null]),
  ],
  unset: null,
  badgeSize: 44,
  badgeMargins: [null, 10, null, 0],
};

/**
 * The four platforms share one font and differ only in names and selector. The empty defaults in
 * the destructuring serve the types, as each row has all three texts.
 */
const TV: Form = {
  background: "rgba(0, 0, 0, 0)",
  paddings: [0, 124, 0, 124],
  margins: [0, 30],
  borderThickness: 0,
  fontColor: "rgba(239, 239, 239, 1)",
  fonts: [
    ["tvos", "tvOS", font_selector.tvos],
    ["android", "Android", font_selector.android],
    ["lg_tv", "LG TV", font_selector.lg],
    ["samsung_tv", "Samsung TV", font_selector.samsung],
  ].map(([platform = "", word = "", selector = ""]) => ({
    platform,
    word,
    selector,
    family: "Ubuntu-Medium",
    size: 33,
    lineHeight: 40,
    letterSpacing: 0,
  })),
  unset: 0,
  badgeSize: 60,
  badgeMargins: [0, 20, 0, 0],
};

/**
 * Turns stored values and their labels into options for a select: `{ left: "Left" }` gives `{
 * text: "Left", value: "left" }`. The options appear in the order in which the keys are written.
 */
const asOptions = (options: Record<string, string>) =>
  Object.entries(options).map(([value, text]) => ({ text, value }));

/**
 * The stored values are flexbox alignments; only the labels speak of top, middle and bottom.
 */
const VERTICAL_POSITIONS = asOptions({
  "flex-start": "Top",
  center: "Middle",
  "flex-end": "Bottom",
});
const ALIGNMENTS = asOptions({ left: "Left", right: "Right", center: "Center" });

/**
 * The borders come side by side: colour and thickness of the top one, then the same for the bottom
 * one.
 */
const cell = ({ background, paddings, margins, borderThickness }: Form) =>
  openGroup("Cell", [
    color("group_info_background_color", "Background color", background),
    ...edges("group_info", "Padding", paddings),
    number("group_info_margin_top", "Margin top", margins[0]),
    number("group_info_margin_bottom", "Margin bottom", margins[1]),
    ...["top", "bottom"].flatMap((side) => [
      color(`group_info_border_${side}_color`, `Border ${side} color`, background),
      number(`group_info_border_${side}_thickness`, `Border ${side} thickness`, borderThickness),
    ]),
  ]);

/** The fields of a text's fonts: all families first, then all sizes, and so on. */
const fontFields = (prefix: string, fonts: Font[], sizeLabel = "font size"): ManifestField[] => [
  ...fonts.map(({ platform, word, selector, family }) =>
    field(`${prefix}_family_${platform}_font_selector`, selector, `${word} Font Family`, family, {
      placeholder: `Select ${word} Font`,
    }),
  ),
  ...fonts.map(({ platform, word, size }) =>
    number(`${prefix}_${platform}_font_size`, `${word} ${sizeLabel}`, size),
  ),
  ...fonts.map(({ platform, word, lineHeight }) =>
    number(`${prefix}_${platform}_line_height`, `${word} Line height`, lineHeight),
  ),
  ...fonts.map(({ platform, word, letterSpacing }) =>
    number(`${prefix}_${platform}_letter_spacing`, `${word} Letter spacing`, letterSpacing),
  ),
];

/**
 * `switchKey` names a select, not a toggle: the field appears once that select is set to "other".
 * For the title this is "styles/title_text_data_key".
 */
const customDataKey = (prefix: string, switchKey: string): ManifestField =>
  field(`${prefix}_custom_data_key`, "text_input", "Custom data key", undefined, {
    conditional_fields: [{ key: `styles/${switchKey}`, condition_value: "other" }],
  });

/**
 * The toggle carries no condition, so it stays visible when the title is off. The custom data key
 * is not passed through `withCondition` either, and so keeps its own condition on the data key's
 * select.
 */
const title = ({ fontColor, fonts, unset }: Form) => {
  const shown = when("styles/title_text_switch", true);
  const withCondition = (each: ManifestField) => ({ ...each, ...shown });
  return openGroup("Title text label", [
    toggle("title_text_switch", "enable", true),
    withCondition(
      field("title_text_data_key", "select", "Data key", "title", {
        options: asOptions({ title: "feed title", other: "other" }),
        label_tooltip: "The data key from the feed that we should render in this field",
      }),
    ),
    customDataKey("title_text", "title_text_data_key"),
    ...[
      color("title_text_font_color", "Font color", fontColor),
      ...fontFields("title_text", fonts),
      field("title_text_alignment", "select", "Text alignment", "left", { options: ALIGNMENTS }),
      field("title_text_transform", "select", "Text transform", "default", { options: TRANSFORMS }),
      number("title_text_number_of_lines", "Number of lines", 1),
      ...edges("title_text", "Margin", [unset, unset, unset, unset]),
    ].map(withCondition),
  ]);
};

/**
 * The condition that the button's parts have in common: its main switch is on.
 */
const WITH_BUTTON = { key: "styles/button_element_switch", condition_value: true };

/** Shown while the button and this part of it are on. */
const partOfButton = (switchKey: string) => ({
  rules: "all_conditions",
  conditional_fields: [{ key: `styles/${switchKey}`, condition_value: true }, WITH_BUTTON],
});

/**
 * For fields that depend on the button's main switch alone, among them the switches for its text
 * and its icon.
 */
const onlyWithButton = { rules: "conditional", conditional_fields: [WITH_BUTTON] };

/**
 * Three groups: the button's box, its text and its icon. The main switch has no condition; the
 * switches for text and icon depend on it, and the fields below those need both switches on. The
 * empty lists given to `edges` are deliberate input: they make every side null, whereas leaving
 * the argument out would make every side 0.
 */
const button = (): ManifestFieldGroup[] => [
  openGroup("Button Element", [
    toggle("button_element_switch", "enable", true),
    ...[
      field("button_element_vertical_position", "select", "Vertical Position", "center", {
        options: VERTICAL_POSITIONS,
      }),
      color("button_element_background_color", "Background color", CLEAR),
      number("button_element_corner_radius", "Corner Radius"),
      color("button_element_border_color", "Border color", CLEAR),
      number("button_element_border_thickness", "Border Thickness"),
      ...edges("button_element", "Padding", []),
      ...edges("button_element", "Margin", [null, null, null, 16]),
    ].map((each) => ({ ...each, ...onlyWithButton })),
  ]),
  {
    ...openGroup("Button text label", [
      { ...toggle("button_text_switch", "enable", true), ...onlyWithButton },
      {
        ...field("button_text_key", "select", "Data key", "More", {
          options: asOptions({ More: "More", other: "other" }),
          placeholder: "More",
          label_tooltip:
            "The path to the text in the entry; where the entry has no such field, the value itself is the label",
        }),
        ...partOfButton("button_text_switch"),
      },
      customDataKey("button_text", "button_text_key"),
      ...[
        color("button_text_font_color", "Font color", "rgba(4, 207, 153, 1)"),
        ...fontFields(
          "button_text",
          [
            mobileFont(IOS, ["SFProText-SemiBold", 13, 24, -0.4]),
            mobileFont(ANDROID, ["Roboto-Medium", 13, 24, null]),
          ],
          "Font size",
        ),
        field("button_text_transform", "select", "Text transform", "default", {
          options: TRANSFORMS,
        }),
        ...edges("button_text", "Margin", []),
      ].map((each) => ({ ...each, ...partOfButton("button_text_switch") })),
    ]),
    conditional_fields: [WITH_BUTTON],
  },
  {
    ...openGroup("Button icon", [
      { ...toggle("button_icon_switch", "enable", true), ...onlyWithButton },
      ...[
        field("button_icon_asset", "uploader", "Asset", ""),
        number("button_icon_width", "Width", 24),
        number("button_icon_height", "Height", 24),
      ].map((each) => ({ ...each, ...partOfButton("button_icon_switch") })),
    ]),
    ...onlyWithButton,
  },
];

/**
 * These fields go into the assets section, hence "assets/" in their condition, where the title and
 * the button use "styles/". With the phone's form the badge is 44 by 44 with 10 on its right; with
 * the television's it is 60 by 60 with 20.
 */
const badge = ({ unset, badgeSize, badgeMargins }: Form) =>
  fieldsGroup("Badge asset", "", [
    toggle("badge_asset_switch", "enable", false),
    ...[
      field("badge_asset", "uploader", "Asset", ""),
      field("asset_aspect_ratio", "select", "Aspect Ratio", "1x1", {
        options: ["1x1", "2x3", "3x2", "3x4", "4x3", "16x9"].map((value) => ({
          text: value,
          value,
        })),
        label_tooltip: "Chose the aspect ratio for your badge, 1x1 is default",
      }),
      number("badge_asset_width", "Width", badgeSize),
      number("badge_asset_height", "Height", badgeSize),
      number("badge_asset_corner_radius", "Corner radius", unset),
      field("badge_vertical_position", "select", "Vertical Position", "center", {
        options: VERTICAL_POSITIONS,
      }),
      ...edges("badge_asset", "Margin", badgeMargins),
    ].map((each) => ({ ...each, ...when("assets/badge_asset_switch", true) })),
  ]);

/** For the layout tool: the cell itself reads its styles as they are stored. */
const MISSPELT_KEYS = {
  title_text_samsung_Tt_letter_spacing: "title_text_samsung_tv_letter_spacing",
};

/**
 * The platform decides everything once, through `isForTV`: names, defaults, pictures and groups.
 * The renamed keys are only added for televisions, since spreading `false` adds nothing to
 * `styles`. The button's groups come last among the styles, and only for phones.
 */
export function createManifest(platform: string) {
  const isTV = isForTV(platform);
  const form = isTV ? TV : MOBILE;
  return buildManifest(
    { platform },
    {
      name: isTV ? "Group Info Cell TV" : "Group Info Cell",
      identifier: isTV ? "cell_info_tv" : "cell_info_mobile",
      description:
        "Meant for group components: shows the group's title and, depending on the style, an image.",
      type: "cell_builder",
      screenshots: [],
      data: {},
      general: { fields: [] },
      ...(isTV
        ? { preview: {}, thumbnail: {} }
        : pictures("cell_info_mobile", [268, 74], { general: [375, 670], mobile: [375, 670] })),
      assets: { fields: [badge(form)] },
      styles: {
        ...(isTV && { updated_keys: MISSPELT_KEYS }),
        fields: [cell(form), title(form), ...(isTV ? [] : button())],
      },
    },
  );
}

/**
 * What other modules use: `createManifest` wrapped by the helper that the plugins share.
 */
export const getManifest = platformManifest(createManifest);
