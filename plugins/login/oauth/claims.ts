import { isRecord } from "@sunvale/config/values/isRecord";
import { from64 } from "@sunvale/foundation/values/base64";
import { unixTimestampFromNowAppendingTimestamp } from "../../plugin-utils/tokenTime";
import { log_warning } from "../logger";

/** What a signed token says; servers may also give tokens that say nothing to anybody else. */
export function parseClaims(token: unknown): Record<string, unknown> | undefined {
  try {
    const claims: unknown = JSON.parse(from64(String(token).split(".")[1] ?? ""));
    if (isRecord(claims)) return claims;
  } catch {
    // Told below
  }
  log_warning("parseClaims: failed to decode JWT token, skipping claims extraction");
}

/** When the tokens have to be renewed, in seconds since 1970. */
export function computeRefreshDate(
  expiresIn: unknown,
  claims: Record<string, unknown> | undefined,
): number {
  const date = unixTimestampFromNowAppendingTimestamp(expiresIn);
  const end = Number(claims?.exp) || date;
  return Math.min(end, date);
}
