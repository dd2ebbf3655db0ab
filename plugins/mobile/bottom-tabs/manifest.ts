/*
 * Declares the settings of the tab bar with their defaults, for the editor and for the bar itself.
 * The field lists go into the manifest, the manifest is made for a platform, and its style fields
 * are handed to the component to complete a configuration. The keys are the link between the two
 * sides: one renamed here must also be renamed where the bar and its tabs read it.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";

export const pluginIdentifier = "kiteframe-bottom-tabs";

/**
 * The path joins the section, "styles", and the key of the toggle declared below, so renaming or
 * moving that toggle means changing it here too.
 */
const WITH_LABEL = when("styles/title_label_toggle", true);
const FONT = { ...WITH_LABEL, placeholder: "select font" };

/**
 * The border starts with no thickness and a transparent colour, so both must be set before one
 * shows. Its thickness also adds to the height of the bar.
 */
const BAR = [
  color("bar_background_color", "Background color", "rgba(13,17,29,1)"),
  number("top_border_width", "Top border thickness", 0),
  color("top_border_color", "Top border color", "rgba(0,0,0,0)"),
];

/**
 * Two defaults are null on purpose of the code that reads them: without a maximum width the tabs
 * stop at 180, and the ripple has no colour to draw. Font, size and spacing exist once per
 * platform, while the two label colours are shared and chosen by selection.
 */
const TABS = [
  number(
    "separator_width_for_horizontal_layout",
    "Gap between icon and text(horizontal layout only)",
    4,
  ),
  toggle("title_label_toggle", "Show tab title", true),
  toggle("inline_tab_label", "Inline tab label (tablet landscape)", false, {
    tooltip: "Enabling this flag will put the tab label next to the icon on tablet landscape",
  }),
  field(
    "title_ios_font_selector",
    "ios_font_selector",
    "iOS Font Family",
    "SFProText-Semibold",
    FONT,
  ),
  field(
    "title_android_font_selector",
    "android_font_selector",
    "Android Font Family",
    "Roboto-Medium",
    FONT,
  ),
  number("title_ios_font_size", "iOS font size", 10, WITH_LABEL),
  number("title_android_font_size", "Android font size", 10, WITH_LABEL),
  number("title_ios_letter_spacing", "iOS letter spacing", 0, WITH_LABEL),
  number("title_android_letter_spacing", "Android letter spacing", 0, WITH_LABEL),
  field(
    "title_active_font_color",
    "color_picker_rgba",
    "Active Font color",
    "rgba(4, 207, 153, 1)",
    WITH_LABEL,
  ),
  field("ripple_color", "color_picker_rgba", "Ripple color (Android only)", null),
  field(
    "title_default_font_color",
    "color_picker_rgba",
    "Default Font color",
    "rgba(137, 142, 159, 1)",
    WITH_LABEL,
  ),
  number("max_tab_width", "Max tab width (Tablet only)", null, {
    label_tooltip: "Enter the max width of a bottom tab, which should be between 80 and 180px",
  }),
];

/**
 * Five items at most leave each tab 75 points on a phone 375 wide. The supported types match the
 * two kinds of press: a screen of the app and an address.
 */
export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "Bottom Tabs (KF)",
      description: "Bottom Tabs Screen for Kiteframe apps",
      identifier: pluginIdentifier,
      type: "menu",
      screen: false,
      dependency_name: "@kestova/kiteframe-bottom-tabs",
      max_nav_items: 5,
      supported_nav_items: ["nav_screen", "url-nav-item"],
      data: { fields: [field("source", "text_input"), field("type", "select")] },
      general: { fields: [] },
      hooks: { fields: [] },
      styles: { fields: [fieldsGroup("Bar", "", BAR), fieldsGroup("Tabs", "", TABS)] },
    },
  );

export const getManifest = platformManifest((platform) => createManifest({ platform }));

/**
 * The fields are still in their two groups, "Bar" and "Tabs", not a flat list.
 */
export const getStyles = () => getManifest().styles.fields;
