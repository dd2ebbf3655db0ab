import { within } from "../events/timeLimit";
import { statusOf } from "../http/failures";

/** Renews the viewer's token if it has ended. Returns false if it cannot be renewed; fails if it may succeed later. */
type Renewal = () => Promise<boolean>;

let renewal: Renewal = async () => false;

/** Called by the plugin that signs viewers in. */
export const registerTokenRenewal = (renew: Renewal): void => {
  renewal = renew;
};

/** Milliseconds. The rest of a screen waits for a feed, and the viewer for a film; what has failed may be repeated. */
const PATIENCE = 5000;

/**
 * Sends a request again with a renewed token if the service refuses the present one, which may have ended while the
 * viewer was away or watched a film.
 */
export async function withValidToken<Answer>(
  send: () => Promise<Answer>,
  renew: Renewal = () => within(PATIENCE, renewal()),
): Promise<Answer> {
  try {
    return await send();
  } catch (error) {
    if (statusOf(error) !== 401 || !(await renew())) throw error;
    return send();
  }
}
