import type { CellStyle, CellStyles, ConfigurationValues } from "../../formats";
import { DUSK, NONE, SOFT_WHITE, SUN, WHITE } from "../colors";
import icons from "../icons.json";
import { idOf } from "../ids";
import { BOLD, edges, type Font, type Label, label, MEDIUM, without } from "../labels";

/** The keys of a text's font in each cell plugin; a star stands for the operating system. */
const FONT_KEYS = {
  cell_1_mobile: { family: "family_*_font_selector", size: "font_size", line: "line_height" },
  cell_2_mobile: { family: "*_font_family", size: "*_font_size", line: "*_line_height" },
  cell_3_mobile: { family: "*_font_selector", size: "font_size", line: "line_height" },
  cell_info_mobile: {
    family: "family_*_font_selector",
    size: "*_font_size",
    line: "*_line_height",
  },
} as const;

type CellPlugin = keyof typeof FONT_KEYS;

/** Our fonts are the same on both operating systems. */
const metrics = (plugin: CellPlugin, element: string, { family = MEDIUM, size, line }: Font) => {
  const keys = FONT_KEYS[plugin];
  return Object.fromEntries(
    ["ios", "android"].flatMap((system) =>
      Object.entries({
        [keys.family]: family,
        [keys.size]: size,
        [keys.line]: line,
        "*_letter_spacing": 0,
      }).map(([key, value]) => [`${element}_${key.replace("*", system)}`, value]),
    ),
  );
};

/** Makes the cell styles of one plugin; labels that are not given are switched off. */
const cell =
  (plugin: CellPlugin, labels: readonly string[]) =>
  (
    shown: Record<string, Label>,
    styles: ConfigurationValues,
    assets: ConfigurationValues,
  ): CellStyle => ({
    plugin_identifier: plugin,
    configuration: {
      assets: { content_badge_switch: false, ...assets },
      data: {},
      general: {},
      rules: {},
      styles: {
        ...without(...labels.filter((name) => !(name in shown))),
        ...Object.assign(
          {},
          ...Object.entries(shown).map(([name, each]) => ({
            ...label(name, each),
            ...metrics(plugin, name, each),
          })),
        ),
        ...styles,
      },
    },
  });

const numbered = (name: string, count: number) =>
  Array.from({ length: count }, (_, index) => `${name}_${index + 1}`);

/** A picture above its texts. */
const above = cell("cell_1_mobile", numbered("text_label", 3));
/** A picture beside its texts. */
const beside = cell("cell_2_mobile", numbered("text_label", 4));
/** A picture behind its texts. */
const behind = cell(
  "cell_3_mobile",
  ["top", "center", "bottom"].flatMap((place) => numbered(`${place}_text_label`, 3)),
);

/** A picture behind its texts has the corners of its cell. */
const backdrop = (image_key: string, ratio: string) => ({
  image_key,
  image_aspect_ratio: ["16x9", "2x3", "1x1"].includes(ratio) ? ratio : "other",
  image_aspect_ratio_custom: ratio,
  image_placeholder_color: DUSK,
});

const picture = (image_key: string, ratio: string) => ({
  ...backdrop(image_key, ratio),
  image_corner_radius: 8,
});

const PROGRESS_BAR = {
  progress_bar_switch: true,
  progress_bar_hide_unwatched: true,
  progress_bar_position: "on_top_of_image",
  progress_bar_height: 4,
  progress_bar_total_bar_color: "rgba(255, 255, 255, 0.3)",
  progress_bar_total_bar_corner_radius: 2,
  progress_bar_progress_bar_color: SUN,
  progress_bar_progress_bar_corner_radius: 2,
  progress_bar_margin_right: 8,
  progress_bar_margin_bottom: 8,
  progress_bar_margin_left: 8,
};

const HEART = {
  action_switch: true,
  action_identifier: "local_storage_favourites_action",
  action_position: "top_right",
  action_width: 44,
  action_height: 44,
};

/** At the end of a row. */
const SHARE = {
  action_switch: true,
  action_identifier: "native_share_action",
  action_position: "cell_right",
  action_width: 44,
  action_height: 44,
};

const RUNTIME = {
  runtime_switch: true,
  runtime_font_color: WHITE,
  runtime_background_color: "rgba(0, 12, 27, 0.8)",
  runtime_corner_radius: 4,
  runtime_margin_right: 8,
  // Leaves room for the progress bar of an episode that was begun.
  runtime_margin_bottom: 16,
  ...Object.fromEntries(
    ["ios", "android"].flatMap((system) => [
      [`runtime_font_family_${system}_font_selector`, MEDIUM],
      [`${system}_runtime_font_size`, 11],
      [`${system}_runtime_line_height`, 14],
    ]),
  ),
};

const BUTTON = {
  button_element_switch: true,
  button_text_switch: true,
  button_text_key: "other",
  button_text_custom_data_key: "extensions.showAll",
  button_text_font_color: SUN,
  ...metrics("cell_info_mobile", "button_text", { size: 14, line: 26 }),
  button_icon_switch: false,
};

const SUNNY_BADGE = {
  badge_asset_switch: true,
  badge_asset: icons.sun,
  badge_asset_width: 22,
  badge_asset_height: 22,
  ...edges("badge_asset_margin", [0, 8, 0, 0]),
};

/** The title of a row. If it has a button, the whole title can be pressed, so it is as high as a thumb needs. */
function header(badge: ConfigurationValues, button: ConfigurationValues, lines = 2): CellStyle {
  return {
    plugin_identifier: "cell_info_mobile",
    configuration: {
      assets: badge,
      data: {},
      general: {},
      rules: {},
      styles: {
        group_info_padding_top: 9,
        group_info_padding_bottom: 9,
        title_text_font_color: WHITE,
        title_text_number_of_lines: lines,
        ...metrics("cell_info_mobile", "title_text", { family: BOLD, size: 19, line: 26 }),
        ...button,
      },
    },
  };
}

const NO_BADGE = { badge_asset_switch: false };
const NO_BUTTON = { button_element_switch: false };

/** Labels over the lower edge of a picture. */
const titleOver = (
  size: number,
  factsSize: number,
  margins: Label["margins"],
): Record<string, Label> => ({
  bottom_text_label_1: {
    shows: "extensions.details",
    color: SUN,
    size: factsSize,
    line: factsSize + 5,
    margins: [0, margins?.[1] ?? 0, 2, margins?.[3] ?? 0],
  },
  bottom_text_label_2: { shows: "title", family: BOLD, size, line: size + 6, lines: 2, margins },
});

/** Labels for a title, its facts and its summary, one below the other. */
const story = (
  title: Font & Pick<Label, "margins">,
  facts: Font,
  summary: Font & Pick<Label, "margins" | "lines">,
): Record<string, Label> => ({
  text_label_1: { shows: "title", family: BOLD, lines: 2, ...title },
  text_label_2: { shows: "extensions.details", color: SUN, ...facts },
  text_label_3: { shows: "summary", color: SOFT_WHITE, lines: 4, ...summary },
});

const CARD_LABELS: Record<string, Label> = {
  text_label_1: { shows: "title", size: 14, line: 18, margins: [8, 2, 2, 2] },
  text_label_2: {
    shows: "extensions.details",
    color: SOFT_WHITE,
    size: 12,
    line: 16,
    margins: [0, 2, 0, 2],
  },
};

const CARD_ASSETS = { ...picture("image_base", "16x9"), ...PROGRESS_BAR };

const STYLES = {
  header: header(NO_BADGE, NO_BUTTON),
  /** A message in place of rows. */
  message: header(NO_BADGE, NO_BUTTON, 5),
  /** With a button that opens the whole feed. */
  wayHeader: header(NO_BADGE, BUTTON),
  /** With the service's sun, for its own productions. */
  badgeHeader: header(SUNNY_BADGE, BUTTON),
  /** A wide picture above its title. */
  card: above(CARD_LABELS, {}, CARD_ASSETS),
  /** A card of the viewer's list. Its heart can be taken back also when the title has left the catalogue. */
  kept: above(CARD_LABELS, {}, { ...CARD_ASSETS, ...HEART }),
  /** A standing picture. */
  poster: above(
    {
      text_label_1: {
        shows: "title",
        color: SOFT_WHITE,
        size: 12,
        line: 16,
        margins: [6, 2, 0, 2],
      },
    },
    {},
    // The title is part of the picture, at its lower edge.
    { ...picture("poster", "2x3"), ...PROGRESS_BAR, progress_bar_margin_bottom: 4 },
  ),
  /** A large title at the top of a section. */
  feature: behind(
    titleOver(24, 13, [0, 16, 14, 16]),
    { cell_corner_radius: 14 },
    { ...backdrop("image_base", "5x4"), image_overlay: icons.fade, ...HEART },
  ),
  /** The picture at the top of a title's own screen. */
  hero: above({}, {}, { ...picture("image_base", "2x1"), ...HEART, ...PROGRESS_BAR }),
  /** The texts about a title, below its picture. */
  about: beside(
    story(
      { size: 24, line: 30, margins: [0, 0, 2, 0] },
      { size: 13, line: 18 },
      { size: 14, line: 20, margins: [8, 0, 0, 0] },
    ),
    {},
    { image_switch: false, image_margin_right: 0, cell_badge_switch: false, ...SHARE },
  ),
  /** The texts about the film that plays above. */
  details: beside(
    story(
      { size: 20, line: 26, margins: [0, 0, 2, 0] },
      { size: 13, line: 18 },
      { size: 14, line: 20, lines: 6, margins: [8, 0, 0, 0] },
    ),
    {},
    { image_switch: false, image_margin_right: 0, cell_badge_switch: false },
  ),
} satisfies Record<string, CellStyle>;

interface ListForm {
  title: Font;
  /** Additional lines for each text. */
  more: number;
  image: ConfigurationValues;
}

const IN_LIST = {
  cell_background_color: NONE,
  cell_background_color_focused: "rgba(255, 255, 255, 0.08)",
};

/** Entries of lists, with the picture beside the texts. */
const listStyles = ({ title, more, image }: ListForm) => {
  const assets = {
    ...picture("image_base", "16x9"),
    ...image,
    cell_badge_switch: false,
    ...PROGRESS_BAR,
  };
  return {
    row: beside(
      {
        text_label_1: {
          shows: "extensions.overline",
          color: SUN,
          size: 12,
          line: 16,
          lines: 1 + more,
        },
        text_label_2: { shows: "title", family: BOLD, ...title, lines: 2 + more },
        text_label_3: {
          shows: "extensions.details",
          color: SOFT_WHITE,
          size: 12,
          line: 18,
          lines: 2,
        },
      },
      IN_LIST,
      assets,
    ),
    /** An episode among those of its season. */
    episode: beside(
      {
        text_label_1: { shows: "title", family: BOLD, size: 15, line: 20, lines: 2 + more },
        text_label_2: {
          shows: "summary",
          color: SOFT_WHITE,
          size: 12,
          line: 17,
          lines: 3 + more,
          margins: [2, 0, 0, 0],
        },
      },
      { ...IN_LIST, ...RUNTIME },
      assets,
    ),
  } satisfies Record<string, CellStyle>;
};

const PHONE_LISTS = listStyles({
  title: { size: 16, line: 21 },
  more: 0,
  image: { image_width: 142 },
});

/** A tablet shows two columns, which are narrow on a small one. */
const TABLET_LISTS = listStyles({
  title: { size: 15, line: 20 },
  more: 1,
  image: { image_width: 118, image_margin_right: 12 },
});

/** Styles that need the width of a tablet. */
const WIDE_STYLES = {
  /** A title at the top of a section, as wide as the screen. */
  wideFeature: behind(
    titleOver(38, 16, [0, 28, 24, 28]),
    { cell_corner_radius: 16 },
    { ...backdrop("hero", "10x3"), image_overlay: icons.wideFade, ...HEART },
  ),
} satisfies Record<string, CellStyle>;

export type CellStyleName =
  keyof typeof STYLES | keyof typeof PHONE_LISTS | keyof typeof WIDE_STYLES;

const styleId = (name: string) => idOf(`cell-style/mobile/${name}`);

export const cellStyleId = (name: CellStyleName) => styleId(name);

const byId = (styles: Record<string, CellStyle>): CellStyles =>
  Object.fromEntries(Object.entries(styles).map(([name, style]) => [styleId(name), style]));

const TEXT_SIZE = /(font_size|line_height)$/;

const enlarge = (values: ConfigurationValues = {}): ConfigurationValues =>
  Object.fromEntries(
    Object.entries(values).map(([key, value]) => [
      key,
      typeof value === "number" && TEXT_SIZE.test(key) ? Math.round((value * 7) / 6) : value,
    ]),
  );

/** A tablet is held further away, so its texts are larger. */
const onTablet = ({ configuration, ...style }: CellStyle): CellStyle => ({
  ...style,
  configuration: {
    ...configuration,
    assets: enlarge(configuration.assets),
    styles: enlarge(configuration.styles),
  },
});

export const phoneCellStyles = byId({ ...STYLES, ...PHONE_LISTS });

export const tabletCellStyles: CellStyles = {
  ...Object.fromEntries(
    Object.entries(byId({ ...STYLES, ...TABLET_LISTS })).map(([id, style]) => [
      id,
      onTablet(style),
    ]),
  ),
  ...byId(WIDE_STYLES),
};
