import { fieldsGroup, ORVOIFEST_FIELDS } from "../fields";
import type { ManifestField } from "../fieldTypes";
import { color, field, number, toggle } from "../makeFields";

const WHITE = "rgba(239, 239, 239, 1)";
const BLACK = "rgba(16, 16, 16, 1)";

const { font_selector } = ORVOIFEST_FIELDS;

/** The texts of the captions menu are set for the two televisions that draw it in a page. */
const captionsFont = (prefix: string, size: number, lineHeight: number): ManifestField[] =>
  [
    ["lg", "LG", "lg_font_selector", "Museo-Bold"],
    ["samsung", "Samsung", "samsung_font_selector", "SmsungOneUI-Bold"],
  ].flatMap(([key = "", name = "", selector = "", family = ""]) => [
    field(`${prefix}_${key}_font_family`, selector, `${name} Font Family`, family),
    number(`${prefix}_${key}_font_size`, `${name} Font Size`, size),
    number(`${prefix}_${key}_line_height`, `${name} Line Height`, lineHeight),
    number(`${prefix}_${key}_letter_spacing`, `${name} Letter Spacing`, 0),
  ]);

export const disableCaptions = () => toggle("disable_captions", "Disable captions overlay", false);

export const captionsGroups = () => [
  fieldsGroup("Captions - Overlay", "Captions overlay styles", [
    color("overlay_color", "Video Overlay", "rgba(0, 0, 0, 0.5)"),
  ]),
  fieldsGroup("Captions - Menu Close Button", "Close Button Styles", [
    color("close_background_color", "Background Color", BLACK),
    color("close_focus_border_color", "Focus Border Color", WHITE),
    color("close_icon_color", "Icon Color", WHITE),
    number("close_border_thickness", "Border Thickness", 4),
  ]),
  fieldsGroup("Captions - Menu", "Captions Menu Styles", [
    color("menu_background_color", "Background Color", BLACK),
    ...["Top", "Bottom"].flatMap((side) => {
      const key = `menu_${side.toLowerCase()}_gradient`;
      return [
        color(`${key}_start_color`, `${side} Gradient - Start`, BLACK),
        color(`${key}_end_color`, `${side} Gradient - End`, "rgba(16, 16, 16, 0)"),
      ];
    }),
  ]),
  fieldsGroup("Captions - Menu Header Text", "Captions Menu Header Text Label Styles", [
    color("menu_header_font_color", "Font Color", WHITE),
    ...captionsFont("menu_header", 30, 60),
  ]),
  fieldsGroup("Captions - Item Text", "Captions Menu Item Text Label Styles", [
    color("menu_item_default_font_color", "Font Color - Default", "rgba(239, 239, 239, 0.5)"),
    color("menu_item_focused_font_color", "Font Color - Focused", WHITE),
    color("menu_item_selected_font_color", "Font Color - Selected", WHITE),
    color("menu_item_select_focused_font_color", "Font Color - Focused & Selected", WHITE),
    ...captionsFont("menu_item", 25, 40),
  ]),
  fieldsGroup("Captions - Item Border", "Captions Menu Item Border Styles", [
    color("menu_item_border_default_color", "Border Color - Default", "rgba(0, 0, 0, 0)"),
    color("menu_item_border_focused_color", "Border Color - Focused", WHITE),
    color("menu_item_border_selected_color", "Border Color - Selected", WHITE),
    color("menu_item_border_select_focused_color", "Border Color - Focused & Selected", WHITE),
    number("menu_item_border_radius", "Border Corner Radius", 5),
    number("menu_item_border_thickness", "Border Thickness", 5),
  ]),
  fieldsGroup("Captions - Item Tick Icon", "Captions Menu Item Tick Icon Styles", [
    color("menu_item_tick_color", "Color", WHITE),
  ]),
];

type PlatformName = "lg" | "samsung" | "tvos" | "android" | "amazon";

const PLATFORMS: Record<PlatformName, { prefix: string; name: string; selector: string }> = {
  lg: { prefix: "lg_tv", name: "LG", selector: font_selector.lg },
  samsung: { prefix: "samsung_tv", name: "Samsung", selector: font_selector.samsung },
  tvos: { prefix: "tv_os", name: "tvOS", selector: font_selector.tvos },
  android: { prefix: "android_tv", name: "Android TV", selector: font_selector.android },
  amazon: { prefix: "amazon", name: "Fire TV", selector: font_selector.android },
};

type Fonts = Partial<Record<PlatformName, [family: string, size: number]>>;

const familyOf = (element: string, platform: PlatformName, fonts: Fonts): ManifestField => {
  const { prefix, name, selector } = PLATFORMS[platform];
  return field(
    `${prefix}_${element}_font_family`,
    selector,
    `${name} Font Family`,
    fonts[platform]?.[0],
  );
};

const sizeOf = (
  element: string,
  platform: PlatformName,
  fonts: Fonts,
  name = PLATFORMS[platform].name,
) =>
  number(
    `${PLATFORMS[platform].prefix}_${element}_font_size`,
    `${name} Font Size`,
    fonts[platform]?.[1],
  );

const both = (element: string, platform: PlatformName, fonts: Fonts) =>
  fonts[platform] ? [familyOf(element, platform, fonts), sizeOf(element, platform, fonts)] : [];

/** Both players on Android come after one another: families first, then sizes. */
const videoText = (element: string, fonts: Fonts) => [
  ...(["lg", "samsung", "tvos"] as const).flatMap((platform) => both(element, platform, fonts)),
  familyOf(element, "android", fonts),
  familyOf(element, "amazon", fonts),
  sizeOf(element, "android", fonts),
  sizeOf(element, "amazon", fonts),
];

const plainText = (element: string, fonts: Fonts) =>
  (["lg", "samsung", "tvos", "android", "amazon"] as const).flatMap((platform) =>
    both(element, platform, fonts),
  );

const LG = "Museo-Bold";
const SAMSUNG = "SamsungOne-800";
const TVOS = "SFProText-Medium";

const scrub = (name: string, label: string, value: string) =>
  color(`scrub_${name}`, label, value, { section: "scrub", label_tooltip: label });

const TIME_FONTS: Fonts = {
  lg: [LG, 20],
  samsung: [SAMSUNG, 20],
  android: ["Roboto-Bold", 20],
  amazon: ["Roboto-Bold", 20],
};

export const tvGroups = () => [
  fieldsGroup("Scrub bar", "This section allows you to configure the styling of the scrub bar", [
    scrub("total", "Scrub bar color", "rgba(255, 255, 255, 0.35)"),
    scrub("buffer", "Scrub bar buffer color", "rgba(255, 255, 255, 0.8)"),
    scrub("progress", "Scrub bar progress color", "rgba(4, 207, 153, 1)"),
    scrub("handle", "Scrub bar handle color", "rgba(255, 255, 255, 1)"),
  ]),
  fieldsGroup("Video Player - Title Text", "Video Player Title Text Label Styles", [
    color("player_title_color", "Font color", WHITE),
    ...videoText("video_player_title", {
      lg: [LG, 64],
      samsung: [SAMSUNG, 64],
      tvos: [TVOS, 48],
      android: ["Roboto-Bold", 50],
      amazon: ["Roboto-Bold", 50],
    }),
  ]),
  fieldsGroup("Video Player - Summary Text", "Video Player Summary Text Label Styles", [
    color("player_summary_color", "Font color", WHITE),
    ...videoText("video_player_summary", {
      lg: [LG, 30],
      samsung: [SAMSUNG, 30],
      tvos: [TVOS, 24],
      android: ["Roboto-Medium", 25],
      amazon: ["Roboto-Medium", 25],
    }),
  ]),
  fieldsGroup(
    "Audio Player - Title Text",
    "Audio Player Title Text Label Styles",
    plainText("audio_player_title", {
      lg: [LG, 38],
      samsung: [SAMSUNG, 38],
      tvos: [TVOS, 38],
      android: ["Roboto-Bold", 50],
    }),
  ),
  fieldsGroup(
    "Audio Player - Summary Text",
    "Audio Player Summary Text Label Styles",
    plainText("audio_player_summary", {
      lg: [LG, 20],
      samsung: [SAMSUNG, 20],
      tvos: [TVOS, 20],
      android: ["Roboto-Medium", 25],
    }),
  ),
  fieldsGroup("Player Time Indicator Text", "Player Time Indicator Text Label Styles", [
    ...both("player_time", "lg", TIME_FONTS),
    ...both("player_time", "samsung", TIME_FONTS),
    familyOf("player_time", "android", TIME_FONTS),
    sizeOf("player_time", "android", TIME_FONTS, "Android"),
    ...both("player_time", "amazon", TIME_FONTS),
  ]),
  fieldsGroup(
    "Player Run Time Indicator Text",
    "Player Run Time Indicator Text Label Styles",
    plainText("audio_player_run_time", {
      lg: [LG, 20],
      samsung: [SAMSUNG, 20],
      tvos: [TVOS, 20],
      android: ["Roboto-Medium", 25],
    }),
  ),
  fieldsGroup("Player Buttons", "Player Buttons styles", [
    color("button_border_color", "Border color", WHITE),
    color("button_background_color", "Background color", "rgba(255, 255, 255, 0)"),
    color("button_focused_border_color", "Focused border color", WHITE),
    color("button_focused_background_color", "Focused background color", WHITE),
  ]),
  fieldsGroup("Player progress bar", "Progress bar styles", [
    color("progress_bar_background_color", "Background color", WHITE),
  ]),
];
