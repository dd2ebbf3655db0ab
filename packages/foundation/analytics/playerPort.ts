import type { AppStateName } from "@sunvale/host/contract";
import type { FeedEntry } from "../pipes/model";

/** The parts of the active player that the rest of the app uses. */
export interface ActivePlayer {
  getEntry(): FeedEntry | null | undefined;
  getPluginConfiguration(): Record<string, unknown> | null | undefined;
}

export interface ActivePlayerManager {
  /** In seconds; undefined while no player is active. */
  getDuration(): number | null | undefined;
  getActivePlayer(): ActivePlayer | null | undefined;
  appStateChange(nextState: AppStateName, previousState: AppStateName): unknown;
}

let manager: ActivePlayerManager | undefined;

/** The player manager registers itself when it is loaded. */
export function registerPlayerManager(playerManager: ActivePlayerManager | undefined): void {
  manager = playerManager;
}

export const getActivePlayerManager = (): ActivePlayerManager | undefined => manager;
