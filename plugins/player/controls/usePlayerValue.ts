import { useSyncExternalStore } from "react";
import { listenToPlayer } from "../core/controller/listenToPlayer";
import type { Player } from "../core/instance/Player";
import { playerManager } from "../core/playerManager";

/** Also a film that has just registered its player, or passed into an advert, is heard of by one of these. */
const listen = (onChange: () => void) =>
  listenToPlayer({
    source_changed: onChange,
    videoLoad: onChange,
    timeupdate: onChange,
    play: onChange,
    pause: onChange,
  });

/** Follows one thing of the playing film: its times are told several times a second, and draw only who shows them. */
export const usePlayerValue = <Value extends string | number | boolean>(
  read: (player: Player | null) => Value,
): Value => useSyncExternalStore(listen, () => read(playerManager.getInstanceController()));
