/*
 * Decides which player fields a platform gets and sorts them into general, styles and
 * localizations. The choice rests on the platform's name alone: isForTV separates mobile, an exact
 * list selects the TV groups, and substring tests add Android, Samsung and captions fields.
 * player.ts changes the result before toManifestSections wraps it and derives the plugin gallery's
 * fields. EARLIER_EDITION lists changes by key, so its keys must match fields built here and in
 * mobilePlayer.ts.
 */
import type { FieldChanges } from "../changeFields";
import { fieldsGroup, remapConditionalFieldsForPluginGallery } from "../fields";
import type { ManifestField, ManifestItem } from "../fieldTypes";
import { field, isForTV, number, toggle } from "../makeFields";
import { mobileGroups } from "./mobilePlayer";
import { help } from "./playerFields";
import { captionsGroups, disableCaptions, tvGroups } from "./tvPlayer";

/**
 * Compared by whole name, so a new TV platform gets the TV groups and the page player fields once
 * its exact name is listed.
 */
const TV_KEYS = [
  "tvos_for_kiteframe",
  "amazon_fire_tv_for_kiteframe",
  "android_tv_for_kiteframe",
  "lg_tv",
  "samsung_tv",
  "web",
];

/**
 * Parts of platform names: "android" is also found in android_tv_for_kiteframe, so TVs match as
 * well as phones.
 */
const ANDROID = ["android", "amazon"];
/**
 * Also matched as parts: "lg" finds lg_tv and "samsung" finds samsung_tv, while tvos_for_kiteframe
 * and web match none and get no captions groups.
 */
const CAPTIONS = ["lg", "samsung", "android_tv", "amazon"];

interface PlayerSections {
  general: ManifestItem[];
  styles: ManifestItem[];
  localizations: ManifestItem[];
}

/** The sections as a manifest has them, with the copy that the plugin gallery shows. */
export const toManifestSections = ({ general, styles, localizations }: PlayerSections) => ({
  styles: { fields: styles },
  general: { fields: general },
  localizations: { fields: localizations },
  custom_configuration_fields: remapConditionalFieldsForPluginGallery(...styles, ...general),
});

/** All that can be configured for the player on one platform. */
export function playerSections(platform: string): PlayerSections {
  // Independent of isTV: a platform that isForTV accepts but TV_KEYS lacks gets neither the mobile
  // nor the TV groups.
  const isMobile = !isForTV(platform);
  const isTV = TV_KEYS.includes(platform);
  const isOneOf = (names: readonly string[]) => names.some((name) => platform.includes(name));
  // The order of the entries is the order of the fields. A branch that does not apply spreads an
  // empty array and leaves no gap.
  const general: ManifestItem[] = [
    toggle(
      "audio_player_rtl",
      "Audio player layout right to left",
      false,
      help("Disable if you don't want the content to have a right orientation"),
    ),
    audioTracks(isOneOf(ANDROID)),
    ...(isMobile ? mobileFields(isOneOf(ANDROID)) : []),
    ...(isTV ? [pagePlayer()] : []),
  ];
  // If isForTV accepts the names, samsung_tv gets the switch for captions, the captions groups,
  // the TV groups and the audio player, while web gets just the last two.
  const styles: ManifestItem[] = [
    ...(isMobile ? mobileGroups() : []),
    ...(isOneOf(["samsung"]) ? [disableCaptions()] : []),
    ...(isOneOf(CAPTIONS) ? captionsGroups() : []),
    ...(isTV ? tvGroups() : []),
    audioPlayer(),
  ];
  // The messages belong to the lock group, which comes with mobileGroups, so other platforms get
  // an empty list and not undefined.
  return { general, styles, localizations: isMobile ? lockMessages() : [] };
}

/**
 * isAndroid is also true for Amazon and Android TV names, so the switch for adaptive tracks is not
 * limited to phones.
 */
const audioTracks = (isAndroid: boolean) =>
  fieldsGroup(
    "Audio Tracks",
    "This section allows you to configure default audio track behavior for videos with multiple audio tracks",
    [
      toggle(
        "enable_auto_audio_track_selection",
        "Use audio tracks based on the app language",
        false,
        {
          tooltip:
            "Picks the default audio track from the app language and the user's system language",
        },
      ),
      ...(isAndroid
        ? [
            toggle(
              "enable_adaptive_audio_track_selection",
              "Collapse adaptive audio tracks",
              false,
              {
                tooltip:
                  "Shows only the name of an adaptive track group instead of every audio track of every bit rate",
              },
            ),
          ]
        : []),
    ],
  );

/**
 * The two branches at the end exclude each other: Android and Amazon names get the user agent and
 * the switch for task removal, other mobile platforms get picture in picture. The minimum seekable
 * duration of 300 seconds is five minutes.
 */
const mobileFields = (isAndroid: boolean): ManifestField[] => [
  number("seek_duration", "Seek duration", 10, help("Duration of fast forward / rewind")),
  toggle(
    "nowPlayingEnabled",
    "Now Playing enabled",
    false,
    help(
      "Enable this option to keep video and audio content playing in the background. It needs the player's background mode plugin (iOS only)",
    ),
  ),
  field(
    "player_action_buttons",
    "text_input",
    "Player action buttons",
    null,
    help(
      "Type the identifiers of the action buttons to show, separated by commas. Only 2 action buttons may be added at the same time",
    ),
  ),
  toggle(
    "liveSeekingEnabled",
    "Live Seeking Enabled",
    false,
    help("Lets the user go back and forth in a live stream"),
  ),
  number(
    "minimumAllowedSeekableDurationInSeconds",
    "Minimum allowed seekable duration in seconds",
    300,
    help("If duration less that this value, player will disable 'liveSeekingEnabled' value"),
  ),
  ...(isAndroid
    ? [
        field(
          "user_agent",
          "text_input",
          "User agent",
          "",
          help("Override default user agent string"),
        ),
        toggle(
          "stop_playback_on_task_removal",
          "Stop background playback on close",
          false,
          help("Stops when the user swipes the app away from the recent apps screen"),
        ),
      ]
    : [
        toggle(
          "pictureInPictureEnabled",
          "Picture and picture enabled",
          false,
          help("Gives a floating player while the app is in the background (experimental)"),
        ),
      ]),
];

/**
 * Both switches have a null entry in EARLIER_EDITION, so a key renamed here must be renamed there.
 */
const pagePlayer = () =>
  fieldsGroup(
    "Samsung and LG TV only",
    "This section allows you to configure advanced settings for Samsung and LG TV",
    [
      toggle(
        "use_legacy_player",
        "Use Legacy Player",
        false,
        help("The app uses the legacy web video player on LG, Samsung and in the browser"),
      ),
      toggle(
        "show_debug_overlay",
        "Show Debug Overlay",
        false,
        help("Shows an overlay with statistics of the player and the content"),
      ),
    ],
  );

const lockMessages = () => [
  field("message_locked", "text_input", "Locked message", "Screen Locked"),
  field("message_unlock", "text_input", "Unlock message", "Tap again to unlock screen"),
];

/**
 * The background image has neither label nor initial value; its address is passed as default in
 * the details. The title and summary colors are here for each platform, while their TV fonts are
 * in tvGroups.
 */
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
      {
        options: ["1:1", "4:3", "16:9", ""],
        multiple: false,
        ...help("Choose the default aspect ratio for the artwork"),
      },
    ),
  ]);

/** The differences of the player's earlier edition. */
export const EARLIER_EDITION: FieldChanges = {
  audio_player_rtl: { initial_value: true },
  enable_auto_audio_track_selection: null,
  enable_adaptive_audio_track_selection: null,
  liveSeekingEnabled: null,
  minimumAllowedSeekableDurationInSeconds: null,
  stop_playback_on_task_removal: null,
  nowPlayingEnabled: {
    label: "Now Playing enabled (Experimental)",
    ...help("Enable this option to keep video and audio content playing in the background"),
  },
  player_preview_image_key: null,
  lock_controls_when_player_opens: null,
  use_legacy_player: null,
  show_debug_overlay: null,
};
