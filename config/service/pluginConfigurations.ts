import type { PluginConfigurationRecord } from "../formats";
import { APP } from "./addresses";
import { NIGHT, SUN } from "./colors";
import icons from "./icons.json";

type Values = Record<string, unknown>;

const manifest = (
  identifier: string,
  name: string,
  type: string,
  targets: string[],
  members: Values = {},
) => ({
  identifier,
  name,
  type,
  targets,
  api: {},
  script_plugin: true,
  screen: false,
  preload: false,
  ui_frameworks: ["kiteframe"],
  platform: "android_tv_for_kiteframe",
  min_orvo_sdk: "9.6.0",
  deprecated_since_orvo_sdk: "",
  unsupported_since_orvo_sdk: "",
  whitelisted_account_ids: [APP.accountId],
  ...members,
});

const LIGHT_TEXT = "rgba(239,239,239,1.0)";

const playNext = (origin: string): Values => ({
  overlay_trigger: "onEnd",
  overlay_duration: "15",
  autoplay: true,
  play_next_header_font_size: "30",
  play_next_text_1_font_size: "26",
  play_next_text_2_font_size: "24",
  play_next_message_font_size: "24",
  play_next_header_font_color: LIGHT_TEXT,
  play_next_text_1_font_color: LIGHT_TEXT,
  play_next_text_2_font_color: LIGHT_TEXT,
  play_next_message_font_color: "rgba(239,239,239,0.8)",
  background_image: `${origin}/pictures/play-next.webp`,
  image_thumbnail_key: "image_base",
});

export const pluginConfigurations = (origin: string): PluginConfigurationRecord[] => [
  {
    plugin: manifest("default_theme", "Kiteframe Base Theme", "general", ["tv"]),
    configuration_json: {
      app_background_color: NIGHT,
      loading_spinner_color: SUN,
      component_padding_left: 90,
      component_padding_right: 90,
      component_margin_bottom: 60,
    },
  },
  {
    plugin: manifest("KiteframePlayNextOverlay", "Play next", "player_overlay", ["tv", "mobile"]),
    configuration_json: playNext(origin),
  },
  {
    plugin: manifest("navigation_action", "Navigation Action", "general", ["tv"]),
    configuration_json: { default_asset: icons.sun },
  },
];
