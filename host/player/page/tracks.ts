import type { PlayerTrack, TracksReport } from "../contract";
import type { StreamPlayer } from "./stream";

export type TrackId = PlayerTrack["id"] | null | undefined;

interface Stream {
  active: boolean;
  language: string;
  label: string | null;
  roles: string[];
  channelsCount?: number | null;
}

/** Ids are the same in every film, so that a viewer's language lasts for the next episode. */
function identify<Kind extends Stream>(streams: Kind[]): { id: string; stream: Kind }[] {
  const names = streams.map(({ language, label, roles, channelsCount }) =>
    [language, label, ...roles, channelsCount].filter(Boolean).join(" "),
  );
  return streams.map((stream, index) => {
    const name = names[index] ?? "";
    const earlier = names.slice(0, index).filter((other) => other === name).length;
    return { id: earlier ? `${name} #${earlier + 1}` : name, stream };
  });
}

const describe = (streams: Stream[]): PlayerTrack[] =>
  identify(streams).map(({ id, stream: { language, label } }) => ({
    id,
    language,
    title: label || language,
  }));

const isActive = ({ active }: Stream) => active;

export function describeTracks(player: StreamPlayer): TracksReport {
  const audio = player.getAudioTracks();
  const text = player.getTextTracks();
  return {
    audioTracks: describe(audio),
    textTracks: describe(text),
    ...(audio.some(isActive) && { selectedAudioTrack: audio.findIndex(isActive) }),
    ...(text.some(isActive) && { selectedTextTrack: text.findIndex(isActive) }),
  };
}

/** A film that does not have the track keeps its own choice. */
export function selectAudio(player: StreamPlayer, wanted: TrackId): void {
  const found = identify(player.getAudioTracks()).find(({ id }) => id === wanted);
  if (found && !found.stream.active) player.selectAudioTrack(found.stream);
}

export function selectSubtitles(player: StreamPlayer, wanted: TrackId): void {
  const tracks = player.getTextTracks();
  const found = identify(tracks).find(({ id }) => id === wanted);
  if (found?.stream !== tracks.find(isActive)) player.selectTextTrack(found?.stream ?? null);
}
