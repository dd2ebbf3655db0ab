import { type Answer, notFound } from "./answer";
import { file } from "./files";

/** Seconds. The length of the film's video; the audio is a little longer. */
const LENGTH = 38.2;
/**
 * Seconds in a channel's playlist: the part in which viewers can seek, and a few segments that players keep as a
 * buffer.
 */
const LISTED = 80;
/** Seconds. The length of a recording: the film repeated 159 times. */
const RECORDED = 159 * LENGTH + 1;

/** A recording of a channel: one film of more than an hour. */
export async function recordingFile(name: string): Promise<Answer> {
  const answer = await channelFile(name, RECORDED, RECORDED);
  const isEnded = answer.status === 200;
  return isEnded ? { ...answer, body: `${answer.body}#EXT-X-ENDLIST\n` } : answer;
}

/** A channel repeats the film endlessly. Its playlists are computed from the time alone. */
export async function channelFile(
  name: string,
  now = Date.now() / 1000,
  listed = LISTED,
): Promise<Answer> {
  const subtitles = /^(subtitles-[\w-]+)\.m3u8$/.exec(name)?.[1];
  const answer = await file("media", `film/${subtitles ? "video.m3u8" : name}`);
  if (answer.status !== 200 || !name.endsWith(".m3u8")) return notFound(name);
  const film = answer.body.toString();
  if (!film.includes("#EXTINF")) return answer;
  const playlist = channelPlaylist(film, now, now - listed);
  // Each segment refers to the whole subtitle file, since a subtitle may continue in the next segment.
  const body = subtitles
    ? playlist.replace(/#EXT-X-MAP.+\n/, "").replace(/video-\d+\.m4s/g, `${subtitles}.vtt`)
    : playlist;
  return { ...answer, body };
}

function channelPlaylist(film: string, now: number, from: number): string {
  let end = 0;
  const parts = [...film.matchAll(/#EXTINF:([\d.]+),\n(.+)/g)].map(([, duration, uri]) => {
    const start = end;
    end = Math.min(LENGTH, start + Number(duration));
    return { start, end, uri };
  });
  const showing = Math.floor(from / LENGTH);
  const listed = Array.from({ length: Math.ceil((now - from) / LENGTH) + 1 }, (_, later) =>
    parts.map((part, index) => ({ ...part, index, showing: showing + later })),
  )
    .flat()
    .filter(({ showing, end }) => {
      const begin = showing * LENGTH;
      return begin + end > from && begin + end <= now;
    });
  const [first] = listed;
  if (!first) return film;
  return [
    "#EXTM3U",
    "#EXT-X-VERSION:7",
    ...(/#EXT-X-TARGETDURATION.+/.exec(film) ?? []),
    `#EXT-X-MEDIA-SEQUENCE:${first.showing * parts.length + first.index}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${first.showing}`,
    ...(/#EXT-X-MAP.+/.exec(film) ?? []).map((map) => map.replace('URI="', 'URI="../film/')),
    ...listed.flatMap((segment) => [
      ...(segment.index === 0 && segment !== first ? ["#EXT-X-DISCONTINUITY"] : []),
      `#EXT-X-PROGRAM-DATE-TIME:${new Date((segment.showing * LENGTH + segment.start) * 1000).toISOString()}`,
      `#EXTINF:${(segment.end - segment.start).toFixed(6)},`,
      `../film/${segment.uri}`,
    ]),
    "",
  ].join("\n");
}
