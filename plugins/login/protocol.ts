import { messageOf } from "@sunvale/foundation/values/messageOf";
import { log_debug, log_error, log_info, log_warning } from "./logger";
import type { GetLoginProtocol } from "./model";
import { OAuthDataModel } from "./oauth/dataModel";
import { endsSignIn, isRefused } from "./oauth/failures";
import { logout as endSignIn } from "./oauth/service";
import { performRefreshToken } from "./refresh";

type Model = OAuthDataModel | undefined;

const MISSING = "Can not continue, required data model data not exist";

export const getLoginProtocol: GetLoginProtocol = async ({ auth_provider } = {}) => {
  log_debug("getLoginProtocol: Get and export login protocols", { auth_provider });
  const model = await OAuthDataModel.dataModelFromStoredData();
  return {
    // Read anew, since the viewer may have signed in after the protocol was requested.
    isLoggedIn: async () =>
      isLoggedIn(await OAuthDataModel.dataModelFromStoredData(), auth_provider),
    refresh: () => refresh(model),
    logout: () => logout(model),
    startLoginFlow,
    async deleteAccount() {
      if (model) await model.deleteAccount();
      else log_info(`deleteAccount: ${MISSING}, can not delete account`);
    },
    canDeleteAccount() {
      if (model) return model.canDeleteAccount();
      log_info(`canDeleteAccount: ${MISSING}, return false`);
      return false;
    },
  };
};

/** Whether somebody is signed in with this provider; their token may have to be renewed. */
export async function isLoggedIn(model: Model, provider: string | undefined): Promise<boolean> {
  if (!model) {
    log_info(`isLoggedIn: ${MISSING}, user not logged in`);
    return false;
  }
  log_debug("isLoggedIn: Checking if device logged in");
  if (!model.isValidPluginWithAuthProvider(provider)) {
    log_debug(
      `isLoggedIn: Current plugin has not valid auth provider, user is not loggedIn for this plugin: ${provider}`,
    );
    return false;
  }
  const answer = await isUserLoggedIn(model);
  log_debug(
    `isLoggedIn: Device returned signing status user is logged in: ${answer} for plugin:${provider}`,
  );
  return answer;
}

export async function isUserLoggedIn(model: OAuthDataModel): Promise<boolean> {
  try {
    const hasToken = Boolean(await model.getAccessToken());
    if (hasToken) log_info("isUserLoggedIn: token exist, user is logged in");
    else {
      const data = { is_login_required: true };
      log_info("isUserLoggedIn: no data in local storage, user not logged in", data);
    }
    return hasToken;
  } catch (error) {
    log_error(`isUserLoggedIn: error, message: ${messageOf(error)}`);
    throw error;
  }
}

/** Renews the tokens if they are due. The viewer is signed out when the server refuses. */
export async function refresh(model: Model): Promise<true | undefined> {
  if (!model) {
    log_info(`refresh: ${MISSING}, refresh skipped`);
    return;
  }
  log_debug("refresh: refresh login");
  try {
    return await performRefreshToken(model);
  } catch (error) {
    log_error(`refresh: error message: ${messageOf(error)}`);
    if (endsSignIn(error)) await logoutOnce(model);
    throw error;
  }
}

/**
 * Renews the tokens, and returns whether the viewer may go on without signing in again. Fails when the server cannot
 * tell at the moment.
 */
export async function staysSignedIn(model: OAuthDataModel): Promise<boolean> {
  try {
    await refresh(model);
  } catch (error) {
    if (!isRefused(error) && (await isUserLoggedIn(model))) throw error;
    return false;
  }
  return isUserLoggedIn(model);
}

let refusedLogout: Promise<void> | undefined;

/** Signs out once, although all callers that waited for a refresh get its refusal at the same time. */
function logoutOnce(model: OAuthDataModel): Promise<void> {
  refusedLogout ??= logout(model).finally(() => {
    refusedLogout = undefined;
  });
  return refusedLogout;
}

export async function logout(model: Model): Promise<void> {
  log_info("logout: User will logout");
  if (!model) {
    log_warning(`logout: ${MISSING}, can not logout`);
    return;
  }
  await endSignIn(model);
  log_info("logout: User did logout");
}

export async function startLoginFlow(): Promise<void> {
  log_warning("startLoginFlow: Not Implemented");
}
