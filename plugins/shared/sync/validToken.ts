import { valueAt } from "@sunvale/foundation/values/path";
import { renewTokens } from "../../login/plugin";

/**
 * Sends a request again with a renewed token if the service refuses the present one, which may have ended while the
 * viewer watched a film.
 */
export async function withValidToken<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  try {
    return await send();
  } catch (error) {
    if (valueAt(error, "response.status") !== 401 || !(await renewTokens())) throw error;
    return send();
  }
}
