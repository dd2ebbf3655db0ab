/*
 * Declares the settings of the hook and builds its manifest for the platform it is given. The
 * general, data and style fields each become a section of that manifest. The style fields serve a
 * second time as the defaults of the hook's screen, so a default changed here changes both.
 */
import { field, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { platformManifest } from "../../../shared/platformManifest";

/**
 * Layout screens carry this text as their type; with another one they would no longer be matched.
 */
export const pluginIdentifier = "kf_video_preload";

const VERSION = "8.9.1";

const GENERAL = [
  field("skip_hook_if_extension", "text_input", "Skip hook", "", {
    tooltip:
      "Names of extensions, separated by commas: an entry that has any of them skips the hook",
  }),
];

/**
 * The hook reads these keys by name, so a renamed field would be ignored. The default "false" is a
 * text, which would count as true if `isOn` did not single it out.
 */
const DATA = [
  toggle("enable_fetch_entry", "Fetch Entry", true),
  field("enable_entry_source", "switch", undefined, "false"),
  field("entry_source", "data_source_selector", "Default Entry Source"),
  field("enable_signer_api", "switch", "Override Signer API URL"),
  field("signer_source", "data_source_selector", "Override Signer API URL"),
];

const STYLES = [
  field("background_color", "color_picker", "Background color", "rgba(0, 0, 0, 0.5)"),
  field(
    "activity_indicator_color",
    "color_picker",
    "Activity indicator color",
    "rgba(255, 255, 255, 1)",
  ),
  field("ok_button_focus_opacity", "text_input", "OK button focus opacity", "0.2"),
];

export const manifest = platformManifest((platform) =>
  buildManifest(
    { platform, version: VERSION },
    {
      identifier: pluginIdentifier,
      name: "Video Preload for Kiteframe",
      description: "Fetches an entry and signs its stream before it plays",
      type: "general",
      screen: true,
      preload: true,
      api: { require_startup_execution: false, modules: [] },
      targets: ["mobile", "tv"],
      dependency_repository_url: [],
      package_dependencies: [],
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      general: { fields: GENERAL },
      data: { fields: DATA },
      styles: { fields: STYLES },
    },
  ),
);

/** The styles of the hook's screen over their defaults. */
export const getStyles = populateConfigurationValues(STYLES);
/**
 * A second name for the same function, not a copy.
 */
export { getStyles as prepareStyles };
