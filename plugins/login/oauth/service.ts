import { isRecord } from "@sunvale/config/values/isRecord";
import type { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { textFrom } from "@sunvale/foundation/values/fromOutside";
import type { DataSource } from "../../plugin-utils/pipesClientService";
import { finishWork } from "../../plugin-utils/signOutPort";
import { nowInSeconds } from "../../plugin-utils/tokenTime";
import { log_debug } from "../logger";
import { computeRefreshDate, parseClaims } from "./claims";
import type { OAuthDataModel } from "./dataModel";
import { endSignIn, inTurn } from "./endSignIn";
import { buildOAuthRequest, performOAuthRequest } from "./request";

type Values = Record<string, unknown>;

/**
 * Milliseconds. Long, since a server may invalidate the refresh token well before it answers with the new one; but
 * until this request ends, nobody can send another one.
 */
const REFRESH_TIMEOUT = 60_000;
/** Milliseconds. Short, since the viewer stays signed in until this request has ended. */
const SIGN_OUT_TIMEOUT = 5_000;

/** Asks for a code that the viewer confirms on another device. */
export async function getDevicePin(
  model: OAuthDataModel,
  headers?: Values | null,
): Promise<Values> {
  const { deviceSource, clientId, scope, deviceId, ...contexts } = await model.getDevicePinData();
  const dataSource = requireSource("deviceSource", deviceSource);
  log_debug("getDevicePin: before", { deviceSource });
  const bodyParams = { deviceId, ...clientOf(clientId), ...(scope && { scope }) };
  const request = buildOAuthRequest({ dataSource, bodyParams, headers, ...contexts });
  const response = await askForRecord("getDevicePin", request);
  await model.saveDevicePinResponseData(response);
  log_debug("getDevicePin: completed", { clientId, deviceId });
  return response;
}

/** Signs the viewer in; fails until they have confirmed the code. */
export async function getDeviceToken(model: OAuthDataModel, deviceCode: string): Promise<string> {
  const { tokenSource, clientId, deviceId, ...contexts } = await model.getDeviceTokenData();
  const dataSource = requireSource("tokenSource", tokenSource);
  const bodyParams = {
    grant_type: "urn:ietf:params:oauth:grant-type:device_code",
    device_code: deviceCode,
    ...clientOf(clientId),
  };
  const request = buildOAuthRequest({ dataSource, bodyParams, ...contexts });
  const response = await askForTokens("getDeviceToken", request);
  log_debug("getDeviceToken: got response", { clientId });
  // The last viewer is still signed in if a gateway refused to renew their tokens. This one may be somebody else.
  if (await model.getAccessToken()) await logout(model).catch(() => {});
  const isRenewable = Boolean(response.refresh_token && model.endPointData.refreshSource?.source);
  await model.saveLoginData(toLoginData({ ...response, deviceId }, isRenewable));
  log_debug("getDeviceToken: completed");
  return response.access_token;
}

/**
 * Renews the tokens and returns the saved data; undefined when they cannot be renewed. Fails when the viewer has
 * signed out meanwhile, whatever the server answers.
 */
export async function refreshToken(model: OAuthDataModel): Promise<Values | undefined> {
  const { refresh_token, refreshSource, clientId } = await model.getRefreshData();
  if (!refreshSource?.source || !refresh_token) {
    log_debug("refreshToken: completed, no refresh end point provided", { clientId });
    return;
  }
  const bodyParams = { grant_type: "refresh_token", refresh_token, ...clientOf(clientId) };
  const timeout = REFRESH_TIMEOUT;
  const request = buildOAuthRequest({ dataSource: refreshSource, bodyParams, timeout });
  const response = await askForTokens("refreshToken", request).catch(async (error: unknown) => {
    await model.requireRefreshToken(refresh_token);
    throw error;
  });
  const data = toLoginData(response, true);
  await model.saveLoginData(data, refresh_token);
  log_debug("refreshToken: completed", { clientId });
  return data;
}

export async function logout(model: OAuthDataModel): Promise<void> {
  await finishWork();
  await inTurn(async () => {
    const isTold = await endSignIn("logout", model, async () => {
      const { logoutSource, clientId, access_token } = await model.getLogoutData();
      log_debug("logout: starting", { clientId, logoutSource });
      if (!logoutSource?.source || !access_token) {
        log_debug("logout: completed, no logout data provided, delete login data");
        return false;
      }
      const bodyParams = {
        access_token,
        token: access_token,
        token_type_hint: "access_token",
        ...clientOf(clientId),
      };
      const timeout = SIGN_OUT_TIMEOUT;
      const request = buildOAuthRequest({ dataSource: logoutSource, bodyParams, timeout });
      await performOAuthRequest("logout", request);
      return true;
    });
    if (isTold) log_debug("logout: completed");
  });
}

async function askForRecord(name: string, request: RequestBuilder): Promise<Values> {
  const answer = await performOAuthRequest(name, request);
  if (!isRecord(answer)) throw new Error("The authorization server gives no proper answer");
  return answer;
}

async function askForTokens(
  name: string,
  request: RequestBuilder,
): Promise<Values & { access_token: string }> {
  const answer = await askForRecord(name, request);
  const access_token = textFrom(answer.access_token);
  if (!access_token) throw new Error("The authorization server gives no token");
  return { ...answer, access_token };
}

function requireSource(name: string, source: DataSource | undefined): DataSource {
  if (source?.source) return source;
  throw new Error(`${name}.source is required, please check plugin configuration`);
}

const clientOf = (clientId: string | undefined) => (clientId ? { client_id: clientId } : {});

/** Adds the token's claims and the time of the next refresh to a server's answer. */
function toLoginData(answer: Values, isRenewable: boolean): Values {
  const claims = parseClaims(answer.access_token);
  const seconds = Number(answer.expires_in);
  // Some servers name 0 or -1 seconds for tokens that do not end. Renewable tokens below 0 count as ended.
  const isKnown = seconds > 0 || (seconds < 0 && isRenewable);
  const lifetime = isKnown ? answer.expires_in : undefined;
  const date = computeRefreshDate(lifetime, claims, isRenewable);
  // Without a lifetime from the server, that of earlier tokens would stay in the storage.
  const expires_in = lifetime ?? (date && date - nowInSeconds());
  return { ...answer, ...claims, expires_in, refresh_date_unix_timestamp: date };
}
