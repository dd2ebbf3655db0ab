import { DEVICE_NAMES } from "@sunvale/host/devices";
import type { LayoutFileScreen } from "../formats";
import { type AccountSize, accountStyles } from "./accountStyles";
import { signInTexts } from "./accountTexts";
import { NIGHT, SOFT_WHITE, SUN, WHITE } from "./colors";
import { type FeedAddress, SIGNER_PATH } from "./feeds";
import icons from "./icons.json";
import { account, type screenMaker, source, type Values } from "./records";
import { type ScreenName, screenId } from "./sections";
import type { Language } from "./texts";

interface Service {
  origin: string;
  feed: FeedAddress;
  /** Makes the screens of the device's own layout. */
  screen: ReturnType<typeof screenMaker>;
}

/** For feeds that change while the viewer is on another screen. */
export const ASKED_ANEW = { clear_cache_on_reload: true };

/**
 * The hooks that run before a film. The entry is fetched first, because a link's entry may not say that a sign-in is
 * needed.
 */
export const FILM_HOOKS: LayoutFileScreen["hooks"] = {
  preload_plugins: [
    { screen_id: screenId("preload") },
    { screen_id: screenId("sign-in") },
    { screen_id: screenId("stream") },
  ],
  postload_plugins: [],
};

/** The hooks that fetch a film's current entry and sign its stream for the viewer. */
export const preloads = ({ origin, feed, screen }: Service): LayoutFileScreen[] => {
  const preload = (name: ScreenName, title: string, data: Values) =>
    screen(name, title, [], {
      type: "kf_video_preload",
      general: { skip_hook_if_extension: "" },
      data,
      // A failure must be readable over any screen.
      styles: { background_color: NIGHT },
      navigations: [],
    });
  return [
    // This feed must also be available to viewers who have not signed in yet.
    preload("preload", "Before a film", {
      enable_fetch_entry: true,
      enable_entry_source: true,
      entry_source: source(feed("entries/{{id}}")),
    }),
    preload("stream", "The stream of a film", {
      enable_signer_api: true,
      signer_source: source(`${origin}${SIGNER_PATH}{{id}}`),
    }),
  ];
};

const FONTS = Object.fromEntries(
  ["title", "text", "text_url", "text_code", "action_button"].flatMap((name) =>
    DEVICE_NAMES.map((device) => [
      `${name}_font_${device}`,
      name === "text" ? "Ubuntu-Medium" : "Ubuntu-Bold",
    ]),
  ),
);

const SIGN_IN_STYLES = {
  background_color: NIGHT,
  background_color_prehook: NIGHT,
  login_client_logo: icons.logo,
  activity_indicator_color: SUN,
  line_separator_color: "rgba(255, 255, 255, 0.2)",
  text_font_color: SOFT_WHITE,
  text_url_font_color: WHITE,
  text_code_font_color: SUN,
  action_button_font_color: WHITE,
  action_button_font_color_focused: NIGHT,
  action_button_background_color: "rgba(255, 255, 255, 0.14)",
  action_button_background_color_focused: SUN,
  action_button_border_size: 0,
  ...FONTS,
};

/** The styles of the question before a viewer is signed out. */
export const signOutStyles = (title: number, text: number, top = 0): Values => {
  const line = (font: string, font_size: number) => ({
    font_android: font,
    font_ios: font,
    font_size,
    margin_bottom: text,
  });
  return {
    logout: {
      logout_title: { ...line("Ubuntu-Bold", title), margin_top: top },
      logout_sub_title: line("Ubuntu-Medium", text),
    },
  };
};

export const signIn = (
  { origin, screen }: Service,
  sizes: Values,
  members: Partial<LayoutFileScreen>,
): LayoutFileScreen => {
  const server = (name: string) => source(`${origin}/api/app/${name}`);
  return screen("sign-in", "Sign in", [], {
    type: "orvo_login_plugin_oauth_tv_2_0",
    data: {
      auth_provider: "oauth2",
      clientId: "sunvale-tv",
      scopes: "email",
      deviceEndPoint: server("device"),
      tokenEndPoint: server("token"),
      refreshEndPoint: server("refresh"),
      logoutEndPoint: server("logout"),
      deleteAccountEndPoint: server("delete-account"),
    },
    // Any link can open this screen, and must not sign the viewer out without a question.
    rules: { logout_confirmation: true },
    localizations: signInTexts,
    styles: { ...SIGN_IN_STYLES, ...sizes },
    ...members,
  });
};

/** The sign-in plugin stores what its tokens say under its own identifier. */
export const userAccount = ({ origin, screen }: Service, size: AccountSize): LayoutFileScreen =>
  screen("account", "Account", [
    account("account/user", {
      ...accountStyles(origin, size),
      button_1_login_type: "other",
      button_1_custom_screen_id: screenId("sign-in"),
      button_1_custom_namespace: "orvo_login_plugin_oauth_tv_2_0",
      button_1_custom_token_key: "access_token",
      button_1_custom_user_id_key: "email",
    }),
  ]);

/** The text of a search screen before anything is typed. */
export const SEARCH_TEXTS = {
  en: { placeholder_message: "Search films and series" },
  es: { placeholder_message: "Busca películas y series" },
  he: { placeholder_message: "חיפוש סרטים וסדרות" },
} satisfies Record<Language, object>;

/** The text of an empty list. */
export const FAVOURITES_TEXTS = {
  en: { favorites_empty_text: "Here you will find what you have given a heart" },
  es: { favorites_empty_text: "Aquí encontrarás todo lo que marques con un corazón" },
  he: { favorites_empty_text: "כאן יופיע כל מה שסימנת בלב" },
} satisfies Record<Language, object>;
