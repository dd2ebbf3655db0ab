import { useSyncExternalStore } from "react";
import type { Player } from "../core/instance/Player";
import { playerManager } from "../core/playerManager";

/**
 * Subscribes to one value of the playing film. Its times change several times a second, and redraw only the
 * components that show them.
 */
export const usePlayerValue = <Value extends string | number | boolean | Player | null>(
  read: (player: Player | null) => Value,
): Value =>
  useSyncExternalStore(playerManager.subscribe, () => read(playerManager.getInstanceController()));
