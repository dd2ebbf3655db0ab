import { createListeners } from "@sunvale/host/listeners";
import { useSyncExternalStore } from "react";
import type { Player } from "../../core/instance/Player";
import type { LoadEvent, MediaEvent, PlaybackListener, PlayheadUpdate } from "../../core/model";
import type { ControlsPlayerState, PlayerStateSource } from "./model";

const UNKNOWN: ControlsPlayerState = {
  currentTime: null,
  duration: null,
  seekableDuration: null,
  isLive: null,
  isBuffering: false,
  isPaused: false,
};

/** Keeps what a player tells of its film; `follow` has it hear another player, and gives the way out. */
export function createPlayerState() {
  let state = UNKNOWN;
  const changes = createListeners<void>();
  const change = (news: Partial<ControlsPlayerState>) => {
    state = { ...state, ...news };
    changes.send();
  };
  const takeTimes = (report: PlayheadUpdate | LoadEvent) => {
    // Devices do not say in each report what stays the same.
    const { seekableDuration = state.seekableDuration, isLive = state.isLive } = report;
    const { currentTime, duration } = report;
    change({ currentTime, duration, seekableDuration, isLive });
  };
  // Not every player says more than that it waits.
  const takeBuffering = (isBuffering: boolean) => (event: MediaEvent) => {
    const currentTime = event?.currentTime;
    change({ isBuffering, ...(typeof currentTime === "number" && { currentTime }) });
  };
  const listener: PlaybackListener = {
    onTimeUpdate: takeTimes,
    onVideoLoad: takeTimes,
    onBufferStart: takeBuffering(true),
    onBufferComplete: takeBuffering(false),
    onPause: () => change({ isPaused: true }),
    onPlay: () => change({ isPaused: false }),
  };
  const source: PlayerStateSource = { get: () => state, subscribe: changes.subscribe };
  return {
    ...source,
    follow(player: Player) {
      state = { ...state, seekableDuration: null, isLive: null };
      return player.addListener({ id: "mobile-transport-controls", listener });
    },
  };
}

const ignoreNews = () => () => {};

/**
 * Follows what is read of the playing film; nothing is drawn again while that stays the same, nor for who is not seen.
 */
export const usePlayerState = <Value>(
  { get, subscribe }: PlayerStateSource,
  read: (state: ControlsPlayerState) => Value,
  isSeen = true,
): Value => useSyncExternalStore(isSeen ? subscribe : ignoreNews, () => read(get()));
