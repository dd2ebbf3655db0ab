import { isRecord } from "@sunvale/config/values/isRecord";
import { from64 } from "@sunvale/foundation/values/base64";
import { toNumber } from "@sunvale/foundation/values/numbers";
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

/** Seconds after which tokens are renewed when neither they nor the server say how long they are good. */
const GUESSED_LIFETIME = 3600;

/**
 * When the tokens have to be renewed, in seconds since 1970. A guess must not end a sign-in: there is none for
 * tokens that cannot be renewed.
 */
export function computeRefreshDate(
  expiresIn: unknown,
  claims: Record<string, unknown> | undefined,
  isRenewable: boolean,
): number | undefined {
  const exp = Number(claims?.exp);
  // A new token that is over already says that the device's clock is ahead.
  const end = exp > unixTimestampFromNowAppendingTimestamp(0) ? exp : undefined;
  const lifetime = toNumber(expiresIn);
  if (lifetime === undefined && (end || !isRenewable)) return end;
  const date = unixTimestampFromNowAppendingTimestamp(lifetime ?? GUESSED_LIFETIME);
  return Math.min(end ?? date, date);
}
