/*
 * Supplies the building blocks from which television cells put together their manifests: groups of
 * fields for the cell, its picture, badges, labels, progress bar and buttons, and cellManifest,
 * which wraps the finished assets and styles. Most builders are plain functions that return new
 * field descriptions with default values. The keys are put together from a prefix and a name, and
 * conditions refer to them by path, so a renamed key must change in both places. BADGE_KEYS stands
 * apart and translates stored keys.
 */
import {
  tvActionButton,
  tvActionButtonsContainer,
  tvBadges,
  tvProgressBar,
} from "@sunvale/config/manifest/cellFields";
import { fieldsGroup, ORVOIFEST_FIELDS } from "@sunvale/config/manifest/fields";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { buildManifest, pictures } from "@sunvale/config/manifest/manifest";
import type { ManifestField, ManifestFieldGroup } from "@sunvale/config/manifest/populate";
import { tvCellLabel } from "@sunvale/config/manifest/textFields";

export const NONE = "rgba(0, 0, 0, 0)";
export const WHITE = "rgba(239, 239, 239, 1)";
/**
 * The same colour as WHITE at 65% opacity, so what lies behind the text shines through.
 */
export const SOFT_WHITE = "rgba(239, 239, 239, 0.65)";

/**
 * The order gives the numbers passed to edges their meaning: the first belongs to the top, the
 * last to the left.
 */
const SIDES = ["top", "right", "bottom", "left"];
/**
 * Each name becomes part of a key, as in tvosFontSize or runtime_label_tvos_font_size, and also
 * picks the entry of font_selector, so it must exist there.
 */
const PLATFORMS = ["android", "tvos", "samsung", "lg"] as const;

const RADIUS_TOOLTIP = { label_tooltip: "Please provide a number of pixels or % value" };

/** Radii may be shares of the size, where a cell takes texts for them. */
export const radius = (key: string, label: string, value: number, isText: boolean) =>
  isText ? field(key, "text_input", label, value, RADIUS_TOOLTIP) : number(key, label, value);

/**
 * Makes four number fields, one for each side. With the prefix "runtime_label", the name "Padding"
 * and the values [6, 12, 6, 12], the second field has the key runtime_label_padding_right, the
 * label "Padding right" and the value 12. The form "title" changes only the label, to "Padding
 * Right". Sides without a value get 0.
 */
export const edges = (
  prefix: string,
  name: "Margin" | "Padding",
  values: number[] = [],
  form = "",
) =>
  SIDES.map((side, index) =>
    number(
      `${prefix}_${name.toLowerCase()}_${side}`,
      `${name} ${form === "title" ? side.charAt(0).toUpperCase() + side.slice(1) : side}`,
      values[index] ?? 0,
    ),
  );

/**
 * The last argument, false, is what sets these groups apart from other uses of fieldsGroup; the
 * description stays empty.
 */
export const openGroup = (label: string, fields: ManifestField[]): ManifestFieldGroup =>
  fieldsGroup(label, "", fields, false);

/** How a cell looks as a whole; the tool's forms name a tooltip here, though it is empty. */
export const cellGroup = (fields: ManifestField[]) =>
  openGroup(
    "Cell",
    fields.map((each) => ({ ...each, tooltip: "" })),
  );

/**
 * Seven content types and three custom badges make ten names, and each is followed by its focused
 * twin, which gives 20: static_badge, static_badge_focused and so on. BADGE_KEYS maps static_badge
 * to content_badge_static_badge.
 */
const BADGES = [
  ...["static", "program", "feed", "link", "article", "channel", "video"].map(
    (type) => `${type}_badge`,
  ),
  ...[1, 2, 3].map((index) => `custom_badge_${index}`),
].flatMap((name) => [name, `${name}_focused`]);

/** Cell styles that were stored before the badges had a prefix. */
export const BADGE_KEYS = Object.fromEntries(
  [...BADGES, ...[1, 2, 3].map((index) => `content_type_custom_badge_${index}`)].map((name) => [
    name,
    `content_badge_${name}`,
  ]),
);

const MEDIA = "https://media.sunvale.example/badges";
/**
 * The text is derived from the value: "top_left" is split at the underscore and becomes "Top
 * Left". Only the value is stored as the default in lockBadge, so it must be one of these.
 */
const POSITIONS = ["center", "top_left", "top_right", "bottom_left", "bottom_right"].map(
  (value) => ({
    text: value
      .split("_")
      .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
      .join(" "),
    value,
  }),
);

/**
 * Serves as both the default and the placeholder of the data key field, so that the hint shows the
 * path that is really used.
 */
const LOCK_DATA_KEY = "extensions.free";

/**
 * The switch is left out of the mapped list, since it must not depend on itself. The condition's
 * path begins with "assets/", unlike the "styles/" of the runtime label, so it fits only where
 * this group is placed among the assets.
 */
export const lockBadge = () =>
  openGroup("Lock badge", [
    toggle("lock_badge_switch", "enable", false),
    ...[
      field("locked_badge", "uploader", "Locked badge", `${MEDIA}/locked.png`, {
        label_tooltip: "The lock badge will show when the data key is false",
      }),
      field("unlocked_badge", "uploader", "Unlocked badge", `${MEDIA}/unlocked.png`, {
        label_tooltip: "The unlock badge will show when the data key is true",
      }),
      field("lock_badge_position", "select", "Position", "top_left", { options: POSITIONS }),
      field("lock_badge_data_key", "text_input", "Data key", LOCK_DATA_KEY, {
        placeholder: LOCK_DATA_KEY,
        tooltip:
          "The key path that says whether the content is locked: true unlocks it, and no badge shows when the entry lacks the key",
      }),
      number("lock_badge_width", "Width", 60),
      number("lock_badge_height", "Height", 60),
      ...edges("lock_badge", "Margin"),
    ].map((each) => ({ ...each, ...when("assets/lock_badge_switch", true) })),
  ]);

/**
 * "other" is no ratio but the choice to which imageFields ties the custom ratio field; the text
 * there must match this one exactly.
 */
const RATIOS = ["1x1", "2x3", "3x2", "3x4", "4x1", "4x3", "8x3", "16x5", "16x9", "other"];

/** What every cell's picture can be told; cells add their own after the overlay. */
export const imageFields = (): ManifestField[] => [
  field("image_key", "text_input", "Image key", "image_base"),
  field("image_aspect_ratio", "select", "Image Ratio", "16x9", {
    options: RATIOS,
    label_tooltip: "Chose the aspect ratio for your images, 16x9 is default",
  }),
  field("image_aspect_ratio_custom", "text_input", "Custom aspect ratio", undefined, {
    placeholder: "16x10",
    label_tooltip: "Enter a custom aspect ratio for the cell image like - '16x10'",
    ...when("assets/image_aspect_ratio", "other"),
  }),
  color("image_placeholder_color", "Placeholder color", "rgba(30, 30, 30, 1)"),
  field("image_placeholder_image", "uploader", "Placeholder image", ""),
  field("image_overlay", "uploader", "Overlay image", ""),
];

/**
 * The caller says which text labels the bar may be placed by. The spread comes after the default,
 * but the parameter's type has no default of its own, so the bar starts on top of the image.
 */
export const progressBar = (position: { useBottomOfCell?: boolean; textLabels: string[] }) =>
  tvProgressBar({
    enable: false,
    hideUnwatched: true,
    totalBarColor: "rgba(239, 239, 239, 0.25)",
    totalBarCornerRadius: 0,
    progressBarColor: WHITE,
    progressBarCornerRadius: 0,
    height: 8,
    marginTop: 0,
    marginRight: 0,
    marginBottom: 0,
    marginLeft: 0,
    position: { default: "on_top_of_image", ...position },
  });

/**
 * Passed on unchanged, so that cells can take their badge fields from the same module as the
 * others.
 */
export const badges = tvBadges;

/**
 * The argument may be left out, as it falls back to an empty object and each option then to its
 * own default.
 */
export const runtimeLabel = ({
  fontColor = SOFT_WHITE,
  hasTextRadius = false,
}: {
  fontColor?: string;
  /**
   * Handed to radius as isText: true gives a text input that takes percentages, false a number
   * field. The default is 4 in both cases.
   */
  hasTextRadius?: boolean;
} = {}) => {
  // Gives the fields their common prefix. The condition at the end spells out runtime_label_enable
  // in full and must follow if the prefix changes.
  const key = (name: string) => `runtime_label_${name}`;
  const { font_selector } = ORVOIFEST_FIELDS;
  // The colour, 16 font fields, four paddings and four further fields make 25 that depend on the
  // switch, which itself comes first and without a condition.
  return openGroup("Runtime label", [
    toggle(key("enable"), "enable", false),
    ...[
      color(key("font_color"), "Font color", fontColor),
      ...PLATFORMS.flatMap((platform) => [
        number(key(`${platform}_font_size`), `${platform} font size`, 18),
        number(key(`${platform}_letter_spacing`), `${platform} letter spacing`, 0),
        number(key(`${platform}_line_height`), `${platform} line height`, 24),
        field(
          key(`${platform}_font_family`),
          font_selector[platform],
          `${platform} font family`,
          "Ubuntu-Medium",
        ),
      ]),
      ...edges("runtime_label", "Padding", [6, 12, 6, 12]),
      color(key("background_color"), "Background color", "rgba(0, 0, 0, 0.65)"),
      radius(key("corner_radius"), "Corner radius", 4, hasTextRadius),
      number(key("margin_right"), "Margin right", 20),
      number(key("margin_bottom"), "Margin bottom", 20),
    ].map((each) => ({ ...each, ...when("styles/runtime_label_enable", true) })),
  ]);
};

/**
 * What a cell decides about one of its labels; textLabel fills in everything else.
 */
interface TextLabel {
  label: string;
  isOn: boolean;
  isTitle?: boolean;
  margins?: number[];
  /**
   * Reaches only the tvos key; the other platforms keep a letter spacing of 0.
   */
  tvosLetterSpacing?: number;
  hasSelectedStates?: boolean;
}

/** A title stands out, the lines below it are smaller and paler. */
export function textLabel({
  label,
  isOn,
  isTitle = false,
  margins = [],
  tvosLetterSpacing = 0,
  hasSelectedStates = false,
}: TextLabel): ManifestFieldGroup {
  // One colour serves for the normal, focused and selected states, so a label changes with the
  // state only after someone configures it.
  const fontColor = isTitle ? WHITE : SOFT_WHITE;
  // Collects 16 key and value pairs, four for each platform, which Object.fromEntries later
  // spreads among the defaults. A title gets size 24 on a line of 29, another label size 22 on a
  // line of 33.
  const fonts = PLATFORMS.flatMap((platform) => [
    [`${platform}FontFamily`, isTitle ? "Ubuntu-Medium" : "Ubuntu-Regular"],
    [`${platform}FontSize`, isTitle ? 24 : 22],
    [`${platform}LetterSpacing`, platform === "tvos" ? tvosLetterSpacing : 0],
    [`${platform}LineHeight`, isTitle ? 29 : 33],
  ]);
  // Short lists are allowed: [4] sets the top margin and leaves the other three at 0.
  const [marginTop = 0, marginRight = 0, marginBottom = 0, marginLeft = 0] = margins;
  // When hasSelectedStates is false, spreading it adds nothing, so cells without a selected state
  // get no keys for one.
  return tvCellLabel({
    label,
    description: "",
    groupFolded: false,
    defaults: {
      enable: isOn,
      dataKey: isTitle ? "title" : "summary",
      fontColor,
      fontColorFocused: fontColor,
      ...Object.fromEntries(fonts),
      textAlignment: "left",
      textTransform: "default",
      numberOfLines: 1,
      marginTop,
      marginRight,
      marginBottom,
      marginLeft,
      paddingTop: 0,
      paddingRight: 0,
      paddingBottom: 0,
      paddingLeft: 0,
      backgroundColor: NONE,
      focusedBackgroundColor: NONE,
      ...(hasSelectedStates && {
        fontColorSelected: fontColor,
        fontColorFocusedSelected: fontColor,
        selectedBackgroundColor: NONE,
        focusedSelectedBackgroundColor: NONE,
      }),
      cornerRadius: 0,
    },
  });
}

/**
 * These settings do not depend on the button or label, so they are worked out once and copied into
 * each label by spreading.
 */
const buttonFont = Object.fromEntries(
  ["tvos", "android", "lg", "samsung"].flatMap((platform) => [
    [`${platform}FontFamily`, "Ubuntu-Bold"],
    [`${platform}FontSize`, 22],
    [`${platform}LineHeight`, 40],
    [`${platform}LetterSpacing`, 0.5],
  ]),
);

const buttonLabel = (enable: boolean) => ({
  enable,
  fontColor: WHITE,
  focusedFontColor: WHITE,
  ...buttonFont,
  textAlignment: "left",
  textTransform: "uppercase",
  numberOfLines: 1,
  marginTop: 0,
  marginRight: 0,
  marginBottom: 0,
  marginLeft: 0,
});

/**
 * Inside this function number is the button's position and hides the imported field builder of the
 * same name. Only button 1 is marked as the first.
 */
const actionButton = (number: 1 | 2, assignAction: string, buttonEnabled: boolean) =>
  tvActionButton({
    label: `TV Buttons Button ${number}`,
    description: `Description for TV Button ${number}`,
    isFirstButton: number === 1,
    label1Defaults: buttonLabel(true),
    label2Defaults: buttonLabel(false),
    defaults: {
      buttonEnabled,
      assignAction,
      displayMode: "dynamic",
      fixedAndFixedCenterWidth: 240,
      backgroundColor: "rgba(239, 239, 239, 0.25)",
      focusedBackgroundColor: "rgba(254, 20, 72, 1)",
      backgroundBorderColor: NONE,
      focusedBackgroundBorderColor: NONE,
      backgroundCornerRadius: 10,
      backgroundBorderThickness: 0,
      backgroundPaddingTop: 17,
      backgroundPaddingRight: 40,
      backgroundPaddingBottom: 17,
      backgroundPaddingLeft: 24,
      assetEnabled: true,
      assetAlignment: "left",
      assetHeight: 40,
      assetWidth: 40,
      assetMarginTop: 0,
      assetMarginRight: 10,
      assetMarginBottom: 0,
      assetMarginLeft: 0,
    },
  });

/** A cell's buttons; their row stands above all labels, or below one of them. */
export const actionButtons = (labels: string[], isFirstOn = false) => [
  tvActionButtonsContainer({
    label: "TV Buttons Container",
    description: "Description for TV Buttons container",
    defaults: {
      buttonsEnabled: false,
      independentStyles: false,
      position: ["on_top", ...labels],
      align: "left",
      marginTop: 0,
      marginRight: 0,
      marginBottom: 0,
      marginLeft: 0,
      horizontalGutter: 15,
    },
  }),
  actionButton(1, "navigation_action", isFirstOn),
  actionButton(2, "local_storage_favourites_action", false),
];

/**
 * The parts in which cells differ; cellManifest adds those they share.
 */
interface CellManifestOptions {
  name: string;
  identifier: string;
  description: string;
  /**
   * The package's name without its scope, which cellManifest puts in front.
   */
  packageName: string;
  assets: object;
  styles: object;
}

/**
 * packageName is taken out of the options first, so it appears in the manifest only within
 * dependency_name. The shared values come after the cell's own and win if a key occurs in both.
 * The type parameters keep the exact shapes of assets and styles, which the plain object type
 * would lose.
 */
export const cellManifest = <Assets extends object, Styles extends object>(
  platform: string,
  { packageName, ...own }: CellManifestOptions & { assets: Assets; styles: Styles },
) =>
  buildManifest(
    { platform },
    {
      ...own,
      ...pictures(own.identifier, [268, 150], {}),
      type: "cell_builder",
      data: {},
      dependency_name: `@kestova/${packageName}`,
      dependency_repository_url: [],
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      targets: ["tv"],
    },
  );
