import { safeParse } from "@sunvale/foundation/values/safeParse";
import type { PlayerTrack, TracksReport } from "@sunvale/host/player/contract";
import { dequal } from "dequal";
import uniqWith from "lodash/uniqWith";
import type { LanguageTrack, TracksState } from "../core/model";

/** The name of a track's language in that language. */
export { getNativeName as nativeName } from "@sunvale/host/languages";

/** Parses the languages that a player reports, without duplicates. */
export function parseLanguageTracks(report: TracksReport = {}): TracksState {
  const subtitles = toTracks(report.textTracks, "text");
  const audioTracks = toTracks(report.audioTracks, "audio");
  return {
    subtitles,
    audioTracks,
    subtitlesTrackId: idAt(subtitles, report.selectedTextTrack),
    audioTrackId: idAt(audioTracks, report.selectedAudioTrack),
  };
}

/** Some native players send their lists as JSON. */
function toTracks(
  reported: readonly PlayerTrack[] | string = [],
  trackType: LanguageTrack["trackType"],
): LanguageTrack[] {
  const tracks: unknown = typeof reported === "string" ? safeParse(reported) : reported;
  if (!Array.isArray(tracks)) return [];
  return uniqWith(
    tracks.map((track: PlayerTrack) => ({ ...track, trackType })),
    dequal,
  );
}

const idAt = (tracks: LanguageTrack[], position: number | undefined) =>
  position === undefined ? undefined : tracks[position]?.id;
