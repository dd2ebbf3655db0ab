/*
 * Builds the style groups of the mobile player, which playerSections adds to the styles of a
 * platform that is not a TV. Conditions tie the groups together: many fields name the switches
 * use_video_modal and live_badge_enabled, which playerStyles defines, so renaming either key
 * breaks conditions in other groups, and for the modal also in playerTexts.ts. The repeated font
 * and size fields come from textFamily where its key pattern fits.
 */
import { fieldsGroup } from "../fields";
import { color, field, number, toggle } from "../makeFields";
import { help, IN_MODAL, isTrue, MODAL, toOptions, transform, WHITE } from "./playerFields";
import { extraInfo, inSection, subtitle, textFamily, title } from "./playerTexts";

/**
 * The path becomes styles/live_badge_enabled. The live badge, its width and its height take this
 * same object, so they depend on one switch.
 */
const WITH_LIVE_BADGE = {
  rules: "conditional",
  conditional_fields: [isTrue("live_badge_enabled")],
};

/** A field that exists only for the video modal, with its help text. */
const inModal = (tooltip: string) => ({ tooltip, ...IN_MODAL });

/**
 * Modal fields use two forms of one condition: IN_MODAL, also inside inModal, adds rules
 * "conditional", while the tablet landscape fields take MODAL, which has no rules. Help text
 * differs too: help fills label_tooltip, inModal fills tooltip. The switch use_video_modal must
 * itself stay without the condition, or it would depend on its own value.
 */
const playerStyles = () =>
  fieldsGroup(
    "Player Styles",
    "This section allows you to configure the main styles of the player",
    [
      color(
        "overlay_color",
        "Player overlay color",
        "rgba(0, 0, 0, 0)",
        help(
          "Select the background overlay color for the player. The alpha channel is ignored, and a gradient is created from the provided RGB colors",
        ),
      ),
      field("player_preview_image_key", "text_input", "Background image key", ""),
      toggle(
        "use_video_modal",
        "Use video modal",
        false,
        help("Videos play in a modal that can be minimised while the app is used"),
      ),
      toggle(
        "disable_fullscreen",
        "Disable Fullscreen Mode",
        false,
        inModal("Removes the ability to play the media content in fullscreen"),
      ),
      toggle(
        "inline_player_close_button_enabled",
        "Inline Player Close Button",
        false,
        inModal("Shows a close button on the inline player"),
      ),
      toggle(
        "fullscreen_player_close_button_enabled",
        "Fullscreen Player Close Button",
        false,
        inModal("Shows a close button on the fullscreen player"),
      ),
      toggle("live_badge_enabled", "Display live badge", true, {
        tooltip: "Shows a badge while a live stream plays",
      }),
      number(
        "minimised_height",
        "Minimised height (Mobile)",
        60,
        inModal("Height of the minimised modal - Applies only to mobile"),
      ),
      number(
        "minimised_height_tablet",
        "Minimised height (Tablet)",
        64,
        inModal("Height of the minimised modal - Applies only to Tablets"),
      ),
      field("status_bar_content_style", "select", "VideoModal StatusBar content style", null, {
        options: toOptions({ "dark-content": "Dark", "light-content": "Light" }),
        ...inModal("Color of the modal status bar content"),
      }),
      color(
        "modal_background_color",
        "Modal Background Color",
        "rgba(255, 255, 255, 0)",
        inModal("Color of the modal background (can be transparent)"),
      ),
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
          ...help(
            "Width of the sidebar beside the inline player on a tablet in landscape mode: a fixed width, or a percentage of the screen",
          ),
          ...MODAL,
        },
      ),
    ],
  );

/**
 * Spreads details after the help text, so conditions are added to it, and a label_tooltip in
 * details would replace the tooltip argument.
 */
const upload = (key: string, label: string, tooltip: string, details?: object) =>
  field(key, "uploader", label, undefined, { ...help(tooltip), ...details });

/**
 * The tooltip comes last so that a caller with conditions can leave it out; its default also
 * applies when undefined is passed.
 */
const badge = (
  key: string,
  label: string,
  details?: object,
  tooltip = "Overrides the default badge / icon",
) => upload(key, label, tooltip, details);

/**
 * Picks the text before calling badge, because passing undefined on would bring in badge's
 * default, which does not mention docked mode.
 */
const dockedBadge = (key: string, label: string, tooltip?: string) =>
  badge(key, label, IN_MODAL, tooltip ?? "Overrides the default badge / icon in docked mode");

/**
 * The stop badge goes to upload directly, as its text names the pause badge as the fallback. The
 * limits 230 and 40 of the live badge are help text; the details passed to number hold no maximum.
 */
const assets = () =>
  fieldsGroup("Assets", "This section enables you to configure the assets used in the player", [
    badge("play", "Play badge"),
    badge("pause", "Pause badge"),
    badge("forward", "Forward badge"),
    badge("rewind", "Rewind badge"),
    upload(
      "stop",
      "Stop badge",
      "Set stop badge / icon. Pause badge is used if this field is empty",
    ),
    badge("subtitle_off", "Subtitle off badge"),
    badge("subtitle_on", "Subtitle on badge"),
    badge("close", "Close badge"),
    badge("lock", "Lock player badge"),
    badge("minimize", "Minimize badge", IN_MODAL),
    badge("maximize", "Maximize badge", IN_MODAL),
    badge("down", "Down badge", IN_MODAL),
    dockedBadge("play_mini", "Docked play badge"),
    dockedBadge("pause_mini", "Docked pause badge"),
    dockedBadge("close_mini", "Docked close badge"),
    dockedBadge(
      "stop_mini",
      "Docked stop badge",
      "Set stop badge / icon in docked mode. Docked pause badge is used if this field is empty",
    ),
    badge("live", "Live badge", WITH_LIVE_BADGE),
    number("live_width", "Live badge width", 38, { ...help("Max value 230"), ...WITH_LIVE_BADGE }),
    number("live_height", "Live badge height", 20, { ...help("Max value 40"), ...WITH_LIVE_BADGE }),
  ]);

/**
 * The inline and docked bars share this color and the next, so a change here moves both initial
 * values.
 */
const PLAYED = "rgba(4, 207, 153, 1)";
const BAR = "rgba(255, 255, 255, 0.35)";

/**
 * With prefix scrub and size 13, textFamily gives scrub_fontsize_android and scrub_fontsize_ios,
 * both 13. The duration color passed as afterColor lands right after scrub_color and gets its
 * section there, while the bar colors need inSection to join the section.
 */
const scrubBar = () =>
  fieldsGroup("Scrub bar", "this section allows you to configure the player's scrub bar", [
    ...textFamily({
      prefix: "scrub",
      section: "scrub",
      name: "scrub",
      fonts: ["Roboto-Medium", "SFProText-Medium"],
      colorLabel: "Scrub font color",
      size: 13,
      lineHeight: 16,
      iosLetterSpacing: 0,
      afterColor: [
        color(
          "scrub_color_duration_inline",
          "Scrub total duration font color (inline player)",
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

/**
 * Spells out the message's fields instead of calling textFamily, because the keys differ: one
 * lock_font_size serves both systems, and there is no line height. The empty object passed to
 * transform fills the place of details, so that "none" arrives as asWritten and becomes both the
 * initial value and the first option. The message texts are localizations, made by lockMessages in
 * playerSections.ts.
 */
const lock = () =>
  fieldsGroup("Player/Screen Lock", "this section allows you to configure the player/screen lock", [
    toggle("lock_enabled", "Enable player lock", true, help("Offers to lock the controls")),
    toggle(
      "lock_controls_when_player_opens",
      "Lock controls each time the player opens",
      false,
      help("The controls are locked whenever the player starts, until the user unlocks them"),
    ),
    upload("locked", "Locked badge", "The badge while the controls are locked"),
    upload("unlock", "Unlock badge", "The badge while the next tap unlocks the controls"),
    color("lock_border_color", "Locked border color", WHITE, help("The border of the badge")),
    number("lock_border_width", "Locked border width", 2, help("The border of the badge")),
    color("lock_background", "Unlock background color", WHITE, help("Behind the unlock badge")),
    color("lock_message_color", "Lock message color", WHITE, help("The color of the message")),
    field(
      "lock_font_ios",
      "ios_font_selector",
      "iOS lock message font",
      "SFProText-Semibold",
      help("The message's font on iOS"),
    ),
    field(
      "lock_font_android",
      "android_font_selector",
      "Android lock message font",
      "Roboto Medium",
      help("The message's font on Android"),
    ),
    number("lock_font_size", "Lock message font size", 13, help("The message's font size")),
    number(
      "lock_letterspacing_ios",
      "iOS lock message letter spacing",
      -0.2,
      help("The message's letter spacing on iOS"),
    ),
    number(
      "lock_letterspacing_android",
      "Android lock message letter spacing",
      0,
      help("The message's letter spacing on Android"),
    ),
    transform("lock_message_text_transform", "Lock message text transform", {}, "none"),
  ]);

/**
 * This order is the order of the groups in the styles section.
 */
export const mobileGroups = () => [
  playerStyles(),
  assets(),
  title(),
  subtitle(),
  scrubBar(),
  lock(),
  extraInfo(),
];
