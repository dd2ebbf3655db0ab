import { useSyncExternalStore } from "react";
import type { Player } from "../core/instance/Player";
import { playerManager } from "../core/playerManager";

/** Follows one thing of the playing film: its times are told several times a second, and draw only who shows them. */
export const usePlayerValue = <Value extends string | number | boolean | Player | null>(
  read: (player: Player | null) => Value,
): Value =>
  useSyncExternalStore(playerManager.subscribe, () => read(playerManager.getInstanceController()));
