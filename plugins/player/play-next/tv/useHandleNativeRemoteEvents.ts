import type { RemoteKeyEvent } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { isAndroidTVPlatform, isTvOSPlatform } from "@sunvale/host/platform";
import { type RemoteKeyName, remoteKeyName } from "@sunvale/rendering/focus/keys";
import { useEffect } from "react";
import { playerManager } from "../../core/playerManager";

/** Seconds. */
const JUMP = 10;

const now = () => Number(playerManager.getCurrentTime());

const ACTIONS: { readonly [Name in RemoteKeyName]?: (repeat: number) => void } = {
  Play: () => playerManager.play(),
  Pause: () => playerManager.pause(),
  PlayPause(repeat) {
    if (repeat > 0) return;
    if (playerManager.getInstanceController()?.isPaused()) playerManager.play();
    else playerManager.pause();
  },
  FastForward() {
    if (now() + JUMP < Number(playerManager.getDuration())) playerManager.forward(JUMP);
  },
  Rewind() {
    if (now() - JUMP > 0) playerManager.rewind(JUMP);
  },
};

function onKeyDown({ keyCode, repeat }: RemoteKeyEvent) {
  const name = remoteKeyName(keyCode);
  if (name) ACTIONS[name]?.(repeat);
}

/** Handles the remote's media keys, since the overlay replaces the controls that otherwise do. */
export function useHandleNativeRemoteEvents(): void {
  const hasRemote = isAndroidTVPlatform() || isTvOSPlatform();
  useEffect(
    () => (hasRemote ? getHost().events.subscribe("onTvKeyDown", onKeyDown) : undefined),
    [hasRemote],
  );
}
