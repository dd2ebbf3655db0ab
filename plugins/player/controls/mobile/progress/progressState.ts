import { formatTimeDisplay } from "../../playTime";
import type { ControlsPlayerState } from "../model";

/**
 * The values of a progress bar. Times are in seconds; those of a live stream are negative, counted back from its
 * edge.
 */
export interface ProgressState {
  /** The texts before and after the bar; "" for none. */
  time: readonly [string, string];
  currentTime: number;
  sliderValues: { minimumValue: number; maximumValue: number; value: number };
}

/** The values before the player has reported any times. */
const NO_PROGRESS: ProgressState = {
  time: ["", ""],
  currentTime: 0,
  sliderValues: { minimumValue: 0, maximumValue: 0, value: 0 },
};

/** The bar of a film without a length stays practically empty. */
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

/** Seconds behind the edge of a live stream within which it counts as live. */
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

/** Seconds that a film must be dragged before the texts show the new position. */
const SAME_PLACE = 1;

/**
 * The values for the film's position, or for the one to which the viewer drags it: `dragged` is a time of the
 * slider, or null.
 */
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
