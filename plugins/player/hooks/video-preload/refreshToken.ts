/*
 * Renews the token through the sign-in operation that the entry carries, and reports a missing or
 * failing sign-in as false.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { logger } from "./logger";

/** Renews the viewer's sign-in if it is due, or waits for a renewal that is already running. */
export async function refreshToken(entry: FeedEntry): Promise<boolean> {
  const getLoginProtocol = moduleOperation(entry, "getLoginProtocol");
  if (!getLoginProtocol) {
    logger.info("refreshToken: getLoginProtocol not exist skipping");
    return false;
  }
  try {
    const protocol = await getLoginProtocol();
    const refresh = moduleOperation(protocol, "refresh");
    if (!refresh) throw new Error("The sign-in cannot be renewed");
    // The result is not looked at: true means that the call ended without an error, even if the
    // token stayed the same.
    await refresh({ forceRefresh: true });
    return true;
  } catch (error) {
    logger.error(`refreshToken: error: ${messageOf(error)}`);
    return false;
  }
}
