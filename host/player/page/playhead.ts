import type { PlayerViewEvents } from "../contract";
import { isFed, type StreamPlayer } from "./stream";
import { createTimeline } from "./timeline";

export type Report = <Name extends keyof PlayerViewEvents>(
  name: Name,
  event: PlayerViewEvents[Name],
) => void;

/** Moves a film, and tells where it is. */
export function createPlayhead(player: StreamPlayer, video: HTMLVideoElement, report: Report) {
  const timeline = createTimeline(player, video);
  /** Where a jump leads that has not arrived yet. */
  let target: number | undefined;
  /** Asked for while the first picture was on its way, the jump waits for that. */
  let isLate = false;
  let hasStarted = false;
  let isPaused = false;
  let isPlaying = false;
  let rate = 1;
  const describe = () => timeline.describe(target);

  function play() {
    video.play()?.catch((error: unknown) => {
      // Until the viewer has touched the page, browsers may refuse to start a film with sound.
      if (error instanceof DOMException && error.name === "NotAllowedError") {
        report("onPlayerPause", null);
      }
    });
  }

  function move() {
    if (target !== undefined) video.currentTime = timeline.toMedia(target);
  }

  function follow() {
    if (target === undefined || video.seeking || video.readyState < video.HAVE_CURRENT_DATA) return;
    if (isLate) {
      isLate = false;
      move();
      return;
    }
    const seekTime = target;
    target = undefined;
    report("onPlayerSeekComplete", { ...describe(), seekTime });
  }

  for (const event of ["loadeddata", "seeked"]) video.addEventListener(event, follow);
  video.addEventListener("playing", () => {
    follow();
    if (!isPlaying) report("onPlayerResume", null);
    isPlaying = true;
  });
  video.addEventListener("pause", () => {
    // A film also stops at its end, and for a moment when the library wakes a set that got stuck.
    if (video.ended || !video.paused) return;
    isPlaying = false;
    report("onPlayerPause", null);
  });
  video.addEventListener("timeupdate", () => {
    follow();
    if (hasStarted) report("onVideoProgress", describe());
  });
  video.addEventListener("ended", () => report("onVideoEnd", {}));
  video.addEventListener("ratechange", () => {
    const playbackRate = player.getPlaybackRate();
    if (playbackRate !== rate) report("onPlaybackRateChange", { playbackRate });
    rate = playbackRate;
  });

  return {
    /** Call it before any picture is fetched, so that the first one is already the one wanted. */
    start() {
      report("onVideoLoad", timeline.describe(target ?? 0));
      hasStarted = true;
      if (!isFed(player)) move();
      else if (target !== undefined) player.updateStartTime(timeline.toMedia(target));
      if (!isPaused) play();
    },
    jump(position: number) {
      target = position;
      void Promise.resolve().then(() =>
        report("onPlayerSeekStart", { ...describe(), seekTime: position }),
      );
      if (video.readyState > video.HAVE_NOTHING) move();
      else isLate = hasStarted;
      // After its end a film goes on from wherever the viewer goes back to.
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
