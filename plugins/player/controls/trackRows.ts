import type { LanguageTrack, TracksState } from "../core/model";

/** Stands for a film without subtitles: the player takes its language as "none". */
export const SUBTITLES_OFF: LanguageTrack = {
  id: "sub:Off",
  language: "Off",
  title: "Off",
  type: "text",
  trackType: "text",
  index: -1,
};

type Languages = Partial<TracksState> | null | undefined;

/** Without a subtitle to choose or a second sound, there is nothing to open the languages for. */
export const hasLanguageChoice = (languages: Languages): boolean =>
  (languages?.subtitles?.length ?? 0) > 0 || (languages?.audioTracks?.length ?? 0) > 1;

export const findTrack = (
  tracks: readonly LanguageTrack[] | undefined,
  id: LanguageTrack["id"] | null | undefined,
) => tracks?.find((track) => track.id === id);

/** Whether a row is the chosen one; no subtitle chosen means that they are off. */
export const isChosen = (track: LanguageTrack, chosen: LanguageTrack | undefined): boolean =>
  chosen ? track.id === chosen.id : track.id === SUBTITLES_OFF.id;
