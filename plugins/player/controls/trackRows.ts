import type { LanguageTrack, TracksState } from "../core/model";

/** The row that turns the subtitles off. The player expects "none" as its language. */
export const SUBTITLES_OFF: LanguageTrack = {
  id: "sub:Off",
  language: "Off",
  title: "Off",
  type: "text",
  trackType: "text",
  index: -1,
};

const isTelling = (name: string | undefined) => Boolean(name) && name !== "und";

/** The text of a track's row. Native players report tracks without a title, or with "und" for an unknown language. */
export const nameOf = ({ title, language }: LanguageTrack): string =>
  [title, language].find(isTelling) ?? "Default";

type Languages = Partial<TracksState> | null | undefined;

/** There is a choice with any subtitles, or with a second audio track. */
export const showSubtitleButton = (languages: Languages): boolean =>
  (languages?.subtitles?.length ?? 0) > 0 || (languages?.audioTracks?.length ?? 0) > 1;

export const findTrack = (
  tracks: readonly LanguageTrack[] | undefined,
  id: LanguageTrack["id"] | null | undefined,
) => tracks?.find((track) => track.id === id);

/** Whether a row is selected. Without a selected subtitle that is the row "off". */
export const isChosen = (track: LanguageTrack, chosen: LanguageTrack | undefined): boolean =>
  chosen ? track.id === chosen.id : track.id === SUBTITLES_OFF.id;
