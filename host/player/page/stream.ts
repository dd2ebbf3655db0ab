import library from "shaka-player/dist/shaka-player.hls";

export type StreamPlayer = InstanceType<typeof library.Player>;

/** Milliseconds, so that a request which nobody answers ends, too. */
const RETRIES = {
  maxAttempts: 3,
  baseDelay: 500,
  backoffFactor: 2,
  fuzzFactor: 0.5,
  connectionTimeout: 6_000,
  stallTimeout: 6_000,
  timeout: 20_000,
};

const { Category, Code, Severity } = library.util.Error;

library.polyfill.installAll();

/** A lost connection often comes back before the stored pictures run out. */
const PASSING: number[] = [Code.HTTP_ERROR, Code.TIMEOUT];

/** Seconds of stored pictures that are worth another try. */
const RESERVE = 1;

/** Of the languages for the sound, the first one that the film has is played. */
export function createStreamPlayer(
  subtitles: HTMLElement,
  languages: (string | undefined)[],
): StreamPlayer {
  const player = new library.Player(null, subtitles);
  player.configure({
    // They follow the viewer's choice of subtitles, which the library does not know.
    accessibility: { handleForcedSubtitlesAutomatically: false },
    manifest: {
      retryParameters: RETRIES,
      // It would fetch whole parts of the film before the first picture; playlists name their captions.
      hls: { disableClosedCaptionsDetection: true },
    },
    streaming: {
      retryParameters: RETRIES,
      // Enough to outlast a short failure of the connection.
      bufferingGoal: 30,
      // Slow sets need more than a second for a first picture; a nudge would make them begin anew.
      stallThreshold: 4,
      failureCallback(error: { code: number }) {
        if (isPassing(player, error)) player.retryStreaming(1);
      },
    },
    preferredAudio: languages.flatMap((language) => (language ? [{ language }] : [])),
  });
  return player;
}

/** A server in trouble often recovers in time, and a live stream may list what is not there yet. */
const isPassing = (player: StreamPlayer, { code }: { code: number }) =>
  PASSING.includes(code) ||
  (code === Code.BAD_HTTP_STATUS && (player.isLive() || secondsAhead(player) > RESERVE));

function secondsAhead(player: StreamPlayer): number {
  const now = player.getMediaElement()?.currentTime ?? 0;
  const stored = player.getBufferedInfo().total.find(({ start, end }) => start <= now && now < end);
  return stored ? stored.end - now : 0;
}

/** Whether an error ends the playback. The library tells it before it asks whether to try again. */
export const isFatal = (player: StreamPlayer, error: unknown) =>
  !(error instanceof library.util.Error) ||
  (error.severity === Severity.CRITICAL && !isPassing(player, error));

/** Whether an error can come from the subtitles: the library does not tell which file it could not have. */
export const mayBeOfSubtitles = (error: unknown) =>
  error instanceof library.util.Error &&
  (error.category === Category.NETWORK || error.category === Category.TEXT);

/** Without the addresses that the library's own text holds: they may let their bearer in. */
export const describeError = (error: unknown) =>
  error instanceof library.util.Error
    ? `The film cannot be played (${error.code})`
    : `The film cannot be played: ${error}`;

/** Whether the library feeds the film to the browser, rather than the browser reading it itself. */
export const isFed = (player: StreamPlayer) =>
  player.getLoadMode() === library.Player.LoadMode.MEDIA_SOURCE;
