import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField, ManifestItem } from "@sunvale/config/manifest/fieldTypes";
import { field, isForTV, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { toSentence } from "@sunvale/config/manifest/naming";
import { signInTexts } from "@sunvale/config/service/accountTexts";
import { manifestAmong, TELEVISIONS } from "../shared/platformManifest";
import { PLUGIN_ID } from "./identity";

export const VERSION = "1.1.3";

const text = (key: string, label: string) => field(key, "text_input", label, "");

const select = (key: string, label: string, initial: string, options: Record<string, string>) =>
  field(key, "select", label, initial, {
    options: Object.entries(options).map(([value, name]) => ({ text: name, value })),
  });

const COMPLETIONS = {
  default: "Use default flow",
  go_home: "Go back to home screen",
  go_back: "Go back on previous screen",
  go_to_screen: "Move to a specific screen",
};

/** The fields that say which screen follows a sign-in or a sign-out. */
const completion = (name: "login" | "logout") => [
  select(`${name}_completion_action`, `Navigate after ${name}`, "default", COMPLETIONS),
  field(
    `navigate_to_${name}_screen`,
    "screen_selector",
    "Navigate to screen",
    undefined,
    when(`general/${name}_completion_action`, "go_to_screen"),
  ),
];

const GENERAL = [
  fieldsGroup("API URLs", "", [
    text("api_url_login", "Login URL"),
    text("api_url_register", "Register URL"),
    text("api_url_reset_password", "Reset Password API URL"),
    text("api_url_refresh", "Refresh URL"),
  ]),
  fieldsGroup("Login Links", "", [
    text("intro_external_url", "Intro External URL"),
    text("terms_external_url", "Terms of use URL"),
    text("forgot_password_external_link", "Forgot Password External URL"),
  ]),
  fieldsGroup("Enable/disable login options", "", [
    toggle("enable_allow_registration", "Enable registration", true),
    field("enable_allow_forgot_password", "switch", undefined, true, {
      tooltip_text: "Enable forgot password",
    }),
  ]),
  fieldsGroup("Optional registration fields", "", [
    toggle("enable_first_name", "Enable first name field", true),
    toggle("enable_last_name", "Enable last name field", true),
    toggle("enable_tou", "Enable term of use checkbox", true),
    toggle("enable_marketing", "Enable marketing checkbox", true),
  ]),
  fieldsGroup("Optional custom base URL", "", [text("base_login_url_override", "Base URL")]),
  ...completion("login"),
  ...completion("logout"),
  toggle("disable_orvo_studio_headers", "Disable Orvo Studio Headers", false),
  {
    ...select(
      "redirect_screen_after_device_code",
      "Redirect To Screen After Device Code Form",
      "intro",
      { intro: "Intro Screen", login: "Login Screen", register: "Registration Screen" },
    ),
    tooltip_text: "What the second device shows once the viewer has typed the code",
  },
];

const address = (key: string, label: string) => field(key, "data_source_selector", label);

const DATA = [
  field("auth_provider", "tag_select", "Authentication Provider", "oauth2", {
    options: [
      { text: "OAuth2", value: "oauth2" },
      { text: "Adobe Primetime", value: "adobe_primetime" },
    ],
  }),
  text("clientId", "Client Id"),
  address("deviceEndPoint", "Device Endpoint"),
  address("tokenEndPoint", "Auth Token Endpoint"),
  address("refreshEndPoint", "Refresh Endpoint"),
  address("logoutEndPoint", "Logout Endpoint"),
  address("deleteAccountEndPoint", "Delete Account Endpoint"),
  text("scopes", "Scopes"),
];

const old = (key: string, label: string) =>
  field(key, "text_input", label, undefined, { default: "" });

const CONFIGURATION: ManifestItem[] = [
  {
    type: "link",
    label:
      "These fields are deprecated, and now moved to the screen configuration inside the studio. All endpoints must be configured in the Endpoints section: https://docs.sunvale.example/endpoints",
  },
  old("clientId", "Client Id"),
  old("deviceEndPoint", "Device Endpoint"),
  old("tokenEndPoint", "Token Endpoint"),
  old("refreshEndPoint", "Refresh Endpoint"),
  old("logoutEndPoint", "Logout Endpoint"),
  toggle("qrCodeEnabled", "Enable generated QR code for login", true),
  select("requestType", "Requst type", "default", {
    default: "Default",
    device: "Device flow for browserless and input constrained devices",
  }),
];

const color = (key: string, label: string, value: string) =>
  field(key, "color_picker", label, value);
const upload = (key: string, label: string, size?: string) =>
  field(key, "uploader", label, undefined, size ? { label_tooltip: size } : undefined);

const WHITE = "#ffffffff";
const GROUND = "#ff161B29";

const font = (prefix: string, size: number): ManifestField[] => [
  field(`${prefix}_font_ios`, "ios_font_selector", "iOS font family", "Helvetica-Bold"),
  field(`${prefix}_font_android`, "android_font_selector", "Android font family", "Roboto-Bold"),
  number(`${prefix}_font_size`, "Font size", size),
  color(`${prefix}_font_color`, "Color", WHITE),
];

const margins = [
  number("margin_top", "Margin top", 5),
  number("margin_bottom", "Margin bottom", 5),
];

const section = (key: string, label: string, android?: string, size?: number) => ({
  key,
  label,
  fields: [
    ...(size
      ? [
          field("font_ios", "ios_font_selector", "iOS font family", "Helvetica-Bold"),
          field("font_android", "android_font_selector", "Android font family", android),
          number("font_size", "Font size", size),
          color("color", "Color", WHITE),
        ]
      : []),
    ...margins,
  ],
});

const OTHER_COLORS = {
  background_color_web_view: "rgba(202,82,82,1)",
  mobile_title_font_color: "rgba(255,255,255,1)",
  primary_color: "rgba(68,68,68,1)",
  default_text_color: "rgba(153,153,153,1)",
  error_color: "rgba(254,20,72,1)",
  button_text_color: "rgba(255,255,255,1)",
  input_text_color: "rgba(0,0,0,1)",
};

/** The screens' styles. Only televisions can configure them; phones use the defaults. */
export const STYLES: ManifestItem[] = [
  fieldsGroup(
    "Screen Styles",
    "These styles apply only to TV, and will overide the values set in the theme for this specific screen",
    ["margin_top", "margin_bottom", "padding_top", "padding_bottom"].map((side) =>
      field(`screen_${side}`, "number_input", undefined, null),
    ),
  ),
  fieldsGroup("Environment", "", [
    color("background_color", "Background color", GROUND),
    color("background_color_prehook", "Background color prehook", GROUND),
    upload("client_logo", "Logo", "350x350"),
    upload("login_client_logo", "Sign in client logo", "300x110"),
    upload("background_image", "Background Image", "1920x1080"),
    upload("logout_icon", "Logout screen icon", "500x500"),
    color("activity_indicator_color", "Activity indicator color", WHITE),
    color("line_separator_color", "Sign in screen verticall separator", GROUND),
    field("line_separator_width", "number_input", "Sign in screen verticall separator width", "2"),
    toggle("show_maybe_later_button", "Enable Action Button In Sign In Screen", "true"),
  ]),
  fieldsGroup("Header text", "", font("title", 50)),
  fieldsGroup("Text", "", font("text", 32)),
  fieldsGroup("Text URL", "", font("text_url", 34)),
  fieldsGroup("Text Code", "", font("text_code", 96)),
  fieldsGroup("Action button", "", [
    ...font("action_button", 32),
    color("action_button_font_color_focused", "Color Focused", "#ff8F9198"),
    color("action_button_background_color", "Background color", GROUND),
    color("action_button_background_color_focused", "Background color focused", "#ffCFD1D4"),
    toggle("action_button_round", "Enable round buttons", "true"),
    number("action_button_border_radius", "Border Radius", 50),
    number("action_button_width", "Button width", 600),
    number("action_button_height", "Button height", 80),
    color("action_button_border_color", "Border Color", WHITE),
    color("action_button_border_color_focused", "Border Color Focused", "#ffCFD1D4"),
    number("action_button_border_size", "Border size", 5),
    toggle("action_button_shadow", "Enable shadow", "false"),
  ]),
  field("logout", "text_style", undefined, undefined, {
    sections: [
      section("logout_title", "Logout confirmation title", "Roboto-Bold", 32),
      section("logout_sub_title", "Logout confirmation sub title", "Roboto-Regular", 26),
      section("logout_btn", "Logout confirmation button"),
    ],
  }),
  ...Object.entries(OTHER_COLORS).map(([key, value]) =>
    field(key, "color_picker_rgba", undefined, value),
  ),
  field("mobile_title_font_ios", "ios_font_selector", undefined, "Helvetica-Bold"),
  field("mobile_title_font_android", "android_font_selector", undefined, "Roboto-Bold"),
  field("mobile_title_font_size", "number_input", undefined, 24),
  fieldsGroup("Close button", "", [
    field("close_button_hidden", "switch", undefined, false),
    field("close_button_image", "uploader"),
  ]),
  fieldsGroup("Back button", "", [
    field("back_button_hidden", "switch", undefined, true),
    field("back_button_image", "uploader"),
  ]),
  fieldsGroup("Intro asset", "", [
    field("intro_asset", "uploader", "App logo", ""),
    field("show_logo", "switch", undefined, false, when("styles/intro_asset", "image")),
  ]),
];

/** The names that the layout tool shows for the screens' texts, and what stands there if the layout sets none. */
const SCREEN_TEXTS = new Map([
  ["general_error_title", ["General error title", "Error"]],
  [
    "general_error_message",
    ["General error message", "Something went wrong. Please try again later"],
  ],
  ["sing_in_title", ["Sign in screen title", "Connect Your Account"]],
  ["sign_in_go_to_title", ["Go to title", "Go to:"]],
  ["sign_in_activation_code_title", ["Activation code label", "Enter the activation code below:"]],
  ["sign_in_qr_text", ["QR Support Text", "Or scan the QR Code"]],
  ["sign_in_support_title", ["Sign in support title", "If you need support, please visit"]],
  ["sign_in_support_link", ["support link", "help.sunvale.example"]],
  ["sing_in_later", ["Sign in later button text", "Maybe Later"]],
  ["sign_out_title", ["Sign Out title", "Logout"]],
  ["sign_out_description", ["Sign Out description", "Are you sure you want to sign out?"]],
  ["cancel_sign_out", ["Cancel Sign Out button text", "Cancel"]],
  ["sign_out", ["Sign Out button text", "Sign Out"]],
]);

export const TEXTS = Object.entries(signInTexts.en ?? {}).map(([key, text]) => {
  const [label = toSentence(key), initial = text] = SCREEN_TEXTS.get(key) ?? [];
  return field(key, "text_input", label, initial);
});

const PACKAGE = "@kestova/orvo-login-plugin-oauth-tv-2-0";

/** The plugin's settings for native builds; the toolkit calls the methods of its modules by name. */
const ANDROID = {
  class_name: "com.kestova.kiteframe.plugins.KiteframePluginAdapter",
  native_packages: ["com.rnappauth.RNAppAuthPackage"],
  proguard_rules: [
    "-keep public class * extends com.facebook.react.bridge.ReactContextBaseJavaModule {*;}",
    "-keepclassmembers class * { @com.facebook.react.bridge.ReactMethod <methods>; }",
  ].join("\n"),
};

/** Settings that web pages do not need. */
const WEB = {
  excluded_packages: [
    "react-native-dropdownalert",
    "react-native-keyboard-aware-scroll-view",
    PACKAGE,
    "@kestova/orvo-plugin-utils",
  ],
};

const PLATFORMS: Partial<Record<string, { sdk: string; api?: object }>> = {
  ios: { sdk: "20.2.0-Dev" },
  android: { sdk: "20.0.0", api: ANDROID },
  ios_for_kiteframe: { sdk: "0.1.0-alpha1" },
  tvos_for_kiteframe: { sdk: "0.1.0-alpha1" },
  android_for_kiteframe: { sdk: "3.0.0-dev", api: ANDROID },
  android_tv_for_kiteframe: { sdk: "3.0.0-dev", api: ANDROID },
  amazon_fire_tv_for_kiteframe: { sdk: "3.0.0-dev", api: ANDROID },
  samsung_tv: { sdk: "1.2.2", api: WEB },
  lg_tv: { sdk: "1.0.0", api: WEB },
};

/** The fields of the plugin's configuration on one kind of device. */
export function buildLoginManifest({ version, platform }: { version: string; platform?: string }) {
  const known = PLATFORMS[platform ?? ""];
  const isTV = known !== undefined && isForTV(platform);
  return {
    dependency_repository_url: [],
    dependency_name: PACKAGE,
    author_name: "Orvo",
    author_email: "apps@sunvale.example",
    name: "TV Oauth 2.0 Login",
    description: "TV Oauth 2.0 Login",
    type: "login",
    screen: true,
    ui_builder_support: true,
    preload: true,
    script_plugin: true,
    identifier: PLUGIN_ID,
    whitelisted_account_ids: [],
    deprecated_since_orvo_sdk: "",
    unsupported_since_orvo_sdk: "",
    ui_frameworks: ["kiteframe"],
    platform,
    dependency_version: version,
    manifest_version: version,
    api: known?.api ?? {},
    project_dependencies: [],
    extra_dependencies: [],
    min_orvo_sdk: known?.sdk,
    general: { fields: GENERAL },
    rules: {
      fields: [toggle("logout_confirmation", "Enable Logout confirmation screen", false)],
    },
    hooks: {
      fields: [
        fieldsGroup("Before Load", "", [
          field("preload_plugins", "preload_plugins_selector", "Select Plugins"),
        ]),
      ],
    },
    data: { fields: DATA },
    custom_configuration_fields: CONFIGURATION,
    styles: { fields: isTV ? STYLES : [] },
    localizations: { fields: TEXTS },
    targets: isTV ? ["tv"] : ["mobile"],
  };
}

/** Phones have no manifest of their own, and LG's televisions read that of Samsung's. */
export const getManifest = manifestAmong(
  { ...TELEVISIONS, lg_tv: TELEVISIONS.samsung_tv },
  (platform) => buildLoginManifest({ version: VERSION, platform }),
);
