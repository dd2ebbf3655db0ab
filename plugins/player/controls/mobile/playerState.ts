import { createListeners } from "@sunvale/host/listeners";
import { useSyncExternalStore } from "react";
import type { Player } from "../../core/instance/Player";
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
  const source: PlayerStateSource = { get: () => state, subscribe: changes.subscribe };
  return {
    ...source,
    follow(player: Player) {
      const take = () => {
        state = {
          currentTime: player.getPosition(),
          duration: player.getDuration(),
          seekableDuration: player.getSeekableDuration(),
          isLive: player.isLive(),
          isBuffering: player.isBuffering() === true,
          isPaused: player.isPaused(),
        };
        changes.send();
      };
      take();
      return player.subscribe(take);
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
