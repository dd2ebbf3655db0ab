import { playerManager } from "../playerManager";

/** Seconds. */
export const SKIP_TIME_BASE = 10;
export const MAX_SEEK_TIME = 600;
/** Milliseconds. */
export const ON_PRESS_RESET_DURATION = 2000;
export const ON_HOLD_INTERVAL = 500;

/** The values are the names of the player's methods. */
export const SEEK_TYPE = { FORWARD: "forward", REWIND: "rewind" } as const;

export type SeekType = (typeof SEEK_TYPE)[keyof typeof SEEK_TYPE];

/** Jumps in a direction; the distance grows with the number of steps. */
export function seekStep(direction: SeekType, step: number): void {
  const seconds = Math.min(MAX_SEEK_TIME, SKIP_TIME_BASE * step);
  playerManager.getInstanceController()?.[direction](seconds);
}
