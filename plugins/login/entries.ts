import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { valueAt } from "@sunvale/foundation/values/path";
import { log_debug } from "./logger";

/**
 * Whether an entry requires a sign-in. A hook gives the payload that it is about to open; without extensions of its
 * own the payload's parent decides.
 */
export function isAuthenticationRequired(given: FeedEntry | { payload: unknown }): boolean {
  const setting = "extensions.requires_authentication";
  if (!("payload" in given)) {
    const isRequired = getBoolFromConfigValue(valueAt(given, setting));
    log_debug(`Payload entry is requires_authentication: ${isRequired}`);
    return isRequired;
  }
  const { payload } = given;
  const owner = memberOf(payload, "extensions") ? payload : memberOf(payload, "parent");
  const value = valueAt(owner, setting);
  log_debug(`setupEnvironment: Hook finished, authentication required: ${value}`);
  return getBoolFromConfigValue(value);
}

export function isVideoEntry(entry: unknown): boolean {
  const isVideo = valueAt(entry, "type.value") === "video";
  log_debug(`Payload entry is_video_entry: ${isVideo}`);
  return isVideo;
}
