import type { LanguageTrack, TracksState } from "../../core/model";
import { isChosen, nameOf, SUBTITLES_OFF } from "../trackRows";

export interface TrackListEntry extends LanguageTrack {
  selected: boolean;
  /** True for the last subtitle only. */
  isLast?: boolean;
}

const hasId = ({ id }: LanguageTrack) => id !== undefined && id !== null;

export const isItemSubtitle = (item: LanguageTrack) => hasId(item) && item.trackType === "text";
export const isItemAudio = (item: LanguageTrack) => hasId(item) && item.trackType === "audio";

/** The entry that turns subtitles off, the film's subtitles, then its audio tracks. */
export function toListData(
  { subtitles, audioTracks }: TracksState,
  audio: LanguageTrack | undefined,
  subtitle: LanguageTrack | undefined,
): TrackListEntry[] {
  const texts = subtitles.length > 0 ? [SUBTITLES_OFF, ...subtitles] : [];
  return [
    ...texts.map((track, index) => ({
      ...track,
      title: nameOf(track),
      selected: isChosen(track, subtitle),
      ...(index === texts.length - 1 && { isLast: true }),
    })),
    ...audioTracks.map((track) => ({
      ...track,
      title: nameOf(track),
      selected: track.id === audio?.id,
    })),
  ];
}

/** The heading above the first entry of each kind. */
export function headingOf(data: readonly TrackListEntry[], index: number): string | undefined {
  const [previous, item] = [data[index - 1], data[index]];
  if (!item || (previous && !previous.isLast)) return undefined;
  return isItemSubtitle(item) ? "Subtitles" : "Audio";
}
