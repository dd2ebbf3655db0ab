import "./film.css";
import { exposePagePlayer } from "../../pagePlayer";
import { isTV } from "../../platform";
import { createPlayhead, type Report } from "./playhead";
import { createStreamPlayer, describeError, isFatal, isFed, mayBeOfSubtitles } from "./stream";
import { chosenLanguage, createTracks, recallLanguages, type TrackWishes } from "./tracks";

export interface Wishes extends TrackWishes {
  paused: boolean;
  muted: boolean;
}

export interface Film {
  follow(wishes: Wishes): void;
  jump(position: number): void;
  close(): void;
}

export interface FilmOptions {
  src: string;
  /** The type as feeds write it, such as "video/hls". */
  type?: string;
  /** The preferred language of the sound; without one, the film's own default plays. */
  language?: string;
  wishes: Wishes;
  /** A listener of "onVideoLoad" may jump before this returns; the film then starts there. */
  report: Report;
}

/** Milliseconds of uninterrupted waiting after which playback fails. */
const PATIENCE = 30_000;

/**
 * Milliseconds that the library gets to finish a change of subtitles: it throws when it is destroyed in the middle of
 * one.
 */
const SETTLING = 100;

/** The height of most pictures, as a share of their width. Sized by wider ones, subtitles would be too small. */
const SHAPE = 9 / 16;

/** The share of the picture's height that a line of subtitles takes. */
const LINE = 0.045;

/** Plays a film in an element of the page, until it is closed. */
export function playFilm(frame: HTMLElement, options: FilmOptions): Film {
  const video = frame.appendChild(document.createElement("video"));
  // Phones would open a player of their own.
  video.playsInline = true;
  const subtitles = frame.appendChild(document.createElement("div"));
  subtitles.className = "film-subtitles";
  const ring = frame.appendChild(document.createElement("div"));
  ring.className = "film-ring";
  const player = createStreamPlayer(subtitles);
  const concealPlayer = exposePagePlayer(player);
  let { wishes } = options;
  let isClosed = false;
  let patience: ReturnType<typeof setTimeout> | undefined;

  const report: Report = (name, event) => {
    if (!isClosed) options.report(name, event);
  };
  const playhead = createPlayhead(player, video, report);
  const tracks = createTracks(player, report);

  function fail(message: string) {
    report("onVideoError", { message });
    close();
  }

  function wait(isWaiting: boolean) {
    clearTimeout(patience);
    // On phones the player's controls show the waiting.
    ring.hidden = !isWaiting || !isTV();
    if (isWaiting && !wishes.paused)
      patience = setTimeout(fail, PATIENCE, "The film does not arrive");
  }

  const size = new ResizeObserver(() => {
    const { clientWidth, clientHeight } = frame;
    const height = Math.min(clientHeight, clientWidth * SHAPE);
    subtitles.style.margin = `${(clientHeight - height) / 2}px 0`;
    subtitles.style.fontSize = `${Math.max(16, height * LINE)}px`;
  });
  size.observe(frame);

  // A picture of another shape than the screen gets black bars; a film with sound only leaves its background visible.
  video.addEventListener("loadeddata", () => {
    if (video.videoWidth) video.style.backgroundColor = "black";
  });

  player.addEventListener("canupdatestarttime", () => {
    if (isFed(player)) playhead.start();
  });
  player.addEventListener("buffering", () => {
    const isBuffering = player.isBuffering();
    wait(isBuffering);
    report(isBuffering ? "onBufferStart" : "onBufferComplete", {});
  });
  player.addEventListener("error", (event) => {
    const error: unknown = Reflect.get(event, "detail");
    if (!isFatal(player, error)) return;
    if (mayBeOfSubtitles(error) && tracks.dropSubtitles()) player.retryStreaming();
    else fail(describeError(error));
  });

  async function open() {
    report("onPlayerSessionStart", {});
    wait(true);
    video.muted = wishes.muted;
    playhead.pause(wishes.paused);
    await Promise.all([player.attach(video), recallLanguages()]);
    // The sound plays in the first of these languages that the film has.
    const languages = [chosenLanguage(), options.language];
    player.configure({
      preferredAudio: languages.flatMap((language) => (language ? [{ language }] : [])),
    });
    await player.load(options.src, null, mimeTypeOf(options.type));
    if (isClosed) return;
    if (!isFed(player)) playhead.start();
    tracks.open();
  }

  function close() {
    if (isClosed) return;
    isClosed = true;
    clearTimeout(patience);
    size.disconnect();
    concealPlayer();
    video.pause();
    video.remove();
    subtitles.remove();
    ring.remove();
    // Ends all requests: the library would repeat one for subtitles for as long as it fails.
    void player.getNetworkingEngine()?.destroy();
    setTimeout(() => void player.destroy(), SETTLING);
  }

  open().catch((error: unknown) => fail(describeError(error)));

  return {
    follow(next) {
      if (isClosed) return;
      const before = wishes;
      wishes = next;
      video.muted = next.muted;
      if (next.paused !== before.paused) {
        playhead.pause(next.paused);
        wait(player.isBuffering());
      }
      tracks.follow(next, before);
    },
    jump(position) {
      if (!isClosed) playhead.jump(position);
    },
    close,
  };
}

/** Names the format of the stream, which its address may not show. */
const mimeTypeOf = (type = "") => (/hls|mpegurl/i.test(type) ? "application/x-mpegurl" : undefined);
