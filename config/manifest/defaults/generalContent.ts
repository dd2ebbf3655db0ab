/*
 * Assembles a screen's configuration as one object whose sections each hold a list of fields.
 * Small helpers compose keys and conditions, and the section builders turn them into fields
 * through the shared field makers, building the lists anew on each call. The sections depend on
 * each other through strings: fields in styles and localizations name switches in rules and styles
 * by path, so a renamed key must also change in those paths.
 */
import { fieldsGroup } from "../fields";
import type { ManifestField } from "../fieldTypes";
import { field, number, toggle } from "../makeFields";
import { upperFirst } from "../naming";

/**
 * Takes full paths, with the section before the slash, and makes one condition for each.
 * whenTrue(REFRESH, TITLE) gives two entries, in an object that is passed or spread as a field's
 * details.
 */
const whenTrue = (...keys: string[]) => ({
  conditional_fields: keys.map((key) => ({ key, condition_value: true })),
});

/**
 * Must match the switch in generalContent: section rules, key refresh("enabled").
 */
const REFRESH = "rules/pull_to_refresh_enabled";
const TITLE = "styles/pull_to_refresh_display_title_ios";

const SIDES = ["top", "bottom", "left", "right"];

/**
 * The prefix changes the key but not the label: "tablet_" with "top" gives the key
 * tablet_screen_padding_top and the label "Screen Padding Top". The initial value is null, so no
 * padding is preset.
 */
const paddings = (prefix = "", sides = SIDES, details = {}): ManifestField[] =>
  sides.map((side) =>
    number(`${prefix}screen_padding_${side}`, `Screen Padding ${upperFirst(side)}`, null, details),
  );

const optionalColor = (key: string, label: string, details?: object) =>
  field(key, "color_picker_rgba", label, null, details);

const refresh = (name: string) => `pull_to_refresh_${name}`;

/**
 * The tablet paddings depend on the switch at the head of their own group. The last group is a
 * literal that sets folded itself; as const keeps group typed as true and not as boolean. The
 * title color needs two switches, since it has no use while either refresh or the title is off.
 */
const styles = () => [
  optionalColor("screen_background_color", "Screen background color", {
    label_tooltip: "This will override the background color set in the theme",
  }),
  fieldsGroup(
    "Mobile styles",
    "The following styles apply to mobile and tablet (unless specific tablet values are specified). They will override the theme values for this screen",
    paddings(),
  ),
  fieldsGroup(
    "Tablet specific styles",
    "If you want to have specific values for your tablet layout, you can use the fields in this section. Otherwise, the app will use the default fields",
    [
      toggle("tablet_theme", "Enable tablet specific theme values", false),
      ...paddings("tablet_", SIDES, whenTrue("styles/tablet_theme")),
    ],
  ),
  fieldsGroup(
    "TV Styles",
    "These styles apply only to TV, and will overide the values set in the theme for this specific screen",
    [
      number("screen_margin_top", "Screen Margin Top"),
      number("screen_margin_bottom", "Screen Margin Bottom"),
      ...paddings("", ["top", "bottom"]),
    ],
  ),
  {
    group: true as const,
    label: "Pull to refresh Styles",
    folded: true,
    fields: [
      optionalColor(refresh("indicator_color"), "Indicator color", whenTrue(REFRESH)),
      field(
        refresh("indicator_bg_color"),
        "color_picker",
        "Indicator background color (only Android)",
        null,
        whenTrue(REFRESH),
      ),
      field(refresh("indicator_size"), "select", "Indicator size (only Android)", "default", {
        options: ["default", "large"],
        ...whenTrue(REFRESH),
      }),
      toggle(
        refresh("display_title_ios"),
        "Display title under indicator (only IOS)",
        false,
        whenTrue(REFRESH),
      ),
      optionalColor(
        refresh("title_color_under_indicator"),
        "Title color under indicator (only IOS)",
        whenTrue(REFRESH, TITLE),
      ),
    ],
  },
];

const advertising = () => [
  field("banner_ad_unit_id", "text_input", "Bottom Banner Ad Unit", undefined, {
    label_tooltip:
      "The banner is fixed to the bottom of the screen. Configure the unit for standard or smart banner sizes.",
  }),
  field("interstitial_ad_unit_id", "text_input", "Interstitial Ad Unit", undefined, {
    label_tooltip: "The interstitial is served when the screen first begins to load.",
  }),
  toggle("display_interstitial_once", "Display Interstitial Once", true, {
    label_tooltip:
      "On: the interstitial shows only the first time a user loads the screen. Off: it shows every time the screen loads, also when the user comes back to it. We recommend to leave it on.",
  }),
];

/** The configuration of a screen made of UI components. */
export const generalContent = () => ({
  general: {
    fields: [
      field("identifier", "text_input", undefined, undefined, { disableField: true }),
      field("nav_bar_id", "nav_bar_selector", "Navigation Bar", undefined, {
        placeholder: "Choose Nav Bar",
      }),
    ],
  },
  styles: { fields: styles() },
  localizations: {
    fields: [
      field(
        refresh("title_under_indicator"),
        "text_input",
        "Pull to refresh title under indicator (only IOS)",
        "reloading...",
        whenTrue(REFRESH, TITLE),
      ),
    ],
  },
  advertising: { fields: advertising() },
  rules: { fields: [toggle(refresh("enabled"), "Enable pull to refresh feature", false)] },
});
