import { fieldsGroup, ORVOIFEST_FIELDS, remapConditionalFieldsForPluginGallery } from "../fields";
import { color, field, number, toggle } from "../makeFields";
import type { ManifestField, ManifestFieldGroup } from "../populate";
import { captionsGroups, disableCaptions, tvGroups } from "./tvPlayer";

const MOBILE_KEYS = ["ios", "ios_for_kiteframe", "android", "android_for_kiteframe"];
const TV_KEYS = [
  "tvos_for_kiteframe",
  "amazon_fire_tv_for_kiteframe",
  "android_tv_for_kiteframe",
  "lg_tv",
  "samsung_tv",
  "web",
];

const WHITE = "rgba(255, 255, 255, 1)";

const isTrue = (key: string) => ({ key: `styles/${key}`, condition_value: true });
const MODAL = { conditional_fields: [isTrue("use_video_modal")] };
const IN_MODAL = { rules: "conditional", ...MODAL };
const WITH_LIVE_BADGE = {
  rules: "conditional",
  conditional_fields: [isTrue("live_badge_enabled")],
};

const TRANSFORMS = {
  default: "Default",
  uppercase: "Uppercase",
  lowercase: "Lowercase",
  capitalize: "Capitalize",
};
const toOptions = (options: Record<string, string>) =>
  Object.entries(options).map(([value, text]) => ({ text, value }));
const transform = (key: string, label: string, details?: object) =>
  field(key, "select", label, "default", { options: toOptions(TRANSFORMS), ...details });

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

interface TextFamily {
  prefix: string;
  section: string;
  name: string;
  fonts: [android: string, ios: string];
  color: string;
  colorLabel?: string;
  size: number;
  lineHeight: number;
  iosLetterSpacing: number;
  /** Comes right after the color. */
  afterColor?: ManifestField[];
}

/** The fields of one of the player's texts, on both kinds of phones. */
function textFamily({
  prefix,
  name,
  fonts,
  afterColor = [],
  ...text
}: TextFamily): ManifestField[] {
  const key = (part: string) => `${prefix}_${part}`;
  const capitalised = name.charAt(0).toUpperCase() + name.slice(1);
  return [
    field(
      key("font_android"),
      ORVOIFEST_FIELDS.font_selector.android,
      `Android ${name} font`,
      fonts[0],
    ),
    field(key("font_ios"), ORVOIFEST_FIELDS.font_selector.ios, `iOS ${name} font`, fonts[1]),
    color(key("color"), text.colorLabel ?? `${capitalised} color`, text.color),
    ...afterColor,
    number(key("fontsize_android"), `Android ${name} font size`, text.size),
    number(key("fontsize_ios"), `iOS ${name} font size`, text.size),
    number(key("lineheight_android"), `Android ${name} line height`, text.lineHeight),
    number(key("lineheight_ios"), `iOS ${name} line height`, text.lineHeight),
    number(key("letterspacing_android"), `Android ${name} letter spacing`, 0),
    number(key("letterspacing_ios"), `iOS ${name} letter spacing`, text.iosLetterSpacing),
  ].map((each) => ({ ...each, section: text.section }));
}

const inSection = (section: string, ...fields: ManifestField[]) =>
  fields.map((each) => ({ ...each, section }));

/** The docked player's texts exist only in the modal, and behind a switch of their own. */
const docked = (prefix: string, fields: ManifestField[]) =>
  fields.map((each) => ({
    ...each,
    rules: "all_conditions",
    conditional_fields: [
      isTrue("use_video_modal"),
      ...(each.key === prefix ? [] : [isTrue(prefix)]),
    ],
  }));

const CONTENT_TOOLTIP =
  "this section enables you to configure the styles of the content meta data displayed on top of the player";

const title = () => {
  const dockedTitle = "docked_player_title";
  return fieldsGroup("Player Content Title", CONTENT_TOOLTIP, [
    ...inSection("title", toggle("title", "Title", true)),
    ...textFamily({
      prefix: "title",
      section: "title",
      name: "title",
      fonts: ["Roboto-Bold", "SFProText-Semibold"],
      color: WHITE,
      size: 16,
      lineHeight: 20,
      iosLetterSpacing: -0.4,
    }),
    ...inSection(
      "title",
      number("title_margin_bottom", "Title margin bottom", 2),
      transform("title_text_transform", "Title text transform"),
    ),
    ...docked(dockedTitle, [
      ...inSection("Docked Player Title", toggle(dockedTitle, "Docked player title", true)),
      ...textFamily({
        prefix: dockedTitle,
        section: "Docked Player Title",
        name: "Docked player content title",
        fonts: ["Roboto-Bold", "SFProText-Semibold"],
        color: WHITE,
        size: 15,
        lineHeight: 18,
        iosLetterSpacing: -0.2,
      }),
      ...inSection(
        "Docked Player Title",
        number(`${dockedTitle}_margin_bottom`, "Docked player title margin bottom", 0),
        number(`${dockedTitle}_number_of_lines`, "Docked player title number of lines", 1, {
          label_tooltip: "At most 2, when the subtitle is off",
        }),
        transform(`${dockedTitle}_text_transform`, "Docked player title text transform"),
      ),
    ]),
  ]);
};

const subtitle = () => {
  const dockedSubtitle = "docked_player_subtitle";
  return fieldsGroup("Player Content Subtitle", CONTENT_TOOLTIP, [
    ...inSection("subtitle", toggle("subtitle", "Subtitle", true)),
    ...textFamily({
      prefix: "subtitle",
      section: "subtitle",
      name: "subtitle",
      fonts: ["Roboto-Regular", "SFProText-Regular"],
      color: WHITE,
      size: 13,
      lineHeight: 18,
      iosLetterSpacing: -0.2,
    }),
    ...inSection("subtitle", transform("subtitle_text_transform", "Subtitle text transform")),
    ...docked(dockedSubtitle, [
      ...inSection(
        "Docked Player Subtitle",
        toggle(dockedSubtitle, "Docked player subtitle", true),
      ),
      ...textFamily({
        prefix: dockedSubtitle,
        section: "Docked Player Subtitle",
        name: "Docked player content subtitle",
        fonts: ["Roboto-Regular", "SFProText-Regular"],
        color: "rgba(255, 255, 255, 0.8)",
        size: 13,
        lineHeight: 16,
        iosLetterSpacing: -0.2,
      }),
      ...inSection(
        "Docked Player Subtitle",
        transform(`${dockedSubtitle}_text_transform`, "Docked player subtitle text transform"),
      ),
    ]),
  ]);
};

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

const extraInfo = () =>
  fieldsGroup(
    "Player extra info text",
    CONTENT_TOOLTIP,
    textFamily({
      prefix: "extra_info_text",
      section: "extra_info_text",
      name: "extra info text",
      fonts: ["Roboto-Regular", "SFProText-Regular"],
      color: WHITE,
      size: 13,
      lineHeight: 15,
      iosLetterSpacing: -0.2,
    }),
  );

const audioPlayer = () =>
  fieldsGroup("Audio Player", "This section allows you to configure the audio player layout", [
    field(
      "audio_player_background_color",
      "colorpicker",
      "Audio player background color",
      "#00000066",
    ),
    field("audio_player_title_color", "colorpicker", "Audio player title color", "#efefefcc"),
    field("audio_player_summary_color", "colorpicker", "Audio player summary color", "#efefefcc"),
    field("audio_player_background_image", "uploader", undefined, undefined, {
      default: "https://media.sunvale.example/player/audio-background.png",
    }),
    field(
      "audio_player_artwork_aspect_ratio",
      "dropdown",
      "Audio Player Artwork Aspect Ratio",
      "16:9",
      { options: ["1:1", "4:3", "16:9", ""], multiple: false },
    ),
  ]);

function generalFields(platform: string): ManifestField[] {
  const rtl = toggle("audio_player_rtl", "Audio player layout right to left", true);
  if (!MOBILE_KEYS.includes(platform)) return [rtl];
  return [
    rtl,
    number("seek_duration", "Seek duration", 10, {
      tooltip: "How many seconds the fast forward and rewind buttons skip",
    }),
    toggle("nowPlayingEnabled", "Now Playing enabled (Experimental)", false, {
      tooltip:
        "Playback goes on in the background; on iOS it needs the player's background mode plugin",
    }),
    field("player_action_buttons", "text_input", "Player action buttons", null, {
      tooltip: "The identifiers of at most 2 action plugins, separated by commas",
    }),
    ...(platform.includes("ios")
      ? [
          toggle("pictureInPictureEnabled", "Picture and picture enabled", false, {
            tooltip: "The video floats above other apps while this one is in the background",
          }),
        ]
      : []),
    ...(platform.includes("android")
      ? [
          field("user_agent", "text_input", "User agent", "", {
            tooltip: "Replaces the default one",
          }),
        ]
      : []),
  ];
}

const LOCK_MESSAGES = () => [
  field("message_locked", "text_input", "Locked message", "Screen Locked"),
  field("message_unlock", "text_input", "Unlock message", "Tap again to unlock screen"),
];

const mobileGroups = () => [
  playerStyles(),
  assets(),
  title(),
  subtitle(),
  scrubBar(),
  lock(),
  extraInfo(),
];

const CAPTIONS_ON = ["lg", "samsung", "android_tv", "amazon"];

/** The configuration of a player on one platform. */
export function player({ platform }: { platform: string }) {
  const isMobile = MOBILE_KEYS.includes(platform);
  const styles: (ManifestField | ManifestFieldGroup)[] = [
    ...(isMobile ? mobileGroups() : []),
    ...(platform.includes("samsung") ? [disableCaptions()] : []),
    ...(CAPTIONS_ON.some((name) => platform.includes(name)) ? captionsGroups() : []),
    ...(TV_KEYS.includes(platform) ? tvGroups() : []),
    audioPlayer(),
  ];
  const general = generalFields(platform);
  return {
    styles: { fields: styles },
    general: { fields: general },
    localizations: { fields: isMobile ? LOCK_MESSAGES() : [] },
    custom_configuration_fields: remapConditionalFieldsForPluginGallery(...styles, ...general),
  };
}
