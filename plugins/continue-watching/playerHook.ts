import { isEntryLive } from "@sunvale/foundation/analytics/live";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { logger, sendDebugTrackingLog } from "./records";
import { TrackedItem } from "./TrackedItem";

/**
 * Starts a film where the viewer left it, and tracks their position from there. `isCaughtUp` is false if they may have
 * left it at another position on another device.
 */
export function playerHook(
  entry: FeedEntry,
  callback: (result: HookResult) => void,
  configuration?: unknown,
  isCaughtUp = true,
): void {
  logger.debug("playerHook: Starting Player Hook invocation");
  if (isEntryLive(entry)) {
    logger.debug("startLiveFlow: Player Hook finished, video is live, no need to track");
    callback({ payload: entry, success: true });
    return;
  }
  let tracker: TrackedItem | undefined;
  try {
    tracker = new TrackedItem(entry, configuration, isCaughtUp);
    tracker.track();
    const payload = tracker.getPlayerItemPayload();
    sendDebugTrackingLog(
      "playerHook: Player Hook finished, video payload was prepared for",
      payload,
    );
    callback({ payload, success: true });
  } catch (error) {
    tracker?.removeListeners();
    logger.debug(`playerHook: Error, message: ${messageOf(error)}`);
    callback({ payload: entry, success: false });
  }
}
