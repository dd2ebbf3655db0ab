import type { CellStyle, CellStyles, ConfigurationValues } from "../../formats";
import { DUSK, NIGHT, NONE, SOFT_WHITE, SUN, WHITE } from "../colors";
import icons from "../icons.json";
import { idOf } from "../ids";
import { BOLD, type Font, type Label, MEDIUM, label as plainLabel, without } from "../labels";

const style = (
  plugin_identifier: string,
  styles: ConfigurationValues,
  assets: ConfigurationValues = {},
): CellStyle => ({
  plugin_identifier,
  configuration: { assets, data: {}, general: {}, rules: {}, styles },
});

/** Text metrics have a key for each kind of television; ours are the same on all. */
const metrics = (element: string, { family = MEDIUM, size, line }: Font) =>
  Object.fromEntries(
    ["android", "tvos", "samsung", "lg"].flatMap((word) => [
      [`${element}_${word}_font_family`, family],
      [`${element}_${word}_font_size`, size],
      [`${element}_${word}_line_height`, line],
      [`${element}_${word}_letter_spacing`, 0],
    ]),
  );

const label = (name: string, shown: Label): ConfigurationValues => ({
  ...plainLabel(name, shown),
  ...metrics(name, shown),
});

/** A label of a row, the only cell whose labels can have other colours while it is selected. */
const rowLabel = (name: string, shown: Label): ConfigurationValues => ({
  ...label(name, shown),
  [`${name}_font_color_selected`]: shown.color ?? WHITE,
  [`${name}_font_color_focused_selected`]: shown.color ?? WHITE,
});

/** A short text such as "New", for the entries that have one. */
const tag = (name: string, margin: number) => ({
  ...label(name, {
    shows: "extensions.tag",
    color: NIGHT,
    family: BOLD,
    size: 18,
    line: 24,
    margins: [margin, 0, 0, margin],
  }),
  [`${name}_background_color`]: SUN,
  [`${name}_focused_background_color`]: SUN,
  [`${name}_corner_radius`]: 6,
  [`${name}_padding_top`]: 3,
  [`${name}_padding_bottom`]: 3,
  [`${name}_padding_left`]: 12,
  [`${name}_padding_right`]: 12,
});

/** The focus is a ring of sunlight, with a gap between it and the picture. */
const ring = (element: "cell" | "image") => ({
  [`${element}_border_size`]: 5,
  [`${element}_border_color`]: NONE,
  [`${element}_focused_border_color`]: SUN,
  [`${element}_border_corner_radius`]: 18,
});

const picture = (image_key: string, ratio: string) => ({
  image_key,
  image_aspect_ratio: ["16x9", "2x3"].includes(ratio) ? ratio : "other",
  image_aspect_ratio_custom: ratio,
  image_placeholder_color: DUSK,
  image_corner_radius: 10,
  image_margin_top: 4,
  image_margin_right: 4,
  image_margin_bottom: 4,
  image_margin_left: 4,
  content_badge_switch: false,
});

const progressBar = {
  progress_bar_switch: true,
  progress_bar_hide_unwatched: true,
  progress_bar_position: "on_top_of_image",
  progress_bar_height: 6,
  progress_bar_total_bar_color: "rgba(255, 255, 255, 0.3)",
  progress_bar_total_bar_corner_radius: 3,
  progress_bar_progress_bar_color: SUN,
  progress_bar_progress_bar_corner_radius: 3,
  progress_bar_margin_right: 14,
  progress_bar_margin_bottom: 10,
  progress_bar_margin_left: 14,
};

/** "Play" and the heart, for the cells that are wide enough. */
const buttons = {
  tv_buttons_container_buttons_enabled: true,
  tv_buttons_container_independent_styles: false,
  tv_buttons_container_align: "left",
  tv_buttons_container_horizontal_gutter: 16,
  tv_buttons_button_1_button_enabled: true,
  tv_buttons_button_1_assign_action: "navigation_action",
  tv_buttons_button_2_button_enabled: true,
  tv_buttons_button_2_assign_action: "local_storage_favourites_action",
  tv_buttons_button_1_background_color: "rgba(255, 255, 255, 0.14)",
  tv_buttons_button_1_focused_background_color: SUN,
  tv_buttons_button_1_background_corner_radius: 32,
  tv_buttons_button_1_background_padding_top: 12,
  tv_buttons_button_1_background_padding_bottom: 12,
  tv_buttons_button_1_background_padding_left: 22,
  tv_buttons_button_1_background_padding_right: 32,
  tv_buttons_button_1_label_1_toggle: true,
  tv_buttons_button_1_label_1_font_color: WHITE,
  tv_buttons_button_1_label_1_focused_font_color: NIGHT,
  tv_buttons_button_1_label_1_text_transform: "default",
  ...metrics("tv_buttons_button_1_label_1", { size: 24, line: 40 }),
};

/** Aligned with the pictures below, which are inset by the focus ring and its gap. */
function header(badge: ConfigurationValues = { badge_asset_switch: false }, lines = 1): CellStyle {
  const title = { title_text_font_color: WHITE, title_text_number_of_lines: lines };
  const fonts = ["android", "tvos", "samsung_tv", "lg_tv"].flatMap((word) => [
    [`title_text_family_${word}_font_selector`, BOLD],
    [`title_text_${word}_font_size`, 32],
    [`title_text_${word}_line_height`, 40],
  ]);
  const box = {
    group_info_padding_left: 99,
    group_info_padding_right: 99,
    group_info_margin_bottom: 16,
  };
  return style("cell_info_tv", { ...box, ...title, ...Object.fromEntries(fonts) }, badge);
}

const card = (values: ConfigurationValues = {}): CellStyle =>
  style(
    "cell_3_tv",
    {
      ...ring("cell"),
      cell_corner_radius: 14,
      ...tag("top_text_label_1", 16),
      top_text_label_1_toggle: true,
      ...label("bottom_text_label_1", {
        shows: "title",
        size: 25,
        line: 30,
        margins: [0, 22, 2, 22],
      }),
      ...label("bottom_text_label_2", {
        shows: "extensions.details",
        color: SOFT_WHITE,
        size: 20,
        line: 27,
        margins: [0, 22, 26, 22],
      }),
      ...values,
    },
    { ...picture("image_base", "16x9"), ...progressBar, static_badge: "" },
  );

/** Older versions of the app read the names "static_badge" and "..._toggle". */
const STYLES = {
  /** The title of a row. */
  header: header(),
  /** A message in place of rows. */
  message: header(undefined, 3),
  /** With the service's sun, for its own productions. */
  badgeHeader: header({
    badge_asset_switch: true,
    badge_asset: icons.sun,
    badge_asset_width: 40,
    badge_asset_height: 40,
    badge_asset_margin_right: 16,
  }),
  /** A wide picture with its title at the foot. */
  card: card(),
  /** A card of the viewer's list, where its heart can be taken back. */
  kept: card({
    ...buttons,
    cell_focused_border_color: NONE,
    tv_buttons_button_1_label_1_toggle: false,
    tv_buttons_button_1_asset_width: 32,
    tv_buttons_button_1_asset_height: 32,
    tv_buttons_button_1_asset_margin_right: 0,
    tv_buttons_button_1_background_padding_left: 12,
    tv_buttons_button_1_background_padding_right: 12,
    tv_buttons_container_position: "bottom_text_label_1",
    tv_buttons_container_margin_left: 18,
    tv_buttons_container_margin_bottom: 20,
    bottom_text_label_1_margin_bottom: 8,
    // The title stays at the dark foot of the picture.
    ...without("bottom_text_label_2"),
  }),
  /** One title across the whole screen. */
  hero: style(
    "cell_3_tv",
    {
      cell_border_size: 5,
      cell_focused_border_color: NONE,
      cell_border_corner_radius: 18,
      cell_corner_radius: 14,
      ...label("bottom_text_label_1", {
        shows: "title",
        family: BOLD,
        size: 68,
        line: 80,
        margins: [0, 700, 4, 60],
      }),
      ...label("bottom_text_label_2", {
        shows: "extensions.details",
        color: SUN,
        size: 25,
        line: 34,
        margins: [0, 700, 10, 60],
      }),
      ...label("bottom_text_label_3", {
        shows: "summary",
        size: 27,
        line: 38,
        lines: 2,
        margins: [0, 680, 22, 60],
      }),
      ...buttons,
      tv_buttons_container_position: "bottom_text_label_3",
      tv_buttons_container_margin_right: 60,
      tv_buttons_container_margin_left: 60,
      tv_buttons_container_margin_bottom: 44,
    },
    picture("hero", "1722x580"),
  ),
  /** A picture beside its texts, for lists. */
  row: style(
    "cell_2_tv",
    {
      ...ring("cell"),
      cell_selected_border_color: NONE,
      cell_focused_selected_border_color: SUN,
      cell_corner_radius: 12,
      cell_background_color: "rgba(255, 255, 255, 0.05)",
      cell_focused_background_color: "rgba(255, 255, 255, 0.12)",
      cell_selected_background_color: "rgba(255, 255, 255, 0.05)",
      cell_focused_selected_background_color: "rgba(255, 255, 255, 0.12)",
      ...rowLabel("text_label_1", {
        shows: "extensions.overline",
        color: SUN,
        size: 21,
        line: 28,
        margins: [0, 60, 0, 0],
      }),
      ...rowLabel("text_label_2", {
        shows: "title",
        family: BOLD,
        size: 34,
        line: 44,
        margins: [0, 60, 0, 0],
      }),
      ...rowLabel("text_label_3", {
        shows: "extensions.details",
        color: SOFT_WHITE,
        size: 21,
        line: 30,
        margins: [0, 60, 0, 0],
      }),
      ...rowLabel("text_label_4", {
        shows: "summary",
        size: 23,
        line: 32,
        lines: 2,
        margins: [8, 60, 0, 0],
      }),
    },
    {
      ...picture("image_base", "380x214"),
      image_width: "380",
      image_border_size: 0,
      image_margin_right: 36,
      ...progressBar,
      static_badge: "",
      content_badge_static_badge: "",
    },
  ),
  /** A standing picture that carries its title itself. */
  poster: style(
    "cell_1_tv",
    {
      ...label("text_label_1", { shows: "title", size: 22, line: 28, margins: [10, 12, 0, 12] }),
      ...without("text_label_2", "text_label_3"),
      text_label_1_font_color: SOFT_WHITE,
      text_label_1_font_color_focused: SUN,
    },
    { ...picture("poster", "2x3"), ...ring("image"), ...progressBar },
  ),
  /** A wide picture above its texts, with the running time on it. */
  episode: style(
    "cell_1_tv",
    {
      ...label("text_label_1", { shows: "title", size: 24, line: 30, margins: [12, 12, 4, 12] }),
      ...label("text_label_2", {
        shows: "summary",
        color: SOFT_WHITE,
        size: 20,
        line: 27,
        lines: 2,
        margins: [0, 12, 0, 12],
      }),
      ...without("text_label_3"),
      text_label_1_font_color_focused: SUN,
      runtime_label_enable: true,
      runtime_label_font_color: WHITE,
      runtime_label_margin_right: 14,
      runtime_label_margin_bottom: 26,
      ...metrics("runtime_label", { size: 18, line: 24 }),
    },
    { ...picture("image_base", "16x9"), ...ring("image"), ...progressBar },
  ),
} satisfies Record<string, CellStyle>;

export type CellStyleName = keyof typeof STYLES;

export const cellStyleId = (name: CellStyleName) => idOf(`cell-style/${name}`);

export const cellStyles: CellStyles = Object.fromEntries(
  Object.entries(STYLES).map(([name, cell]) => [idOf(`cell-style/${name}`), cell]),
);
