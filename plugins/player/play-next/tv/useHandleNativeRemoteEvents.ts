import type { RemoteKeyEvent } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { isAndroidTVPlatform, isTvOSPlatform } from "@sunvale/host/platform";
import { keyEventMapper } from "@sunvale/rendering/focus/keys";
import { useEffect } from "react";
import { playerManager } from "../../core/playerManager";

/** Seconds. */
const JUMP = 10;

const COMMANDS = new Map<string | undefined, () => void>([
  ["Play", () => playerManager.play()],
  ["Pause", () => playerManager.pause()],
  [
    "PlayPause",
    () => {
      if (playerManager.getInstanceController()?.isPaused()) playerManager.play();
      else playerManager.pause();
    },
  ],
  [
    "FastForward",
    () => {
      const left = Number(playerManager.getDuration()) - Number(playerManager.getCurrentTime());
      if (left > JUMP) playerManager.forward(JUMP);
    },
  ],
  [
    "Rewind",
    () => {
      if (Number(playerManager.getCurrentTime()) > JUMP) playerManager.rewind(JUMP);
    },
  ],
]);

const onKeyDown = ({ keyCode }: RemoteKeyEvent) => COMMANDS.get(keyEventMapper(keyCode).code)?.();

/** The film's own controls are hidden by the overlay, which answers the remote's media keys in their place. */
export function useHandleNativeRemoteEvents(): void {
  const hasRemote = isAndroidTVPlatform() || isTvOSPlatform();
  useEffect(
    () => (hasRemote ? getHost().events.subscribe("onTvKeyDown", onKeyDown) : undefined),
    [hasRemote],
  );
}
