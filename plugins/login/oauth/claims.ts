import { isRecord } from "@sunvale/config/values/isRecord";
import { from64 } from "@sunvale/foundation/values/base64";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { unixTimestampFromNowAppendingTimestamp } from "../../plugin-utils/tokenTime";
import { log_warning } from "../logger";

/** The claims of a signed token. Servers may also issue opaque tokens, which have none. */
export function parseClaims(token: unknown): Record<string, unknown> | undefined {
  try {
    const claims: unknown = JSON.parse(from64(String(token).split(".")[1] ?? ""));
    if (isRecord(claims)) return claims;
  } catch {
    // Logged below
  }
  log_warning("parseClaims: failed to decode JWT token, skipping claims extraction");
}

/** Seconds after which tokens are renewed when neither they nor the server name a lifetime. */
const GUESSED_LIFETIME = 3600;

/**
 * When the tokens have to be renewed, in seconds since 1970. The guessed lifetime applies only to tokens that can be
 * renewed: for others it would end the sign-in.
 */
export function computeRefreshDate(
  expiresIn: unknown,
  claims: Record<string, unknown> | undefined,
  isRenewable: boolean,
): number | undefined {
  const exp = Number(claims?.exp);
  // A new token that has expired already means that the device's clock is ahead.
  const end = exp > unixTimestampFromNowAppendingTimestamp(0) ? exp : undefined;
  const lifetime = toNumber(expiresIn);
  if (lifetime === undefined && (end || !isRenewable)) return end;
  const date = unixTimestampFromNowAppendingTimestamp(lifetime ?? GUESSED_LIFETIME);
  return Math.min(end ?? date, date);
}
