import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number } from "@sunvale/config/manifest/makeFields";

const GREEN = "#04CF99";
const NIGHT = "#1F263A";
const WHITE = "#FFFFFF";
const PALE = "#FFFFFF7F";

const text = (key: string, label: string, value: string) => field(key, "text_input", label, value);

/** The fields of an icon: its picture, which has no default, and its size. */
const icon = (key: string, label: string, size: number): ManifestField[] => [
  field(`${key}_icon_asset`, "uploader", label),
  number(`${key}_icon_width`, `${label} width`, size),
  number(`${key}_icon_height`, `${label} height`, size),
];

/** The styles of the search bar on phones and tablets. Both use the fields for Android. */
export const MOBILE_STYLES = [
  field("force_nav_bar_hidden", "hidden", undefined, true),
  fieldsGroup("iOS Navigation Bar", "", [
    color("navbar_ios_background_color", "Background color", NIGHT),
    color("status_ios_background_color", "Status bar background color", NIGHT),
    number("padding_top", "Padding Top", 8),
    number("padding_bottom", "Padding Bottom", 8),
    number("padding_left", "Padding Left", 16),
    number("padding_right", "Padding Right", 16),
  ]),
  fieldsGroup("Android Navigation Bar", "", [
    color("navbar_android_background_color", "Background color", NIGHT),
    color("status_android_background_color", "Status bar background color", NIGHT),
    ...icon("back_android", "Back icon", 40),
  ]),
  fieldsGroup("iOS Search", "", [
    color("active_search_ios_text_color", "Active search font color", WHITE),
    color("cancel_ios_text_color", "Cancel font color", GREEN),
    ...icon("search_ios", "Search icon", 14),
    ...icon("clear_ios", "Clear icon", 16),
    text("search_hint_ios_text", "Hint text", "Search"),
    color("search_hint_ios_text_color", "Hint font color", PALE),
    color("search_text_selection_ios_color", "Text selection and cursor color", GREEN),
    field("search_ios_font_family", "ios_font_selector", "Search font family"),
    number("search_ios_font_size", "Search font size", 17),
    color("search_text_background_ios_color", "Search text background color", "#8F929C1A"),
    text("cancel_button_ios_text", "Cancel button text", "Cancel"),
    field("cancel_ios_font_family", "ios_font_selector", "Cancel font family"),
    number("cancel_ios_font_size", "Cancel font size", 17),
  ]),
  fieldsGroup("Android Search", "", [
    color("active_search_android_text_color", "Active search font color", "#FFFFFFFF"),
    color("search_hint_android_text_color", "Hint font color", PALE),
    text("search_hint_android_text", "Hint text", "Search"),
    ...icon("clear_android", "Clear icon", 40),
    color("search_text_selection_android_color", "Text selection and cursor color", GREEN),
    field("search_android_font_family", "android_font_selector", "Search font family"),
    number("search_android_font_size", "Search font size", 18),
  ]),
];
