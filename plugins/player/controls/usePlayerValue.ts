import { useSyncExternalStore } from "react";
import { listenToPlayer } from "../core/controller/listenToPlayer";
import type { Player } from "../core/instance/Player";
import { playerManager } from "../core/playerManager";

function listen(onChange: () => void) {
  // The player around the caller registers in the same turn, but later.
  queueMicrotask(onChange);
  return listenToPlayer({
    source_changed: onChange,
    videoLoad: onChange,
    timeupdate: onChange,
    play: onChange,
    pause: onChange,
  });
}

/** Follows one thing of the playing film: its times are told several times a second, and draw only who shows them. */
export const usePlayerValue = <Value extends string | number | boolean | Player | null>(
  read: (player: Player | null) => Value,
): Value => useSyncExternalStore(listen, () => read(playerManager.getInstanceController()));
