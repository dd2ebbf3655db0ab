import { fieldsGroup, remapConditionalFieldsForPluginGallery } from "../fields";
import type { ManifestField, ManifestFieldGroup } from "../fieldTypes";
import { field, number, toggle } from "../makeFields";
import { mobileGroups } from "./mobilePlayer";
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
