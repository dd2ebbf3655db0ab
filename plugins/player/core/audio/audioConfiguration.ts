import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { fontWord } from "../../../shared/fontWords";

const DEFAULTS: Readonly<Record<string, unknown>> = {
  audio_player_title_color: "white",
  audio_player_summary_color: "white",
  audio_player_background_color: "black",
  audio_player_artwork_aspect_ratio: "1:1",
};

interface Sources {
  entry: FeedEntry;
  plugin_configuration?: Readonly<Record<string, unknown>>;
}

/** A value of the entry, or else of the player; 0 and false count as not set. */
export const getPropertyFromEntryOrConfig =
  ({ entry, plugin_configuration }: Sources) =>
  (key: string): unknown =>
    entry.extensions?.[key] || plugin_configuration?.[key] || DEFAULTS[key];

export type AudioConfiguration = ReturnType<typeof getAudioConfiguration>;

/** The configuration of the picture and texts of an audio entry. */
export function getAudioConfiguration(sources: Sources) {
  const get = getPropertyFromEntryOrConfig(sources);
  const text = (key: string) => asText(get(`audio_player_${key}`));
  const word = fontWord("radio");
  const font = (key: string) => word && get(`${word}_audio_player_${key}`);
  const family = (name: string) => asText(font(`${name}_font_family`));
  const size = (name: string, otherwise: number) =>
    toNumber(font(`${name}_font_size`)) ?? otherwise;
  return {
    titleColor: text("title_color"),
    summaryColor: text("summary_color"),
    backgroundColor: text("background_color"),
    backgroundImage: text("background_image"),
    isRTL: ["1", "true", true].some((value) => value === get("audio_player_rtl")),
    titleFontFamily: family("title"),
    titleFontSize: size("title", 38),
    summaryFontFamily: family("summary"),
    summaryFontSize: size("summary", 20),
    runTimeFontFamily: family("run_time"),
    runTimeFontSize: size("run_time", 20),
    artworkAspectRatio: text("artwork_aspect_ratio"),
    channelIcon: text("channel_icon"),
  };
}

/** In left-to-right languages the artwork is on the left, and the texts are aligned to the right. */
export const directionStyles = (isRTL: boolean) =>
  isRTL
    ? ({
        flexDirection: "row-reverse",
        justifyContent: "flex-end",
        textAlign: "left",
        alignItems: "flex-start",
      } as const)
    : ({
        flexDirection: "row",
        justifyContent: "flex-start",
        textAlign: "right",
        alignItems: "flex-end",
      } as const);
