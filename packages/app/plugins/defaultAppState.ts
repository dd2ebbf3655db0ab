import { getActivePlayerManager } from "@sunvale/foundation/analytics/playerPort";
import type { AppStateName } from "@sunvale/host/contract";

/** Tells the player when the app leaves the foreground and when it comes back. */
export const defaultAppState = {
  isAppStateListener: true,
  weight: 0,
  async run(
    nextState: AppStateName,
    _configuration?: unknown,
    { previousAppState }: { previousAppState?: AppStateName } = {},
  ): Promise<true> {
    const previous = previousAppState ?? (nextState === "active" ? "inactive" : "active");
    if (previous !== nextState) getActivePlayerManager()?.appStateChange(nextState, previous);
    return true;
  },
};
