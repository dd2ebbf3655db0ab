import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { valueAt } from "@sunvale/foundation/values/path";
import { log_debug } from "./logger";

/** Whether an entry asks for a sign-in, or what a hook is about to open: that one may leave it to its parent. */
export function isAuthenticationRequired(given: FeedEntry | { payload: unknown }): boolean {
  const setting = "extensions.requires_authentication";
  if (!("payload" in given)) {
    const isRequired = Boolean(valueAt(given, setting));
    log_debug(`Payload entry is requires_authentication: ${isRequired}`);
    return isRequired;
  }
  const { payload } = given;
  const owner = memberOf(payload, "extensions") ? payload : memberOf(payload, "parent");
  const value = valueAt(owner, setting);
  log_debug(`setupEnvironment: Hook finished, authentication required: ${value}`);
  return Boolean(value);
}

export function isVideoEntry(entry: unknown): boolean {
  const isVideo = valueAt(entry, "type.value") === "video";
  log_debug(`Payload entry is_video_entry: ${isVideo}`);
  return isVideo;
}
