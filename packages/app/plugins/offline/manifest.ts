/*
 * Declares what can be set for the offline experience, and the texts it shows. Plain style objects
 * come first and are spread into one another; `fontKey`, `spacingKey` and `buttonKey` turn them
 * into fields, which `FIELDS` gathers into groups. `manifestAmong` receives a callback that puts
 * fields and texts into the manifest of the platform it is given. The result is called as a
 * function, `manifest()`, by the configuration hook and by the alert, so both work from the same
 * declarations.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { buttonKey, fontKey, spacingKey } from "@sunvale/config/manifest/textFields";
import { manifestAmong, PHONES } from "@sunvale/plugins/shared/platformManifest";
import { defaultAsset } from "../../offline/defaultAsset";
import { OFFLINE_EXPERIENCE } from "./identifier";

const VERSION = "8.13.0";
const WHITE = "rgba(255, 255, 255, 1)";

/**
 * Prefix of the setting keys built below. The keys in `TEXTS` and the two button toggles are
 * written out in full, so a change here does not reach them.
 */
const SCREEN = "offline_fallback_screen";
/**
 * Shared by the asset's file, sizes and margins. The key has to match the toggle declared in
 * `FIELDS`, `offline_fallback_screen_asset_toggle`, or the condition would refer to a field that
 * does not exist.
 */
const whenAssetShown = when(`${SCREEN}_asset_toggle`, true);

const TOAST_TEXT = {
  fontColor: WHITE,
  fontSize: 14,
  fontFamilyiOS: "SFProText-semibold",
  fontFamilyAndroid: "Roboto-medium",
  lineHeight: 16,
  letterSpacingiOS: -0.2,
  letterSpacingAndroid: 0,
  textTransform: "default",
};

/**
 * Meant to be spread before any side that differs: in `BUTTON`, `marginTop: 40` comes later and
 * wins, while `marginBottom` stays 0.
 */
const NO_SPACING = {
  marginTop: 0,
  marginRight: 0,
  marginBottom: 0,
  marginLeft: 0,
  paddingTop: 0,
  paddingRight: 0,
  paddingBottom: 0,
  paddingLeft: 0,
};

/**
 * Holds what title and message have in common. Both spread it first and then add the font, size
 * and colour, which it leaves out.
 */
const LABEL = {
  enable: true,
  letterSpacingiOS: -0.6,
  letterSpacingAndroid: 0,
  textTransform: "default",
  numberOfLines: 1,
  ...NO_SPACING,
  backgroundColor: "transparent",
  cornerRadius: 0,
};

const TITLE = {
  ...LABEL,
  fontColor: WHITE,
  fontSize: 24,
  fontFamilyiOS: "SFProText-Heavy",
  fontFamilyAndroid: "Roboto-Black",
  lineHeight: 30,
};

const MESSAGE = {
  ...LABEL,
  fontColor: "rgba(255, 255, 255, 0.65)",
  fontSize: 15,
  fontFamilyiOS: "SFProText-Medium",
  fontFamilyAndroid: "Roboto-Bold",
  lineHeight: 20,
};

/**
 * Does not spread `LABEL`, so it has no `enable` or `numberOfLines`; the buttons are switched by
 * toggles of their own. On focus, text and background keep their colours at half the opacity, 0.5
 * instead of 1.
 */
const BUTTON = {
  fontColor: WHITE,
  focusedFontColor: "rgba(255, 255, 255, 0.5)",
  fontSize: 13,
  fontFamilyiOS: "SFProText-Bold",
  fontFamilyAndroid: "Roboto-Bold",
  lineHeight: 20,
  letterSpacingiOS: 0.2,
  letterSpacingAndroid: 0.2,
  textTransform: "uppercase",
  ...NO_SPACING,
  marginTop: 40,
  paddingTop: 10,
  paddingRight: 20,
  paddingBottom: 10,
  paddingLeft: 20,
  backgroundColor: "rgba(30, 30, 30, 1)",
  focusedBackgroundColor: "rgba(30, 30, 30, 0.5)",
  cornerRadius: 4,
  borderWidth: 0,
  borderColor: "transparent",
  focusedBorderColor: "transparent",
};

/**
 * Built once, when the module loads, and used for whichever platform is asked for. The key helpers
 * return lists: mixed groups spread them among single fields, while the two label groups pass them
 * on whole.
 */
const FIELDS = [
  fieldsGroup("Offline Toast", "The notice that the network has gone or is back.", [
    color("offline_toast_offline_background_color", "Offline background", "rgba(254, 20, 72, 1)"),
    color("offline_toast_online_background_color", "Online background", "rgba(33, 33, 33, 0.9)"),
    ...fontKey("Offline toast message", TOAST_TEXT),
    color("offline_toast_message_online_font_color", "Online font color", WHITE),
  ]),
  fieldsGroup("Offline fallback screen", "Stands in for a screen that needs the network.", [
    field(`${SCREEN}_background_color`, "color_picker_rgba", "Background color", null),
    toggle(`${SCREEN}_max_content_width_toggle`, "Limit the content's width", true),
    number(
      `${SCREEN}_max_content_width`,
      "Max content width",
      280,
      when(`${SCREEN}_max_content_width_toggle`, true),
    ),
  ]),
  fieldsGroup("Offline fallback screen - asset", "The picture above the texts.", [
    toggle(`${SCREEN}_asset_toggle`, "Enable asset", true),
    // Packaged with the app, since there is no network to fetch it.
    field(`${SCREEN}_asset`, "uploader", "Asset", defaultAsset, whenAssetShown),
    number(`${SCREEN}_asset_width`, "Asset width", 180, whenAssetShown),
    number(`${SCREEN}_asset_height`, "Asset height", 180, whenAssetShown),
    ...spacingKey(
      "Asset",
      { marginTop: 0, marginRight: 50, marginBottom: 30, marginLeft: 50 },
      whenAssetShown,
    ),
  ]),
  fieldsGroup(
    "Offline fallback screen - text label 1",
    "The title.",
    fontKey("Text label 1", TITLE),
  ),
  fieldsGroup(
    "Offline fallback screen - text label 2",
    "The message.",
    fontKey("Text label 2", MESSAGE),
  ),
  fieldsGroup("Offline fallback screen - buttons", "The ways out.", [
    toggle("button_1_toggle", "Enable Retry button", true),
    toggle("button_2_toggle", "Enable Go to home offline button", true),
    ...buttonKey("Button", BUTTON),
  ]),
];

/**
 * Each key doubles as the label of its field. `useOfflineAlert` looks up four of these by name, so
 * renaming one of them means changing it there too.
 */
const TEXTS = {
  offline_toast_message: "No internet connection",
  online_toast_message: "You are back online",
  offline_alert_title: "Network Error",
  offline_alert_message: "Failed to connect. Please check your device's network connection",
  offline_cancel_button_label: "Cancel",
  offline_retry_button_label: "Retry",
  offline_fallback_screen_title: "No network connection",
  offline_fallback_screen_message: "You can still watch downloaded items.",
  offline_fallback_screen_retry_button_label: "Retry",
  offline_fallback_screen_action_button_label: "Go to downloads",
};

export const manifest = manifestAmong(PHONES, (platform) =>
  buildManifest(
    { platform, version: VERSION },
    {
      name: "Offline Experience",
      description:
        "This Plugin provides the features required to dived & customize the offline experience in the app",
      identifier: OFFLINE_EXPERIENCE,
      type: "general",
      targets: ["mobile"],
      ui_builder_support: false,
      whitelisted_account_ids: [],
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      custom_configuration_fields: FIELDS,
      localizations: {
        fields: Object.entries(TEXTS).map(([key, text]) => field(key, "text_input", key, text)),
      },
    },
  ),
);
