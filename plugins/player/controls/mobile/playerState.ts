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

/**
 * Stores the state of a player's film. `follow` subscribes to another player, and returns the function that ends
 * that.
 */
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
 * Subscribes to a value of the playing film's state. The component is drawn again only when the value changes, and
 * never while it is not visible.
 */
export const usePlayerState = <Value>(
  { get, subscribe }: PlayerStateSource,
  read: (state: ControlsPlayerState) => Value,
  isSeen = true,
): Value => useSyncExternalStore(isSeen ? subscribe : ignoreNews, () => read(get()));
