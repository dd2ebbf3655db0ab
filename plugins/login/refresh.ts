import { messageOf } from "@sunvale/foundation/values/messageOf";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import { describeError } from "../plugin-utils/failures";
import { isTokenExpired } from "../plugin-utils/tokenTime";
import { log_debug, log_error } from "./logger";
import type { OAuthDataModel } from "./oauth/dataModel";
import { refreshToken } from "./oauth/service";

/** Renews the tokens if their time is over. */
export async function performRefreshToken(model: OAuthDataModel): Promise<true> {
  const name = "performRefreshToken";
  try {
    const data = await model.getRefreshData();
    const { refresh_date_unix_timestamp: date, refresh_token, refreshSource } = data;
    if (!refresh_token || !date) {
      log_debug(`${name}: refresh token not exist or refresh_date_unix_timestamp not exist`, {
        date,
      });
    } else if (!isTokenExpired(Number.parseInt(date, 10))) {
      log_debug(`${name}: token not expired, skipping`, { date });
    } else {
      log_debug(`${name}: before refresh`, { date, refreshSource });
      await refreshOnce(model);
    }
    return true;
  } catch (error) {
    log_error(`${name}: error message: ${messageOf(error)}`);
    throw error;
  }
}

/** By the provider of the sign-in. Servers take a refresh token once: whoever comes later waits for the first. */
const refreshes = new Map<string | undefined, Promise<unknown>>();

async function refreshOnce(model: OAuthDataModel): Promise<void> {
  const running = refreshes.get(model.authProvider);
  const [ended, failed] = running
    ? ["tokenObservable completed", "tokenObservable error msg"]
    : ["refreshToken response", "refreshToken error"];
  try {
    await (running ?? startRefresh(model));
    log_debug(`performRefreshToken: ${ended}`);
  } catch (error) {
    log_error(`performRefreshToken: ${failed}: ${messageOf(error)}`);
    throw error;
  }
}

function startRefresh(model: OAuthDataModel): Promise<unknown> {
  const { authProvider } = model;
  const refresh = refreshToken(model).finally(() => refreshes.delete(authProvider));
  refreshes.set(authProvider, refresh);
  return refresh;
}

const REFUSALS = [
  "invalid_grant",
  "invalid_token",
  "invalid_client",
  "unauthorized_client",
  "access_denied",
];

/**
 * Whether the server itself ends the sign-in. A network that is late, a server in trouble, or the page of a
 * hotel's network in its place, says nothing of it.
 */
export function isRefusal(error: unknown): boolean {
  const { status = 200, code } = describeError(error);
  if (code) return status < 500 && REFUSALS.includes(code);
  const isPage = Boolean(asText(valueAt(error, "response.data")));
  return (status === 400 || status === 401) && !isPage;
}
