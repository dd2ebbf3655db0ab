import { fieldsGroup } from "../fields";
import { color, field, number, toggle } from "../makeFields";
import { IN_MODAL, isTrue, MODAL, toOptions, WHITE } from "./playerFields";
import { extraInfo, inSection, subtitle, textFamily, title } from "./playerTexts";

const WITH_LIVE_BADGE = {
  rules: "conditional",
  conditional_fields: [isTrue("live_badge_enabled")],
};

const upload = (key: string, label: string, details?: object) =>
  field(key, "uploader", label, undefined, details);

const playerStyles = () =>
  fieldsGroup(
    "Player Styles",
    "This section allows you to configure the main styles of the player",
    [
      color("overlay_color", "Player overlay color", "rgba(0, 0, 0, 0)", {
        label_tooltip: "The alpha channel is ignored, and a gradient is made from the chosen color",
      }),
      toggle("use_video_modal", "Use video modal", false, {
        label_tooltip: "Videos play in a modal that can be minimised while the app is used",
      }),
      toggle("disable_fullscreen", "Disable Fullscreen Mode", false, {
        tooltip: "The player offers no fullscreen mode",
        ...IN_MODAL,
      }),
      toggle("inline_player_close_button_enabled", "Inline Player Close Button", false, {
        tooltip: "Shows a close button on the inline player",
        ...IN_MODAL,
      }),
      toggle("fullscreen_player_close_button_enabled", "Fullscreen Player Close Button", false, {
        tooltip: "Shows a close button on the fullscreen player",
        ...IN_MODAL,
      }),
      toggle("live_badge_enabled", "Display live badge", true, {
        tooltip: "Shows a badge while a live stream plays",
      }),
      number("minimised_height", "Minimised height (Mobile)", 60, {
        tooltip: "The height of the docked player on phones",
        ...IN_MODAL,
      }),
      number("minimised_height_tablet", "Minimised height (Tablet)", 64, {
        tooltip: "The height of the docked player on tablets",
        ...IN_MODAL,
      }),
      field("status_bar_content_style", "select", "VideoModal StatusBar content style", null, {
        options: toOptions({ "dark-content": "Dark", "light-content": "Light" }),
        tooltip: "The color of the status bar's content over the modal",
        ...IN_MODAL,
      }),
      color("modal_background_color", "Modal Background Color", "rgba(255, 255, 255, 0)", {
        tooltip: "The background of the inline player's screen",
        ...IN_MODAL,
      }),
      color("buffering_color", "Buffering spinner color", WHITE),
      color(
        "docked_player_background_color",
        "Docked player background color",
        "rgba(15,15,15,1)",
        IN_MODAL,
      ),
      color(
        "tablet_landscape_player_container_background_color",
        "Tablet landscape Player container background color",
        "rgba(0,0,0,1)",
        MODAL,
      ),
      field(
        "tablet_landscape_sidebar_width",
        "text_input",
        "Tablet landscape sidebar width",
        "35%",
        {
          label_tooltip: "A fixed width, or a percentage of the screen",
          ...MODAL,
        },
      ),
    ],
  );

const assets = () =>
  fieldsGroup("Assets", "This section enables you to configure the assets used in the player", [
    upload("play", "Play badge"),
    upload("pause", "Pause badge"),
    upload("forward", "Forward badge"),
    upload("rewind", "Rewind badge"),
    upload("stop", "Stop badge"),
    upload("subtitle_off", "Subtitle off badge"),
    upload("subtitle_on", "Subtitle on badge"),
    upload("close", "Close badge"),
    upload("lock", "Lock player badge"),
    upload("minimize", "Minimize badge", IN_MODAL),
    upload("maximize", "Maximize badge", IN_MODAL),
    upload("down", "Down badge", IN_MODAL),
    upload("play_mini", "Docked play badge", IN_MODAL),
    upload("pause_mini", "Docked pause badge", IN_MODAL),
    upload("close_mini", "Docked close badge", IN_MODAL),
    upload("stop_mini", "Docked stop badge", IN_MODAL),
    upload("live", "Live badge", WITH_LIVE_BADGE),
    number("live_width", "Live badge width", 38, { tooltip: "Max value 230", ...WITH_LIVE_BADGE }),
    number("live_height", "Live badge height", 20, { tooltip: "Max value 40", ...WITH_LIVE_BADGE }),
  ]);

const PLAYED = "rgba(4, 207, 153, 1)";
const BAR = "rgba(255, 255, 255, 0.35)";

const scrubBar = () =>
  fieldsGroup("Scrub bar", "this section allows you to configure the player's scrub bar", [
    ...textFamily({
      prefix: "scrub",
      section: "scrub",
      name: "scrub",
      fonts: ["Roboto-Medium", "SFProText-Medium"],
      color: WHITE,
      colorLabel: "Scrub font color",
      size: 13,
      lineHeight: 16,
      iosLetterSpacing: 0,
      afterColor: [
        color(
          "scrub_color_duration_inline",
          "Scrub duration color in the inline player",
          "rgba(255, 255, 255, 0.65)",
          MODAL,
        ),
      ],
    }),
    ...inSection(
      "scrub",
      color("scrub_total", "Scrub bar color", BAR),
      color("docked_scrub_total", "Docked scrub bar color", BAR, IN_MODAL),
      color("scrub_progress", "Scrub bar progress color", PLAYED),
      color("docked_scrub_progress", "Docked scrub bar progress color", PLAYED, IN_MODAL),
      color("scrub_handle", "Scrub bar handle color", WHITE),
    ),
  ]);

const lock = () =>
  fieldsGroup("Player/Screen Lock", "this section allows you to configure the player/screen lock", [
    toggle("lock_enabled", "Enable player lock", true),
    toggle("lock_controls_when_player_opens", "Lock controls when player opens", false),
    upload("locked", "Locked badge"),
    upload("unlock", "Unlock badge"),
    color("lock_border_color", "Locked border color", WHITE),
    number("lock_border_width", "Locked border width", 2),
    color("lock_background", "Unlock background color", WHITE),
    color("lock_message_color", "Lock message color", WHITE),
    field("lock_font_ios", "ios_font_selector", "iOS lock message font", "SFProText-Semibold"),
    field(
      "lock_font_android",
      "android_font_selector",
      "Android lock message font",
      "Roboto Medium",
    ),
    number("lock_font_size", "Lock message font size", 13),
    number("lock_letterspacing_ios", "iOS lock message letter spacing", -0.2),
    number("lock_letterspacing_android", "Android lock message letter spacing", 0),
    field("lock_message_text_transform", "select", "Lock message text transform", "none", {
      options: toOptions({
        none: "Default",
        uppercase: "Uppercase",
        lowercase: "Lowercase",
        capitalize: "Capitalize",
      }),
    }),
  ]);

export const mobileGroups = () => [
  playerStyles(),
  assets(),
  title(),
  subtitle(),
  scrubBar(),
  lock(),
  extraInfo(),
];
