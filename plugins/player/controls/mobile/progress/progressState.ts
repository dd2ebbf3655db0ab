import { formatTimeDisplay } from "../../playTime";
import type { ControlsPlayerState } from "../model";

/** What a progress bar shows. Times are in seconds; those of a live stream are negative, back from its edge. */
export interface ProgressState {
  /** What stands before and behind the bar; "" for nothing. */
  time: readonly [string, string];
  currentTime: number;
  sliderValues: { minimumValue: number; maximumValue: number; value: number };
}

/** Before the player has told anything. */
const NO_PROGRESS: ProgressState = {
  time: ["", ""],
  currentTime: 0,
  sliderValues: { minimumValue: 0, maximumValue: 0, value: 0 },
};

/** A film without a length has a bar that stays empty. */
const UNKNOWN_LENGTH = 9999;

export function vodProgressState(
  time: number,
  duration: number,
  showsRemaining: boolean,
): ProgressState {
  const value = duration > 0 ? Math.max(0, time) : 0;
  const second = showsRemaining
    ? `-${formatTimeDisplay(Math.max(0, duration - value))}`
    : formatTimeDisplay(duration);
  return {
    time: [formatTimeDisplay(value), second],
    currentTime: value,
    sliderValues: {
      minimumValue: 0,
      maximumValue: duration > 0 ? duration : UNKNOWN_LENGTH,
      value,
    },
  };
}

/** Whoever is this close to the edge of a live stream, in seconds, sees it live. */
const EDGE = 5;

export function calculateLiveProgressBarTime(seekableDuration: number, time: number): number {
  if (time <= -seekableDuration) return -seekableDuration;
  return time < -EDGE ? time : 0;
}

export function liveProgressState(time: number, seekableDuration: number): ProgressState {
  const value = Math.min(0, calculateLiveProgressBarTime(seekableDuration, time));
  return {
    time: [value === 0 ? "" : `-${formatTimeDisplay(-value)}`, ""],
    currentTime: value,
    sliderValues: { minimumValue: -seekableDuration, maximumValue: 0, value },
  };
}

/** How far a film must be dragged before the texts leave where it is, in seconds. */
const SAME_PLACE = 1;

/** Where the film is, or where the viewer drags it: a time as the slider counts it, or null. */
export function progressStateOf(
  { currentTime, duration, seekableDuration, isLive }: ControlsPlayerState,
  dragged: number | null,
  showsRemaining: boolean,
): ProgressState {
  const length = isLive ? seekableDuration : duration;
  if (currentTime === null || length === null) return NO_PROGRESS;
  if (isLive) return liveProgressState(dragged ?? -currentTime, length);
  const isElsewhere = dragged !== null && Math.abs(dragged - currentTime) > SAME_PLACE;
  return vodProgressState(isElsewhere ? dragged : currentTime, length, showsRemaining);
}
