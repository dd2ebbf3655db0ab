import { statusOf } from "../http/failures";

/** Renews the viewer's token if it has ended. Returns false if it cannot be renewed; fails if it may succeed later. */
type Renewal = () => Promise<boolean>;

let renewal: Renewal = async () => false;

/** Called by the plugin that signs viewers in. */
export const registerTokenRenewal = (renew: Renewal): void => {
  renewal = renew;
};

export const renewToken: Renewal = () => renewal();

/**
 * Sends a request again with a renewed token if the service refuses the present one, which may have ended while the
 * viewer was away or watched a film.
 */
export async function withValidToken<Answer>(
  send: () => Promise<Answer>,
  renew = renewToken,
): Promise<Answer> {
  try {
    return await send();
  } catch (error) {
    if (statusOf(error) !== 401 || !(await renew())) throw error;
    return send();
  }
}
