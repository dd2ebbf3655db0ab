import { wait } from "@sunvale/foundation/events/timeLimit";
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
