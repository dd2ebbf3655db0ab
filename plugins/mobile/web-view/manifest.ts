/*
 * Declares the settings of the web view screen and builds its manifest for a platform and version.
 * The field lists are made once when the module loads. createManifest places them in the manifest,
 * while the getters hand the same lists to code that needs the defaults at run time, so a changed
 * default takes effect in both places. Small helpers make the recurring groups of fields and tie a
 * field to the switch it depends on through a path such as styles/share_asset_switch.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import {
  BOTH_ACCOUNTS,
  buildManifest,
  type ManifestOptions,
} from "@sunvale/config/manifest/manifest";

/**
 * The configuration compares a screen's type with this value to recognise the screen's own record.
 * If it no longer matched the type in a layout, the entry would be used instead.
 */
export const IDENTIFIER = "webview_screen_kf";

const WHITE = "rgba(255, 255, 255, 1)";
const PALE = "rgba(255, 255, 255, 0.65)";
/**
 * White at 15 percent opacity, for thin lines: the lower border of the bar and the dividers of the
 * menu.
 */
const FAINT = "rgba(255, 255, 255, 0.15)";
const NIGHT = "rgba(31, 38, 58, 1)";
const STATUS = "rgba(17, 17, 17, 1)";

/**
 * The keys are the texts to choose from and the values are what gets stored. Renaming a key
 * changes only a label, but renaming a value leaves existing layouts with an option that the list
 * no longer has.
 */
const ORIENTATIONS = {
  portrait: "portrait",
  "landscape right": "landscapeRight",
  "landscape left": "landscapeLeft",
  "landscape sensor": "landscapeSensor",
  "all but upside down": "allButUpsideDown",
  "portrait upside down": "portraitUpsideDown",
  all: "all",
};

/**
 * Ties the reload and share switches to a visible bar. The bar is hidden by default, so this
 * condition is not met until someone shows it.
 */
const whenBarIsShown = when("general/hide_webview_nav_bar", false);

/**
 * Other files read these values by key, for instance general.auto_play_media in the page view.
 * Values are typed as unknown under any text key, so a key renamed only here yields undefined
 * there without a type error.
 */
const GENERAL = [
  field("custom_url", "text_input", "Url", null),
  toggle("use_pipes_endpoint", "Use pipes endpoint", false),
  toggle("allow_screen_plugin_presentation", "Show full screen", false),
  toggle(
    "hide_app_nav_bar",
    "Hide app navigation bar",
    false,
    when("general/allow_screen_plugin_presentation", false),
  ),
  field("nav_bar_id", "nav_bar_selector", "Navigation Bar", undefined, {
    placeholder: "Choose Nav Bar",
    conditional_fields: [{ key: "general/hide_app_nav_bar", condition_value: false }],
  }),
  toggle("hide_webview_nav_bar", "Hide Webview navigation bar", true),
  toggle("show_reload_button", "Show Reload button", true, whenBarIsShown),
  toggle("show_share_button", "Show Share button", true, whenBarIsShown),
  toggle(
    "show_floating_close_button",
    "Show floating close button",
    false,
    when("hide_webview_nav_bar", true),
  ),
  color("close_button_color", "Close button color", "rgba(0,0,0,1)", {
    rules: "conditional",
    conditional_fields: [
      { key: "general/show_floating_close_button", condition_value: true },
      { key: "general/hide_webview_nav_bar", condition_value: true },
    ],
  }),
  field("screen_orientation", "select", "Screen orientation", "portrait", {
    options: Object.entries(ORIENTATIONS).map(([text, value]) => ({ text, value })),
  }),
  toggle("play_media_fullscreen", "Play media fullscreen", false),
  toggle("auto_play_media", "Auto play media", false),
  toggle("block_full_screen_for_inline_videos", "Prevent inline video to go fullscreen", false),
  toggle("enable_loading_stripe", "Enable loading stripe", true),
  toggle("run_hook_once", "Run hook once", false),
];

/**
 * The default is an empty list, so no plugins are selected until someone picks them.
 */
const HOOKS = [
  fieldsGroup("Before Load", "", [
    field("preload_plugins", "preload_plugins_selector", "Select Plugins", []),
  ]),
];

/**
 * Neither field gets a default, and the configuration passes data on unfilled, so both can be
 * missing at run time. The component's manifest offers WEB_URL alone.
 */
const DATA = [
  field("source", "text_input"),
  field("type", "select", undefined, undefined, {
    options: [
      "KESTOVA_COLLECTION",
      "KESTOVA_CATEGORY",
      "KESTOVA_ATOM_FEED",
      "KESTOVA_FAVORITES",
      "WEB_URL",
    ],
  }),
];

/**
 * These fields have no getter and go into the manifest only; the configuration context does not
 * carry them.
 */
const ADVERTISING = [
  field("banner_ad_unit_id", "text_input", "Bottom Banner Ad Unit"),
  field("interstitial_ad_unit_id", "text_input", "Interstitial Ad Unit"),
  toggle("display_interstitial_once", "Display Interstitial Once", true),
];

/**
 * The details are spread last, so a caller can replace the placeholder as well as add a condition.
 */
const upload = (key: string, label: string, details?: object) =>
  field(key, "uploader", label, undefined, { placeholder: "W 40 x H 40px", ...details });

/** The fields for a picture that replaces one of the app's icons. */
const asset = (switchKey: string, switchLabel: string, key: string, label: string) => [
  toggle(switchKey, switchLabel, false),
  upload(key, label, when(`styles/${switchKey}`, true)),
];

/**
 * The counterpart of asset: a drawn icon needs a color, a picture does not. With
 * share_asset_switch on, the condition of share_button_asset holds; with it off, that of
 * share_button_color does, so one of the two applies at a time.
 */
const drawingColor = (key: string, label: string, switchKey: string, value = WHITE) =>
  color(key, label, value, when(`styles/${switchKey}`, false));

/**
 * The prefix keeps the keys of two texts apart: page_title gives page_title_ios_font_family and
 * page_title_android_font_family. Both fields are made whatever the platform of the manifest is.
 */
const fonts = (prefix: string): ManifestField[] => [
  field(`${prefix}_ios_font_family`, "ios_font_selector", "Page Title iOS Font", "SFProText-Bold"),
  field(
    `${prefix}_android_font_family`,
    "android_font_selector",
    "Page Title Android Font",
    "Roboto-Bold",
  ),
];

/** The fields of a shadow. Some defaults are texts, as in the layout tool's files. */
const shadow = (
  prefix: string,
  elevation: number,
  colour: string,
  values: readonly [opacity: unknown, width: unknown, height: unknown, radius: unknown],
) => {
  // All four values are typed as unknown, so swapping two of them in a call passes the type check.
  // Only their order tells them apart.
  const [opacity, width, height, radius] = values;
  // The default goes through without conversion here, be it 0.3 or "0". With the prefix menu, the
  // key offset_width becomes menu_shadow_offset_width.
  const size = (key: string, label: string, value: unknown) =>
    field(`${prefix}_shadow_${key}`, "number_input", `iOS Shadow ${label}`, value);
  // The elevation is for Android and the other five fields are for iOS. For the menu this gives an
  // elevation of 4, an opacity of 0.3, an offset of "0" by 2 and a radius of 10.
  return [
    number(`${prefix}_android_elevation`, "Android Elevation", elevation),
    color(`${prefix}_shadow_color`, "iOS Shadow Color", colour),
    size("opacity", "Opacity", opacity),
    size("offset_width", "Offset Width", width),
    size("offset_height", "Offset Height", height),
    size("offset_radius", "Radius", radius),
  ];
};

/**
 * Groups only arrange the fields: code reads the values by flat keys such as
 * styles.loading_progress_color. A key therefore has to be unique across all groups, including
 * those that asset, fonts and shadow make. The same key may appear in the general settings, as
 * close_button_color does, because those values are kept apart.
 */
const STYLES = [
  field("background_color", "color_picker_rgba", undefined, "rgba(244, 244, 244, 1)"),
  fieldsGroup("Status Bar", "Configuration of the system's status bar", [
    color("status_ios_background_color", "IOS Status bar background color", STATUS),
    color("status_android_background_color", "Android Status bar background color", STATUS),
    toggle(
      "status_bar_translucent",
      "Translucent Status bar",
      true,
      when("general/allow_screen_plugin_presentation", true),
    ),
  ]),
  fieldsGroup("Webview Navbar", "Configuration of the screen's own bar", [
    color("navbar_background_color", "navbar_background_color", NIGHT),
    number("navbar_border_bottom_width", "Border Bottom Width", 0.5),
    color("navbar_border_bottom_color", "Border bottom color", FAINT),
    ...shadow("navbar", 0, "rgba(255,255,255, 1)", ["0", "0", "0", "0"]),
    ...asset("more_asset_switch", "Enable More Asset", "more_button_asset", "More Button Asset"),
    ...asset(
      "share_asset_switch",
      "Enable Share Asset",
      "share_button_asset",
      "Share Button Asset",
    ),
    ...asset(
      "refresh_asset_switch",
      "Enable Refresh Asset",
      "refresh_button_asset",
      "Refresh Button Asset",
    ),
    ...asset(
      "close_asset_switch",
      "Enable Close Asset",
      "close_button_asset",
      "Close Button Asset",
    ),
    upload("back_button_asset", "Back Button Asset"),
    upload("forward_button_asset", "Forward Button Asset"),
    ...asset(
      "back_and_forward_asset_switch",
      "Enable Back and Forward Asset",
      "back_n_forwards_asset",
      "Back Button Asset",
    ),
  ]),
  fieldsGroup("Loading Bar", "Styles of the bar that shows how far a page has loaded", [
    color("loading_progress_color", "Loading Progress Color", "rgba(4, 207, 153, 1)"),
    color("loading_text_color", "Loading text Color", WHITE),
  ]),
  fieldsGroup("Button Assets", "Styles of the buttons", [
    drawingColor("close_button_color", "Close Button Color", "close_asset_switch"),
    drawingColor("share_button_color", "Share Button Color", "share_asset_switch"),
    drawingColor("more_button_color", "More Button Color", "more_asset_switch"),
    drawingColor("refresh_button_color", "Refresh Button Color", "refresh_asset_switch"),
    drawingColor(
      "back_n_forwards_active_color",
      "Back & Forwards Active Color",
      "back_and_forward_asset_switch",
    ),
    drawingColor(
      "back_n_forwards_inactive_color",
      "Back & Forwards Inactive Color",
      "back_and_forward_asset_switch",
      "rgba(255, 255, 255, 0.25)",
    ),
  ]),
  fieldsGroup("Page Title & Url", "Styles of the page's title and address", [
    color("page_title_text_color", "Page Title Text Color", WHITE),
    ...fonts("page_title"),
    color("url_text_color", "Url Text Color", PALE),
    ...fonts("url_text"),
    color("url_http_icon_color", "Url Http Icon Color", PALE),
  ]),
  fieldsGroup("Dropdown Menu", "Styles of the menu that drops down from the bar", [
    color("menu_background_color", "Background Color", NIGHT),
    ...shadow("menu", 4, "rgba(0, 0, 0, 1)", [0.3, "0", 2, 10]),
    color("menu_divider_color", "Divider color", FAINT),
    color("menu_item_icon_color", "Menu Item Icon Color", WHITE),
    color("menu_item_text_color", "Menu Item Text Color", WHITE),
  ]),
];

/**
 * These defaults fill in for texts that the layout's localizations do not supply. The page shown
 * after a failure takes its title from reload_button_text.
 */
const LOCALIZATIONS = [
  field("loading_text", "text_input", "Loading Text", "Loading..."),
  field("reload_button_text", "text_input", "Reload Button Text", "Reload page"),
  field("share_button_text", "text_input", "Share Button Text", "Share"),
];

/**
 * This getter and the next three return the list itself, not a copy, so a caller that changed it
 * would change later manifests too.
 */
export const getGeneral = () => GENERAL;
export const getStyles = () => STYLES;
export const getData = () => DATA;
export const getLocalization = () => LOCALIZATIONS;

/**
 * The manifests of all platforms and versions share these lists, so a field added to one of them
 * appears in every manifest built here.
 */
export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      identifier: IDENTIFIER,
      name: "Webview Screen (KF)",
      description: "A screen plugin that shows a web page within the application",
      type: "general",
      screen: true,
      preload: true,
      dependency_name: "@kestova/kiteframe-webview-screen",
      dependency_repository_url: [],
      targets: ["mobile"],
      whitelisted_account_ids: BOTH_ACCOUNTS,
      custom_configuration_fields: [],
      general: { fields: GENERAL },
      hooks: { fields: HOOKS },
      data: { fields: DATA },
      advertising: { fields: ADVERTISING },
      styles: { fields: STYLES },
      localizations: { fields: LOCALIZATIONS },
    },
  );
