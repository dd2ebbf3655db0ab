/*
 * Produces a player configuration by taking the sections for a platform, applying changes listed
 * by field key and putting the result in manifest form. The base changes are those of the earlier
 * edition, and a TV also gets its own initial values. The font keys composed here must follow the
 * pattern that fonts in tvPlayer.ts uses.
 */
import { changeFields, type FieldChanges } from "../changeFields";
import { isGroup, type ManifestItem } from "../fieldTypes";
import { isForTV } from "../makeFields";
import { EARLIER_EDITION, playerSections, toManifestSections } from "./playerSections";

/**
 * The entry after the spread must stay last: EARLIER_EDITION has null for the same key, and the
 * later value wins.
 */
const CHANGES: FieldChanges = {
  ...EARLIER_EDITION,
  lock_controls_when_player_opens: { label: "Lock controls when player opens" },
};

const set = (initial_value: unknown) => ({ initial_value });

const TEXTS = [
  ...["video_player_title", "video_player_summary", "audio_player_title", "audio_player_summary"],
  ...["player_time", "audio_player_run_time"],
];

/**
 * Sizes match TEXTS by position, so each list needs six; a missing one would give an undefined
 * initial value. Families repeat by index: with ROBOTO, 0, 2 and 4 get Roboto-Bold, and 1, 3 and 5
 * get Roboto-Medium.
 */
const fonts = (platform: string, families: readonly string[], sizes: readonly number[]) =>
  Object.fromEntries(
    TEXTS.flatMap((text, index) => [
      [`${platform}_${text}_font_family`, set(families[index % families.length])],
      [`${platform}_${text}_font_size`, set(sizes[index])],
    ]),
  );

const LIGHT = set("rgba(239, 239, 239, 1)");
const PANEL = set("rgba(16, 16, 16, 1)");
const FADED_PANEL = set("rgba(16, 16, 16, 0)");
const LG_MENU = set("Museo-Bold");
const SAMSUNG_MENU = set("SmsungOneUI-Bold");
const ROBOTO = ["Roboto-Bold", "Roboto-Medium"];

const TV_DEFAULTS: FieldChanges = {
  overlay_color: set("rgba(0, 0, 0, 0.5)"),
  close_background_color: PANEL,
  menu_background_color: PANEL,
  menu_top_gradient_start_color: PANEL,
  menu_top_gradient_end_color: FADED_PANEL,
  menu_bottom_gradient_start_color: PANEL,
  menu_bottom_gradient_end_color: FADED_PANEL,
  menu_header_lg_font_family: LG_MENU,
  menu_header_samsung_font_family: SAMSUNG_MENU,
  menu_item_lg_font_family: LG_MENU,
  menu_item_samsung_font_family: SAMSUNG_MENU,
  menu_item_border_thickness: set(5),
  scrub_total: set("rgba(255, 255, 255, 0.35)"),
  scrub_buffer: set("rgba(255, 255, 255, 0.8)"),
  scrub_progress: set("rgba(4, 207, 153, 1)"),
  scrub_handle: set("rgba(255, 255, 255, 1)"),
  ...fonts("lg_tv", ["Museo-Bold"], [64, 30, 38, 20, 20, 20]),
  ...fonts("samsung_tv", ["SamsungOne-800"], [64, 30, 38, 20, 20, 20]),
  ...fonts("tv_os", ["SFProText-Medium"], [48, 24, 38, 20, 20, 20]),
  ...fonts("android_tv", ROBOTO, [50, 25, 50, 25, 20, 25]),
  ...fonts("amazon", ROBOTO, [50, 25, 50, 25, 20, 25]),
  button_background_color: set("rgba(255, 255, 255, 0)"),
  button_focused_background_color: LIGHT,
  progress_bar_background_color: LIGHT,
};

/** The fields of the texts over a video list both Android fonts before the sizes. */
function withAndroidFontsFirst(item: ManifestItem): ManifestItem {
  if (!isGroup(item) || !item.label.startsWith("Video Player")) return item;
  // Expects font and size for Android TV, then font and size for Amazon, as ALL in tvPlayer.ts
  // orders them. They come out as font, font, size, size; rest holds the Amazon size.
  const [androidFont, androidSize, amazonFont, ...rest] = item.fields.slice(-4);
  if (!androidFont || !androidSize || !amazonFont) return item;
  return {
    ...item,
    fields: [...item.fields.slice(0, -4), androidFont, amazonFont, androidSize, ...rest],
  };
}

/** The configuration of any player on one platform. */
export function player({ platform }: { platform: string }) {
  // TV values are kept off mobile because keys such as overlay_color and scrub_total exist there
  // too.
  const changes = isForTV(platform) ? { ...CHANGES, ...TV_DEFAULTS } : CHANGES;
  const sections = playerSections(platform);
  // Changes come first, because toManifestSections derives the plugin gallery's fields from the
  // styles and general it receives.
  return toManifestSections({
    general: changeFields(sections.general, changes),
    styles: changeFields(sections.styles, changes).map(withAndroidFontsFirst),
    localizations: sections.localizations,
  });
}
