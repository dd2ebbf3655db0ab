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

library.polyfill.installAll();

/** `language` is the first choice for the sound. */
export function createStreamPlayer(subtitles: HTMLElement, language?: string): StreamPlayer {
  const player = new library.Player(null, subtitles);
  player.configure({
    manifest: { retryParameters: RETRIES },
    streaming: { retryParameters: RETRIES },
    ...(language && { preferredAudio: [{ language }] }),
  });
  return player;
}

/** Whether an error ends the playback; of others the library recovers by itself. */
export const isFatal = (error: unknown) =>
  !(error instanceof library.util.Error) || error.severity === library.util.Error.Severity.CRITICAL;

/** Without the addresses that the library's own text holds: they may let their bearer in. */
export const describeError = (error: unknown) =>
  error instanceof library.util.Error
    ? `The film cannot be played (${error.code})`
    : `The film cannot be played: ${error}`;

/** Whether the library feeds the film to the browser, rather than the browser reading it itself. */
export const isFed = (player: StreamPlayer) =>
  player.getLoadMode() === library.Player.LoadMode.MEDIA_SOURCE;
