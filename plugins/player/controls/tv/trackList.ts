import type { LanguageTrack, TracksState } from "../../core/model";
import { isChosen, SUBTITLES_OFF } from "../trackRows";

export interface TrackListEntry extends LanguageTrack {
  selected: boolean;
  /** Set on the last subtitle. */
  isLast?: boolean;
}

const hasId = ({ id }: LanguageTrack) => id !== undefined && id !== null;

export const isItemSubtitle = (item: LanguageTrack) => hasId(item) && item.trackType === "text";
export const isItemAudio = (item: LanguageTrack) => hasId(item) && item.trackType === "audio";

const isTelling = (name: string | undefined) => Boolean(name) && name !== "und";

/** The subtitles of a film, which can be off, and then its sounds. */
export function toListData(
  { subtitles, audioTracks }: TracksState,
  audio: LanguageTrack | undefined,
  subtitle: LanguageTrack | undefined,
): TrackListEntry[] {
  const texts = subtitles.length > 0 ? [SUBTITLES_OFF, ...subtitles] : [];
  return [
    ...texts.map((track, index) => ({
      ...track,
      selected: isChosen(track, subtitle),
      ...(index === texts.length - 1 && { isLast: true }),
    })),
    ...audioTracks.map((track) => ({
      ...track,
      title: [track.title, track.language].find(isTelling) ?? "Default",
      selected: track.id === audio?.id,
    })),
  ];
}

/** What stands above an entry that begins another kind. */
export function headingOf(data: readonly TrackListEntry[], index: number): string | undefined {
  const [previous, item] = [data[index - 1], data[index]];
  if (!item || (previous && !previous.isLast)) return undefined;
  return isItemSubtitle(item) ? "Subtitles" : "Audio";
}
