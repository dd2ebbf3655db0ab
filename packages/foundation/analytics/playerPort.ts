import type { AppStateName } from "@sunvale/host/contract";
import type { FeedEntry } from "../pipes/model";

/** What the rest of the app asks of the player that is active. */
export interface ActivePlayer {
  getEntry(): FeedEntry | null | undefined;
  getPluginConfiguration(): Record<string, unknown> | null | undefined;
}

export interface ActivePlayerManager {
  /** Seconds; nothing while no player is active. */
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
