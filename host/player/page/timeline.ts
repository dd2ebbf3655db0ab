import type { PlaybackReport } from "../contract";
import type { StreamPlayer } from "./stream";

/** Positions as the app counts them: from the film's start, or back from the edge of a live stream. */
export function createTimeline(player: StreamPlayer, video: HTMLVideoElement) {
  /** Converts in both directions. */
  const convert = (time: number) =>
    player.isLive() ? Math.max(0, player.seekRange().end - time) : time;
  return {
    toMedia: convert,
    /** `position` is the target of a jump that has not finished. */
    describe(position = convert(video.currentTime)): PlaybackReport {
      const { start, end } = player.seekRange();
      const isLive = player.isLive();
      return {
        currentTime: position,
        duration: isLive ? 0 : end || video.duration || 0,
        seekableDuration: isLive ? end - start : end,
        isLive,
      };
    },
  };
}
