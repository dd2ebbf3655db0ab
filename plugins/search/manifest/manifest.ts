import { field, isForTV } from "@sunvale/config/manifest/makeFields";
import { buildManifest, VERSION } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import { MOBILE_STYLES } from "./mobileFields";
import { TV_STYLES } from "./tvFields";

export const IDENTIFIER = "kf_search_screen";

const toggle = (key: string, tooltip: string) =>
  field(key, "switch", undefined, false, { tooltip });

const GENERAL = [
  toggle("is_flow_blocker", "Define if hook will block flow in case cancelation."),
  toggle("allow_screen_plugin_presentation", "Define if you want full screen search"),
  field("fallback", "screen_selector", undefined, undefined, {
    tooltip: "Default screen when there is no seach.",
  }),
];

const AUTOFOCUS = toggle("autofocus_enabled", "Mobile only. Input is autofocused if true.");

const TEXTS = [field("placeholder_message", "text_input", "Placeholder Message", "Search")];

export const createManifest = (platform: string, version = VERSION) => {
  const isTV = isForTV(platform);
  return buildManifest(
    { platform, version },
    {
      identifier: IDENTIFIER,
      name: "Kiteframe Search Screen",
      description: "Use this plugin to add a search screen to your Kiteframe app",
      type: "general",
      screen: true,
      dependency_name: "@kestova/search-screen",
      dependency_repository_url: [],
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      characteristics: { can_have_components: true },
      targets: ["mobile", "tv"],
      data: { fields: [field("source", "text_input"), field("type", "select")] },
      general: { fields: isTV ? GENERAL : [...GENERAL, AUTOFOCUS] },
      styles: { fields: isTV ? TV_STYLES : MOBILE_STYLES },
      ...(isTV && { localizations: { fields: TEXTS } }),
    },
  );
};

export const getManifest = platformManifest((platform) => createManifest(platform));

export const defaultStyles = () => getManifest().styles.fields;
