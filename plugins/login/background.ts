import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { appStore } from "@sunvale/foundation/store/appStore";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import { getHost } from "@sunvale/host/current";
import { type LoginHookConfiguration, loginPluginUtils } from "../plugin-utils/loginHook";
import { PLUGIN_ID } from "./identity";
import { log_debug, log_error } from "./logger";
import { OAuthDataModel } from "./oauth/dataModel";
import { endsSignIn } from "./oauth/failures";
import { isLoggedIn, refresh } from "./protocol";
import { performRefreshToken } from "./refresh";
import { isForcedOnAll } from "./screenSettings";

export const LoginPluginUtils = loginPluginUtils({ pluginId: PLUGIN_ID });

/**
 * Whether the viewer has left the app. The device may end it before the new tokens are stored, and the old ones would be
 * used up.
 */
const isLeft = () => getHost().appState.current !== "active";

/** Renews the tokens when the viewer comes back to the app. Never fails. */
export async function backgroundRefresh(): Promise<void> {
  try {
    // Waits for the fresh configuration: the server may refuse requests that are built with the one shipped in the
    // app.
    await appStore.until(({ appState }) => appState.appReady);
    if (isLeft()) return;
    const model = await OAuthDataModel.dataModelFromStoredData();
    const auth_provider = model?.authProvider;
    log_debug("backgroundRefresh: Start", { auth_provider });
    if (await isLoggedIn(model, auth_provider)) await refresh(model);
  } catch (error) {
    log_error(
      `backgroundRefresh: Error message: ${messageOf(error)}, please check if auth_provider propely defined in orvo`,
    );
  }
}

/**
 * Renews the tokens for a request in the background. Returns false if the server refuses, without signing anybody out,
 * or if the viewer has left the app; fails if it may succeed later.
 */
export async function renewTokens(): Promise<boolean> {
  const model = await OAuthDataModel.dataModelFromStoredData();
  if (!model || isLeft()) return false;
  try {
    return await performRefreshToken(model);
  } catch (error) {
    if (endsSignIn(error)) return false;
    // Reads as a missing answer to the request that needs the tokens: those that follow it would fail as well.
    throw Object.assign(new Error("The tokens cannot be renewed at the moment"), { request: {} });
  }
}

/** Continues without a screen when the viewer is signed in or need not be; otherwise the hook's screen is shown. */
export const runInBackground = (
  item: unknown,
  callback: (result: HookResult) => void,
  configuration: LoginHookConfiguration | null | undefined,
  presentUI: () => void,
): Promise<void> =>
  LoginPluginUtils.runInBackground({
    // Phones play films above their screens, so a film's entry does not name a screen there. Without one, the film
    // would need no sign-in.
    item: isForcedOnAll(configuration, configuration?.configuration)
      ? { ...Object(item), targetScreen: configuration }
      : item,
    callback: (result) => callback({ ...result, payload: item }),
    configuration,
    presentUI,
    checkUserAuthenticated: () => checkUserAuthenticated(configuration),
  });

async function checkUserAuthenticated(
  configuration: LoginHookConfiguration | null | undefined,
): Promise<boolean> {
  if (!configuration?.data) throw new Error("The hook's screen has no data");
  const provider = asText(valueAt(configuration.data, "auth_provider"));
  if (!provider) {
    log_error("runInBackground: no auth_provider, please check layout settings");
    return false;
  }
  const model = await OAuthDataModel.dataModelFromStoredData();
  if (!(await isLoggedIn(model, provider))) return false;
  await refresh(model);
  return isLoggedIn(model, provider);
}
