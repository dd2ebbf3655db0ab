import library from "shaka-player/dist/shaka-player.hls";
import { isWebPage } from "../../webPage";

export type StreamPlayer = InstanceType<typeof library.Player>;

/** Times in milliseconds. They also end a request that is never answered. */
const RETRIES = {
  maxAttempts: 3,
  baseDelay: 500,
  backoffFactor: 2,
  fuzzFactor: 0.5,
  connectionTimeout: 6_000,
  stallTimeout: 6_000,
  timeout: 20_000,
};

/** A film that opens has nothing else to play meanwhile, so it tries until its owner gives up waiting. */
const OPENING_RETRIES = {
  ...RETRIES,
  maxAttempts: Number.POSITIVE_INFINITY,
  baseDelay: 1000,
  backoffFactor: 1,
};

const { BufferUtils } = library.util;
const { Category, Code, Severity } = library.util.Error;

library.polyfill.installAll();

/** A lost connection often returns before the buffered video has been played. */
const PASSING: number[] = [Code.HTTP_ERROR, Code.TIMEOUT, Code.RESPONSE_FILTER_ERROR];

/** Seconds of buffered video that make another attempt worthwhile. */
const RESERVE = 1;

/** Seconds of buffered video down to which a film waits for a missing piece, which may still appear. */
const SHORTAGE = 10;

/** Seconds that a film may skip at once. If more is missing, the server has a problem, and the viewer keeps their place. */
const LONGEST_SKIP = 20;

interface Range {
  start: number;
  end: number;
}

/** The parts of a film of which the server lacks a piece of video or sound, by the errors of the requests. */
const missing = new WeakMap<Error, Range>();

export function createStreamPlayer(subtitles: HTMLElement): StreamPlayer {
  const player = new library.Player(null, subtitles);
  player.configure({
    // Forced subtitles follow the viewer's choice of subtitles, which the library does not know.
    accessibility: { handleForcedSubtitlesAutomatically: false },
    manifest: {
      retryParameters: OPENING_RETRIES,
      // The library would fetch whole parts of the film before the first picture; playlists name their captions.
      hls: { disableClosedCaptionsDetection: true },
    },
    streaming: {
      retryParameters: RETRIES,
      // Enough to outlast a short failure of the connection.
      bufferingGoal: 30,
      // Slow televisions need more than a second for the first picture; a shorter limit would make them start over.
      stallThreshold: 4,
      failureCallback(error: Error) {
        if (!isPassing(player, error)) return;
        player.retryStreaming(1);
        const part = findSkippable(player, error);
        if (part && secondsAhead(player) <= SHORTAGE) player.addSkipRange(part.start, part.end);
      },
    },
  });
  player.addEventListener("downloadfailed", (event) => {
    const context: library.extern.RequestContext | undefined = Reflect.get(event, "context");
    const { segment, stream } = context ?? {};
    if (Reflect.get(event, "httpResponseCode") !== 404 || !segment || stream?.type === "text")
      return;
    const piece = { start: segment.getStartTime(), end: segment.getEndTime() };
    const part = stream?.type === "audio" ? withWholeVideo(player, piece) : piece;
    missing.set(Reflect.get(event, "error"), part);
  });
  // Some networks answer every request with a page of their own. Played as a piece, it makes the film jump far ahead.
  player.getNetworkingEngine()?.registerResponseFilter((_, { data }, context) => {
    const type = context?.stream?.type;
    if (type !== "video" && type !== "audio") return;
    const start = new TextDecoder().decode(BufferUtils.toUint8(data, 0, 100));
    if (isWebPage(start)) throw new Error("The network has sent a web page");
  });
  // Without this, the library would repeat a refused request as often as any other.
  player.getNetworkingEngine()?.addEventListener("retry", (event) => {
    if (!isPassing(player, Reflect.get(event, "error"))) event.preventDefault();
  });
  return player;
}

/** A server often recovers in time, and a live playlist may name parts that are not there yet. */
const isPassing = (player: StreamPlayer, error: unknown) =>
  error instanceof library.util.Error &&
  (PASSING.includes(error.code) ||
    (error.code === Code.BAD_HTTP_STATUS &&
      (Number(error.data[1]) >= 500 ||
        player.isLive() ||
        secondsAhead(player) > RESERVE ||
        findSkippable(player, error) !== undefined)));

/** The library skips only whole pieces of video, and a piece of sound may touch two of them. */
function withWholeVideo(player: StreamPlayer, { start, end }: Range): Range {
  const variants = player.getManifest()?.variants ?? [];
  const index = variants.find(({ video }) => video?.segmentIndex)?.video?.segmentIndex ?? [];
  const edges = [...index].flatMap((piece) =>
    piece && piece.getEndTime() > start && piece.getStartTime() < end
      ? [piece.getStartTime(), piece.getEndTime()]
      : [],
  );
  return { start: Math.min(start, ...edges), end: Math.max(end, ...edges) };
}

/**
 * The missing part behind which the film can go on. The last one is not skipped, because the library would then wait
 * for the film's end in vain.
 */
function findSkippable(player: StreamPlayer, error: Error) {
  const part = missing.get(error);
  if (!part || part.end > player.seekRange().end - RESERVE) return undefined;
  const before = player.getSkipRanges().find(({ end }) => Math.abs(end - part.start) < 1);
  return part.end - (before?.start ?? part.start) <= LONGEST_SKIP ? part : undefined;
}

function secondsAhead(player: StreamPlayer): number {
  const video = player.getMediaElement();
  // Until the picture's format has arrived, the sound alone counts as buffered, but cannot play.
  if (!video?.readyState) return 0;
  const now = video.currentTime;
  const stored = player.getBufferedInfo().total.find(({ start, end }) => start <= now && now < end);
  return stored ? stored.end - now : 0;
}

/** Whether an error ends the playback. The library reports an error before it asks whether to try again. */
export const isFatal = (player: StreamPlayer, error: unknown) =>
  !(error instanceof library.util.Error) ||
  (error.severity === Severity.CRITICAL && !isPassing(player, error));

/** Whether an error can come from the subtitles: the library does not say which file it failed to load. */
export const mayBeOfSubtitles = (error: unknown) =>
  error instanceof library.util.Error &&
  (error.category === Category.NETWORK || error.category === Category.TEXT);

/** Leaves out the library's own text, because the addresses in it may contain access tokens. */
export const describeError = (error: unknown) =>
  error instanceof library.util.Error
    ? `The film cannot be played (${error.code})`
    : `The film cannot be played: ${error}`;

/** Whether the library feeds the film to the browser, rather than the browser reading it itself. */
export const isFed = (player: StreamPlayer) =>
  player.getLoadMode() === library.Player.LoadMode.MEDIA_SOURCE;
