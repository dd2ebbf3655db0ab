import type { PlaybackReport } from "../contract";
import type { StreamPlayer } from "./stream";

/** Positions as the app counts them: from the film's start, or back from the edge of a live stream. */
export function createTimeline(player: StreamPlayer, video: HTMLVideoElement) {
  /** Its own inverse. */
  const convert = (time: number) =>
    player.isLive() ? Math.max(0, player.seekRange().end - time) : time;
  return {
    toMedia: convert,
    /** `position` is where a jump leads that has not arrived yet. */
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
