import { APP } from "@sunvale/host/appIdentity";
import type { PluginConfigurationRecord } from "../formats";
import { accountTexts, signInTexts } from "./accountTexts";
import type { DeviceKind } from "./addresses";
import { NIGHT, SUN } from "./colors";
import icons from "./icons.json";
import type { Values } from "./records";
import type { Language } from "./texts";

const TV = ["tv"];
const ALL = ["mobile", "tv"];

/** A plugin's record as the configuration tool keeps it for this app, with the configured values. */
export const plugin = (
  identifier: string,
  name: string,
  type: string,
  targets: string[],
  configuration_json: Values | null,
  members: Values = {},
): PluginConfigurationRecord => ({
  plugin: {
    identifier,
    name,
    type,
    targets,
    api: { require_startup_execution: false },
    script_plugin: type !== "nav_item",
    screen: false,
    preload: false,
    ui_frameworks: ["kiteframe"],
    platform: "android_tv_for_kiteframe",
    min_orvo_sdk: "9.6.0",
    deprecated_since_orvo_sdk: "",
    unsupported_since_orvo_sdk: "",
    whitelisted_account_ids: [APP.accountId],
    ...members,
  },
  configuration_json,
});

const AT_START = { api: { require_startup_execution: true } };
const BEFORE_SCREENS = { preload: true, screen: true };
const LIGHT = "rgba(239,239,239,1.0)";

/** The fonts of a phone's texts; those of a television are fixed. */
const PLAY_NEXT_FONTS = Object.fromEntries(
  ["play_next_title_text", ...contentTexts()].flatMap((text) =>
    ["ios", "android"].map((system) => [
      `${text}_${system}_font_family`,
      text.includes("subtitle") ? "Ubuntu-Medium" : "Ubuntu-Bold",
    ]),
  ),
);

function contentTexts(): string[] {
  return ["mobile", "tablet"].flatMap((device) =>
    ["inline", "full"].flatMap((mode) =>
      ["title", "subtitle"].map((kind) => `${device}_${mode}_content_${kind}_text`),
    ),
  );
}

const playNext = (origin: string): Values => ({
  ...PLAY_NEXT_FONTS,
  overlay_trigger: "onEnd",
  overlay_duration: "15",
  autoplay: true,
  play_next_header: "30",
  play_next_header_color: LIGHT,
  play_next_text_1: "26",
  play_next_text_1_color: LIGHT,
  play_next_text_1_alignment: "right",
  play_next_text_2: "24",
  play_next_text_2_color: LIGHT,
  play_next_text_2_alignment: "right",
  play_next_text_2_number_of_lines: 1,
  play_next_message: "24",
  play_next_message_color: "rgba(239,239,239,0.8)",
  play_next_message_alignment: "left",
  play_next_overlay: `${origin}/pictures/play-next.webp`,
  image_thumbnail_key: "image_base",
  localizations: {
    en: { countdown_message: "Up next in" },
    es: { countdown_message: "Siguiente en" },
    he: { countdown_message: "הפרק הבא בעוד" },
  } satisfies Record<Language, object>,
});

/** The texts of hearts, and of the message for viewers who have to sign in first. */
const HEART_TEXTS = {
  en: {
    default_label: "Add to my list",
    active_label: "In my list",
    error_title: "My list",
    error_message: "Sign in to add titles to your list",
    go_to_login: "Sign in",
    cancel_message: "Cancel",
  },
  es: {
    default_label: "Añadir a mi lista",
    active_label: "En mi lista",
    error_title: "Mi lista",
    error_message: "Inicia sesión para añadir títulos a tu lista",
    go_to_login: "Iniciar sesión",
    cancel_message: "Cancelar",
  },
  he: {
    default_label: "הוספה לרשימה",
    active_label: "ברשימה שלי",
    error_title: "הרשימה שלי",
    error_message: "כדי להוסיף כותרים לרשימה צריך להתחבר",
    go_to_login: "התחברות",
    cancel_message: "ביטול",
  },
} satisfies Record<Language, object>;

/** The texts on a phone's locked film. */
const LOCK_TEXTS = {
  en: { message_locked: "Screen locked", message_unlock: "Tap again to unlock" },
  es: { message_locked: "Pantalla bloqueada", message_unlock: "Toca otra vez para desbloquear" },
  he: { message_locked: "המסך נעול", message_unlock: "נגיעה נוספת תשחרר את הנעילה" },
} satisfies Record<Language, object>;

export interface PluginLook {
  device: DeviceKind;
  /** Colors and spacing for components that set none of their own. */
  theme: Values;
  /** The configurations of plugins that only these devices have. */
  plugins?: PluginConfigurationRecord[];
}

export const pluginConfigurations = (
  origin: string,
  { device, theme, plugins = [] }: PluginLook,
): PluginConfigurationRecord[] => [
  plugin("kf_video_preload", "Video Preload", "general", ALL, {}, BEFORE_SCREENS),
  plugin("layout_manager", "Kiteframe Layout Manager", "general", ALL, {}),
  plugin("navigation_action", "Navigation Action", "general", TV, {
    default_asset: `${origin}/pictures/app/play.png`,
    focused_asset: `${origin}/pictures/app/play_focused.png`,
    pressed_asset: icons.playPressed,
    localizations: {
      en: { label_1: "Play", label_2: "" },
      es: { label_1: "Ver", label_2: "" },
      he: { label_1: "לצפייה", label_2: "" },
    } satisfies Record<Language, object>,
  }),
  plugin(
    "KiteframePlayNextOverlay",
    "Kiteframe Play Next Overlay",
    "player_overlay",
    ["tv", "mobile"],
    playNext(origin),
  ),
  plugin("KiteframePlayerPlugin", "Kiteframe Player", "player", ALL, {
    player_action_buttons: [
      "local_storage_favourites_action",
      ...(device === "tv" ? [] : ["native_share_action"]),
    ].join(),
    localizations: LOCK_TEXTS,
  }),
  plugin("local_storage_favourites_action", "Favorites Action", "general", ALL, {
    localizations: HEART_TEXTS,
  }),
  // The service's films are short trailers, so even a few seconds are worth resuming.
  plugin("continue-watching", "Continue Watching (Kiteframe)", "general", ALL, {
    minimum_auto_resume_content_duration: 3,
    auto_resume_completion_threshold: 3,
    auto_resume_maximum_items: 20,
    localizations: {
      en: { feed_title: "Continue watching" },
      es: { feed_title: "Seguir viendo" },
      he: { feed_title: "להמשיך לצפות" },
    } satisfies Record<Language, object>,
  }),
  plugin("firebase", "Google Analytics for Firebase", "analytics", TV, {
    Send_User_Data: 1,
    user_id: null,
    events_mapper: null,
    blacklisted_events: "",
  }),
  plugin("tv_right_button", "TV Right Button", "nav_item", TV, {}),
  plugin("tv_left_image", "TV Left Image", "nav_item", TV, {}),
  plugin("crashlogs_appcenter", "App Center", "error_monitoring", TV, null),
  plugin(
    "di_manager_call",
    "Device Information",
    "general",
    TV,
    {
      enabled: 1,
      wait_for_completion: 1,
      di_server_url: `${origin}/api/app/device-information`,
    },
    AT_START,
  ),
  plugin(
    "orvo_google_interactive_media_ads",
    "Google Interactive Media Ads",
    "advertisement",
    ["tv", "mobile"],
    {
      tag_vmap_url: "",
      tag_preroll_url: "",
      tag_midroll_url: "",
      tag_postroll_url: "",
      midroll_offset: "",
    },
  ),
  plugin(
    "glint_logging_plugin",
    "Glint Logging",
    "error_monitoring",
    TV,
    {
      fileLogLevel: "error",
      maxLogFileSizeInMb: 1,
      reportEmail: null,
      crashReporting: 1,
      scriptDebugLogging: 0,
    },
    AT_START,
  ),
  plugin("kiteframe-user-account-ui-component", "User Account", "ui_component", TV, {
    localizations: accountTexts,
  }),
  plugin(
    "orvo_login_plugin_oauth_tv_2_0",
    "TV Oauth 2.0 Login",
    "login",
    TV,
    {
      clientId: "",
      deviceEndPoint: "",
      tokenEndPoint: "",
      refreshEndPoint: "",
      logoutEndPoint: "",
      // A viewer who holds a phone has no second device to scan the code with.
      qrCodeEnabled: device === "tv",
      requestType: "default",
      localizations: signInTexts,
    },
    BEFORE_SCREENS,
  ),
  plugin("default_theme", "Kiteframe Base Theme", "general", device === "tv" ? TV : ["mobile"], {
    app_background_color: NIGHT,
    loading_spinner_color: SUN,
    loading_spinner_size: "large",
    ...theme,
  }),
  ...plugins,
];
