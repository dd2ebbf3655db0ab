import type { PlayerViewEvents } from "../contract";
import { isFed, type StreamPlayer } from "./stream";
import { createTimeline } from "./timeline";

export type Report = <Name extends keyof PlayerViewEvents>(
  name: Name,
  event: PlayerViewEvents[Name],
) => void;

/** Seconds by which a jump may miss its target. */
const MISS = 1.5;
const TRIES = 3;

/** Moves a film's position, and reports it. */
export function createPlayhead(player: StreamPlayer, video: HTMLVideoElement, report: Report) {
  const timeline = createTimeline(player, video);
  /** A jump that has not finished: its target as the app counts positions, and as the video element does. */
  let jump: { position: number; time: number; tries: number } | undefined;
  let hasStarted = false;
  let isPaused = false;
  let isPlaying = false;
  let rate = 1;
  const describe = () => timeline.describe(jump?.position);

  function play() {
    video.play()?.catch((error: unknown) => {
      // Until the viewer has touched the page, browsers may refuse to start a film with sound.
      if (error instanceof DOMException && error.name === "NotAllowedError") {
        report("onPlayerPause", null);
      }
    });
  }

  function move() {
    if (!jump || video.readyState === video.HAVE_NOTHING) return;
    jump.tries++;
    video.currentTime = jump.time;
  }

  function arrive() {
    if (!jump || video.seeking || video.readyState < video.HAVE_CURRENT_DATA) return;
    // Data that was already loading when the jump began can make the library miss the target.
    const isAstray = Math.abs(video.currentTime - jump.time) > MISS;
    if (isAstray && jump.tries < TRIES) {
      move();
      return;
    }
    const seekTime = jump.position;
    jump = undefined;
    report("onPlayerSeekComplete", { ...describe(), seekTime });
  }

  for (const event of ["loadeddata", "seeked"]) video.addEventListener(event, arrive);
  video.addEventListener("playing", () => {
    arrive();
    // The event comes late: the viewer may have paused the film again.
    if (isPlaying || video.paused) return;
    isPlaying = true;
    report("onPlayerResume", null);
  });
  video.addEventListener("pause", () => {
    // The video element also pauses at the film's end, and for a moment when the library resolves a stall.
    if (video.ended || !video.paused) return;
    isPlaying = false;
    report("onPlayerPause", null);
  });
  video.addEventListener("timeupdate", () => {
    arrive();
    if (hasStarted) report("onVideoProgress", describe());
  });
  video.addEventListener("ended", () => report("onVideoEnd", {}));
  video.addEventListener("ratechange", () => {
    const playbackRate = player.getPlaybackRate();
    if (playbackRate !== rate) report("onPlaybackRateChange", { playbackRate });
    rate = playbackRate;
  });

  return {
    /** Call it before any video is fetched, so that loading begins at the wanted position. */
    start() {
      report("onVideoLoad", timeline.describe(jump?.position ?? 0));
      hasStarted = true;
      if (jump) {
        jump.time = timeline.toMedia(jump.position);
        if (isFed(player)) player.updateStartTime(jump.time);
      }
      if (!isPaused) play();
    },
    jump(position: number) {
      jump = { position, time: timeline.toMedia(position), tries: 0 };
      void Promise.resolve().then(() =>
        report("onPlayerSeekStart", { ...describe(), seekTime: position }),
      );
      move();
      // A film that has ended plays again when the viewer jumps back.
      if (hasStarted && !isPaused && video.paused) play();
    },
    pause(wanted: boolean) {
      isPaused = wanted;
      if (!hasStarted) return;
      if (wanted) video.pause();
      else play();
    },
  };
}
