/*
 * Describes a mobile component that shows a web page: where the page comes from, how it behaves
 * and how much room it takes. The lists of rules and styles are built once when the module loads,
 * and createManifest puts those same lists into the manifest of whichever platform it is given.
 * The exported function combines it with a table that sends several platforms to one shared
 * manifest.
 */
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import { BOTH_ACCOUNTS, buildManifest } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../../shared/platformManifest";

export const IDENTIFIER = "webview_component";

/**
 * The address defaults to null and each switch to off, so whoever reads these values has to cope
 * with a component that has no address yet.
 */
const RULES = [
  field("url", "text_input", "Url", null),
  toggle("custom_headers", "Enable custom headers", false),
  toggle("shared_cookies", "Enable shared cookies", false),
  toggle("allow_scrolling_x", "Allow horizontal scrolling", false),
  toggle("allow_scrolling_y", "Allow vertical scrolling", false),
  toggle("clear_cache_on_reload", "Clear Cache on reload", false),
];

/**
 * Among the sizes only the height gets a default here, 100. The default background has an alpha of
 * 0, so it is fully transparent.
 */
const STYLES = [
  number("webview_aspect_ratio", "Webview aspect ratio"),
  number("webview_height", "Webview height", 100),
  number("webview_margin_top", "Webview margin top"),
  number("webview_margin_bottom", "Webview margin bottom"),
  number("webview_padding_left", "Webview padding left"),
  number("webview_padding_right", "Webview padding right"),
  number("webview_padding_top", "Webview padding top"),
  number("webview_padding_bottom", "Webview padding bottom"),
  color("webview_background_color", "Webview background color", "rgba(0,0,0,0)"),
];

const createManifest = (platform: string) =>
  buildManifest(
    { platform },
    {
      identifier: IDENTIFIER,
      name: "Webview Component",
      description: "A UI component plugin that shows a web page within the application",
      type: "ui_component",
      dependency_name: "@kestova/kiteframe-webview-component",
      dependency_repository_url: [],
      targets: ["mobile"],
      whitelisted_account_ids: BOTH_ACCOUNTS,
      custom_configuration_fields: [],
      data: {
        fields: [
          field("source", "text_input"),
          field("type", "select", undefined, undefined, { options: ["WEB_URL"] }),
        ],
      },
      rules: { fields: RULES },
      styles: { fields: STYLES },
    },
  );

/**
 * Six keys of the table below share this value, so changing it moves all of them to another
 * manifest at once.
 */
const ANDROID = "android_for_kiteframe";

/** Apple's phones have a manifest of their own; all other devices read that of Android phones. */
export const getManifest = platformManifest(createManifest, {
  android_tv: ANDROID,
  amazon: ANDROID,
  samsung_tv: ANDROID,
  lg_tv: ANDROID,
  tvos: ANDROID,
  web: ANDROID,
});
