/*
 * Connects the media keys of a television remote to the player with the given id. Key events come
 * from the host and not from a focused element; the first press acts at once, and for the two
 * seeking keys it also starts a hold that jumps repeatedly until a key is released.
 */
import { useRunIfLongPress } from "@sunvale/foundation/navigation/hooks";
import type { RemoteKeyEvent } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { type RemoteKeyName, remoteKeyName } from "@sunvale/rendering/focus/keys";
import { useEffect } from "react";
import type { PlayerId } from "../../core/model";
import { playerManager } from "../../core/playerManager";
import { useSeek } from "../../core/seeking/useSeek";

/** A player that has not reported a state yet counts as playing, since it is about to. */
function isPlaying(playerId: PlayerId | undefined): boolean {
  // Without a registered player there is no state and the answer is false, while an empty state
  // gives true.
  const state = playerManager.getPlayerWithId(playerId)?.getState();
  return Boolean(state) && state?.paused !== true;
}

/** Handles the remote's media keys, wherever the focus is. */
export function useHandleNativeRemoteEvents(playerId: PlayerId | undefined): void {
  const seek = useSeek();
  const hold = useRunIfLongPress();

  useEffect(() => {
    const play = () => playerManager.play(playerId);
    const pause = () => playerManager.pause(playerId);
    // The single jump comes first, so a short press has its effect without delay. Any earlier hold
    // is cancelled before the new one starts, or two keys pressed together would both go on
    // jumping.
    const jump = (once: () => void, repeatedly: () => void) => () => {
      once();
      hold.cancelAll();
      hold.onPress(repeatedly);
    };
    const actions: { readonly [Name in RemoteKeyName]?: () => void } = {
      Play: play,
      Pause: pause,
      PlayPause: () => (isPlaying(playerId) ? pause() : play()),
      FastForward: jump(seek.onForwardPress, seek.onForwardLongPress),
      Rewind: jump(seek.onRewindPress, seek.onRewindLongPress),
    };
    const onKeyDown = ({ keyCode, repeat }: RemoteKeyEvent) => {
      const name = remoteKeyName(keyCode);
      // A held key keeps sending events with a rising repeat count. Only the first counts, since
      // otherwise the key for both would switch back and forth.
      if (name && repeat === 0) actions[name]?.();
    };
    const onKeyUp = ({ keyCode }: RemoteKeyEvent) => {
      const name = remoteKeyName(keyCode);
      hold.cancelAll();
      if (name === "FastForward" || name === "Rewind") seek.onForwardPressOut();
    };
    const { events } = getHost();
    const subscriptions = [
      events.subscribe("onTvKeyDown", onKeyDown),
      events.subscribe("onTvKeyUp", onKeyUp),
    ];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }, [playerId, seek, hold]);
}
