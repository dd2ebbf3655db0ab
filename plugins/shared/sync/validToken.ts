import { wait } from "@sunvale/foundation/events/timeLimit";
import { valueAt } from "@sunvale/foundation/values/path";
import { renewTokens } from "../../login/plugin";
import { isSigningOut } from "../../plugin-utils/signOutPort";

/** Milliseconds. */
const MOMENT = 700;

/**
 * Renews the token for what the viewer has just done. Whoever closes a film often leaves the app next, and a device that
 * ends the app during a renewal signs them out.
 */
export async function renewSoon(): Promise<boolean> {
  if (!isSigningOut()) await wait(MOMENT);
  return renewTokens();
}

/**
 * Sends a request again with a renewed token if the service refuses the present one, which may have ended while the
 * viewer watched a film.
 */
export async function withValidToken<Answer>(
  send: () => Promise<Answer>,
  renew = renewTokens,
): Promise<Answer> {
  try {
    return await send();
  } catch (error) {
    if (valueAt(error, "response.status") !== 401 || !(await renew())) throw error;
    return send();
  }
}
