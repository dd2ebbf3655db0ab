import { within } from "@sunvale/foundation/events/timeLimit";
import { createError } from "@sunvale/foundation/http/failures";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { asText } from "@sunvale/foundation/values/text";
import { isTokenExpired, nowInSeconds } from "../plugin-utils/tokenTime";
import { log_debug, log_error } from "./logger";
import type { OAuthDataModel } from "./oauth/dataModel";
import { refreshToken } from "./oauth/service";

/** Renews the tokens if they are due. Expired tokens that cannot be renewed count as refused. */
export async function performRefreshToken(model: OAuthDataModel): Promise<true> {
  const name = "performRefreshToken";
  try {
    const data = await model.getRefreshData();
    const { refresh_date_unix_timestamp: date, expires_in, refresh_token, refreshSource } = data;
    const time = Number.parseInt(date ?? "", 10);
    const isRenewable = Boolean(refresh_token && refreshSource?.source);
    // A date further away than the tokens' lifetime was stored while the device's clock was ahead.
    const isWrong = time > nowInSeconds() + Number(expires_in);
    const isOver = isTokenExpired(time) || (isRenewable && isWrong);
    if (isOver && !isRenewable) {
      throw createError(401, "The tokens are over, and there is no way to renew them");
    }
    if (!refresh_token || !date) {
      log_debug(`${name}: refresh token not exist or refresh_date_unix_timestamp not exist`, {
        date,
      });
    } else if (!isOver || isResting(refresh_token)) {
      log_debug(`${name}: token not expired, skipping`, { date });
    } else {
      log_debug(`${name}: before refresh`, { date, refreshSource });
      await refreshOnce(model, refresh_token);
    }
    return true;
  } catch (error) {
    log_error(`${name}: error message: ${messageOf(error)}`);
    throw error;
  }
}

/** Milliseconds for which a caller waits for a refresh; the refresh itself may take longer. */
const PATIENCE = 30_000;

/**
 * Running refreshes by their refresh token. Servers accept each token once, so later callers wait for the first
 * refresh.
 */
const refreshes = new Map<string, Promise<unknown>>();

async function refreshOnce(model: OAuthDataModel, token: string): Promise<void> {
  const running = refreshes.get(token);
  const [ended, failed] = running
    ? ["tokenObservable completed", "tokenObservable error msg"]
    : ["refreshToken response", "refreshToken error"];
  try {
    await within(PATIENCE, running ?? startRefresh(model, token));
    log_debug(`performRefreshToken: ${ended}`);
  } catch (error) {
    log_error(`performRefreshToken: ${failed}: ${messageOf(error)}`);
    throw error;
  }
}

/**
 * Milliseconds for which tokens that had ended when they arrived are not renewed again. Short, since the service may
 * really refuse them soon.
 */
const REST = 60_000;

/** The refresh token that came with the last ones of that kind, and when. Each request would renew them otherwise. */
let ended = { token: "", at: 0 };

const isResting = (token: string) => token === ended.token && performance.now() - ended.at < REST;

function startRefresh(model: OAuthDataModel, token: string): Promise<unknown> {
  const refresh = refreshToken(model)
    .then((data) => {
      if (!isTokenExpired(Number(data?.refresh_date_unix_timestamp))) return;
      ended = { token: asText(data?.refresh_token) ?? token, at: performance.now() };
    })
    .finally(() => refreshes.delete(token));
  refreshes.set(token, refresh);
  return refresh;
}
