/*
 * Builds the style groups for TVs: captions menu, scrub bar, texts and buttons. Fields that repeat
 * by platform or side are generated from a name that goes into both key and label. Captions and TV
 * groups are separate builders because playerSections chooses them by different tests. player.ts
 * refers to the result by field key, by group label and by the position of fields, so a change to
 * any of these must be checked there.
 */
import { fieldsGroup, ORVOIFEST_FIELDS } from "../fields";
import type { ManifestField } from "../fieldTypes";
import { color, field, number, toggle } from "../makeFields";
import { help } from "./playerFields";

/**
 * For several keys that start with these colors, TV_DEFAULTS in player.ts lists another value.
 */
const LIGHT = "rgba(239, 239, 239, 1)";
const PANEL = "rgba(30, 30, 30, 1)";
const CLEAR = "rgba(0, 0, 0, 0)";
const ACCENT = "rgba(254, 20, 72, 1)";

const BOLD = "Ubuntu-Bold";
const MEDIUM = "Ubuntu-Medium";

const { font_selector } = ORVOIFEST_FIELDS;

/** The captions menu has font settings only for LG and Samsung televisions, which draw it in a page. */
const captionsFont = (prefix: string, family: string, size: number, lineHeight: number) =>
  ["LG", "Samsung"].flatMap((name) => {
    // Goes into the key and the field type: "LG" gives menu_header_lg_font_family and
    // lg_font_selector.
    const platform = name.toLowerCase();
    const key = `${prefix}_${platform}`;
    return [
      field(`${key}_font_family`, `${platform}_font_selector`, `${name} Font Family`, family),
      number(`${key}_font_size`, `${name} Font Size`, size),
      number(`${key}_line_height`, `${name} Line Height`, lineHeight),
      number(`${key}_letter_spacing`, `${name} Letter Spacing`, 0),
    ];
  });

/**
 * A single switch outside a group, added when the platform name contains samsung.
 */
export const disableCaptions = () => toggle("disable_captions", "Disable captions overlay", false);

/**
 * Several keys here, such as overlay_color and those of the menu gradients, have entries in
 * TV_DEFAULTS, so a rename must be made in both places.
 */
export const captionsGroups = () => [
  fieldsGroup("Captions - Overlay", "Captions overlay styles", [
    color("overlay_color", "Video Overlay", "rgba(17, 17, 17, 0.5)"),
  ]),
  fieldsGroup("Captions - Menu Close Button", "Close Button Styles", [
    color("close_background_color", "Background Color", PANEL),
    color("close_focus_border_color", "Focus Border Color", LIGHT),
    color("close_icon_color", "Icon Color", LIGHT),
    number("close_border_thickness", "Border Thickness", 4),
  ]),
  fieldsGroup("Captions - Menu", "Captions Menu Styles", [
    color("menu_background_color", "Background Color", PANEL),
    ...["Top", "Bottom"].flatMap((side) => {
      // "Top" gives menu_top_gradient_start_color and menu_top_gradient_end_color. The end color
      // is PANEL with alpha 0, so the gradient fades out without turning to another color.
      const key = `menu_${side.toLowerCase()}_gradient`;
      return [
        color(`${key}_start_color`, `${side} Gradient - Start`, PANEL),
        color(`${key}_end_color`, `${side} Gradient - End`, "rgba(30, 30, 30, 0)"),
      ];
    }),
  ]),
  fieldsGroup("Captions - Menu Header Text", "Captions Menu Header Text Label Styles", [
    color("menu_header_font_color", "Font Color", LIGHT),
    ...captionsFont("menu_header", BOLD, 30, 60),
  ]),
  fieldsGroup("Captions - Item Text", "Captions Menu Item Text Label Styles", [
    color("menu_item_default_font_color", "Font Color - Default", "rgba(239, 239, 239, 0.5)"),
    color("menu_item_focused_font_color", "Font Color - Focused", LIGHT),
    color("menu_item_selected_font_color", "Font Color - Selected", LIGHT),
    color("menu_item_select_focused_font_color", "Font Color - Focused & Selected", LIGHT),
    ...captionsFont("menu_item", MEDIUM, 25, 40),
  ]),
  fieldsGroup("Captions - Item Border", "Captions Menu Item Border Styles", [
    color("menu_item_border_default_color", "Border Color - Default", CLEAR),
    color("menu_item_border_focused_color", "Border Color - Focused", LIGHT),
    color("menu_item_border_selected_color", "Border Color - Selected", LIGHT),
    color("menu_item_border_select_focused_color", "Border Color - Focused & Selected", LIGHT),
    number("menu_item_border_radius", "Border Corner Radius", 5),
    number("menu_item_border_thickness", "Border Thickness", 4),
  ]),
  fieldsGroup("Captions - Item Tick Icon", "Captions Menu Item Tick Icon Styles", [
    color("menu_item_tick_color", "Color", LIGHT),
  ]),
];

/**
 * The keys are prefixes of field keys, not the names passed to playerSections, where tvOS is
 * tvos_for_kiteframe. Fire TV shares the Android font selector. Platform is derived from these
 * keys, so a misspelled name in the lists below does not compile.
 */
const PLATFORMS = {
  lg_tv: { name: "LG", selector: font_selector.lg },
  samsung_tv: { name: "Samsung", selector: font_selector.samsung },
  tv_os: { name: "tvOS", selector: font_selector.tvos },
  android_tv: { name: "Android TV", selector: font_selector.android },
  amazon: { name: "Fire TV", selector: font_selector.android },
} as const;

type Platform = keyof typeof PLATFORMS;

/**
 * The end of this order matters: withAndroidFontsFirst in player.ts takes the last four fields of
 * a video text group as font and size for Android TV, then for Amazon. Reordering these two or
 * appending a platform would make it move the wrong fields.
 */
const ALL: readonly Platform[] = ["lg_tv", "samsung_tv", "tv_os", "android_tv", "amazon"];
/**
 * filter keeps the order of ALL. The audio title, audio summary and run time use this list, the
 * player time uses the next one.
 */
const WITHOUT_AMAZON = ALL.filter((platform) => platform !== "amazon");
const WITHOUT_APPLE = ALL.filter((platform) => platform !== "tv_os");

/** A text has a font of its own on each platform that draws it. */
const fonts = (
  element: string,
  platforms: readonly Platform[],
  family: string,
  size: number,
): ManifestField[] =>
  platforms.flatMap((platform) => {
    const { name, selector } = PLATFORMS[platform];
    // For example lg_tv_video_player_title_font, which then gets _family or _size. fonts in
    // player.ts composes the same keys, so the pattern must change in both.
    const key = `${platform}_${element}_font`;
    return [
      field(`${key}_family`, selector, `${name} Font Family`, family),
      number(`${key}_size`, SIZE_LABELS[`${key}_size`] ?? `${name} Font Size`, size),
    ];
  });

/**
 * Looked up by the complete size key; for a key not listed, fonts builds the label from the
 * platform's name. Without this entry the label would be "Android TV Font Size". As a const
 * declared below fonts, it must be initialized before fonts runs, which holds because the calls
 * are inside tvGroups.
 */
const SIZE_LABELS: Partial<Record<string, string>> = {
  android_tv_player_time_font_size: "Android Font Size",
};

/**
 * "total" gives the key scrub_total, and the label in lower case ends the tooltip: "Select the
 * scrub bar color".
 */
const scrub = (part: string, label: string, value: string) =>
  color(`scrub_${part}`, label, value, {
    section: "scrub",
    ...help(`Select the ${label.toLowerCase()}`),
  });

/**
 * player.ts finds the video text groups by labels that start with "Video Player", so a new label
 * would end their reordering. fonts gives two fields for each platform: ten with ALL, eight with
 * either shorter list. The colors of the audio title and summary are in audioPlayer in
 * playerSections.ts.
 */
export const tvGroups = () => [
  fieldsGroup("Scrub bar", "This section allows you to configure the styling of the scrub bar", [
    scrub("total", "Scrub bar color", "rgba(239, 239, 239, 0.35)"),
    scrub("buffer", "Scrub bar buffer color", "rgba(239, 239, 239, 0.65)"),
    scrub("progress", "Scrub bar progress color", ACCENT),
    scrub("handle", "Scrub bar handle color", LIGHT),
  ]),
  fieldsGroup("Video Player - Title Text", "Video Player Title Text Label Styles", [
    color("player_title_color", "Font color", LIGHT),
    ...fonts("video_player_title", ALL, BOLD, 58),
  ]),
  fieldsGroup("Video Player - Summary Text", "Video Player Summary Text Label Styles", [
    color("player_summary_color", "Font color", LIGHT),
    ...fonts("video_player_summary", ALL, MEDIUM, 30),
  ]),
  fieldsGroup(
    "Audio Player - Title Text",
    "Audio Player Title Text Label Styles",
    fonts("audio_player_title", WITHOUT_AMAZON, BOLD, 40),
  ),
  fieldsGroup(
    "Audio Player - Summary Text",
    "Audio Player Summary Text Label Styles",
    fonts("audio_player_summary", WITHOUT_AMAZON, MEDIUM, 22),
  ),
  fieldsGroup(
    "Player Time Indicator Text",
    "Player Time Indicator Text Label Styles",
    fonts("player_time", WITHOUT_APPLE, MEDIUM, 20),
  ),
  fieldsGroup(
    "Player Run Time Indicator Text",
    "Player Run Time Indicator Text Label Styles",
    fonts("audio_player_run_time", WITHOUT_AMAZON, MEDIUM, 20),
  ),
  fieldsGroup("Player Buttons", "Player Buttons styles", [
    color("button_border_color", "Border color", LIGHT),
    color("button_background_color", "Background color", CLEAR),
    color("button_focused_border_color", "Focused border color", LIGHT),
    color("button_focused_background_color", "Focused background color", CLEAR),
  ]),
  fieldsGroup("Player progress bar", "Progress bar styles", [
    color("progress_bar_background_color", "Background color", ACCENT),
  ]),
];
