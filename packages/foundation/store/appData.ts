import type { AppLayout } from "@sunvale/config/formats";
import { serviceOrigin } from "@sunvale/config/service/addresses";
import { getHost } from "@sunvale/host/current";
import { getPlatform, isWeb } from "@sunvale/host/platform";
import { START_TIMEOUT, within } from "../events/timeLimit";
import { kindOfFailure, silenceAfter } from "../http/failures";
import { fetchJson } from "../http/httpClient";
import { orvoPipesLogger } from "../logging/loggers";
import { createRetries } from "../network/retries";
import { reloadFeedsWithKey } from "../pipes/reloadFeeds";
import { localStorage, sessionStorage } from "../storage/storage";
import { memberOf } from "../values/memberOf";
import { messageOf } from "../values/messageOf";
import { asText } from "../values/text";
import { defineAction } from "./actions";
import type { StoreDispatch } from "./appStore";
import type { AppData, StoreAction } from "./model";

const logger = orvoPipesLogger.addSubsystem("appDataLoader");

/** Adds values to the app data, and replaces existing ones. */
export const merge = defineAction<AppData>("appData/merge");
const load = defineAction<AppData>("LOAD_APP_DATA");
const setLanguage = defineAction<string>("SET_LANGUAGE");

/** The layout's version decides which client requests the feeds. */
export const setLayoutVersion = ({ api_version }: AppLayout) =>
  merge({ layoutVersion: api_version || "v1" });

/** The device's data about itself and the app. */
export function nativeAppData(): AppData {
  const constants = getHost().communication?.constants ?? {};
  return Object.fromEntries(
    Object.entries(constants).filter(([, value]) => typeof value !== "function"),
  );
}

export function appDataReducer(state: AppData = {}, action: StoreAction): AppData {
  if (merge.matches(action)) return { ...state, ...action.payload };
  if (setLanguage.matches(action)) return { ...state, languageCode: action.payload };
  if (load.matches(action)) {
    const loaded = { ...state, ...action.payload };
    // The session's values were read earlier. The running layout may have changed since, so the store's value is
    // kept.
    const layoutId = state.rivers_configuration_id;
    return layoutId ? { ...loaded, rivers_configuration_id: layoutId } : loaded;
  }
  return state;
}

/** Adds the values that the session holds for the app; returns the dispatched action. Never rejects. */
export const loadAppData = () => async (dispatch: StoreDispatch) => {
  try {
    const languageCode = asText(await localStorage.getItem("languageCode"));
    const session = await readSession();
    if (languageCode && languageCode !== session.languageCode) await keepForSession(languageCode);
    const loaded = dispatch(load(normalise(session, languageCode)));
    // If the token arrives later, it is used for all requests after that.
    if (isWeb()) await within(START_TIMEOUT, loadDeviceToken(dispatch)).catch(() => undefined);
    return loaded;
  } catch (error) {
    logger.warning({ message: "Failed to initialize app data", data: { error: messageOf(error) } });
    return undefined;
  }
};

/** Sets the app's language, also for later starts. */
export const setAppLanguage = (languageCode: string) => async (dispatch: StoreDispatch) => {
  for (const storage of [sessionStorage, localStorage]) {
    try {
      await storage.setItem("languageCode", languageCode);
    } catch (error) {
      const message = "Failed to set selected language in storage";
      orvoPipesLogger.warning({ message, data: { error: messageOf(error) } });
    }
  }
  dispatch(setLanguage(languageCode));
  dispatch(reloadFeedsWithKey("languageCode"));
};

async function readSession(): Promise<Record<string, unknown>> {
  try {
    return (await sessionStorage.getAllItems()) ?? {};
  } catch (error) {
    const message = "sessionStorage request failed";
    logger.warning({ message, data: { error: messageOf(error) } });
    return {};
  }
}

async function keepForSession(languageCode: string): Promise<void> {
  try {
    await sessionStorage.setItem("languageCode", languageCode);
  } catch (error) {
    const message = "Couldn't set the languageCode in the sessionStorage";
    logger.warning({ message, data: { error: messageOf(error) } });
  }
}

const deviceTokenRetries = createRetries();

/**
 * Web pages have no native side that signs the device's data, so they request the signed data from a service. A
 * television may start the app before it has a network, so the request is repeated after a failure that may pass.
 */
function loadDeviceToken(dispatch: StoreDispatch): Promise<void> {
  const retry = deviceTokenRetries.join(() => void load());
  const load = async () => {
    try {
      const answer = await fetchJson(`${serviceOrigin()}/api/app/device-information`);
      const signedDeviceInfoToken = asText(memberOf(answer, "jwt"));
      retry.leave();
      if (!signedDeviceInfoToken) return;
      dispatch(merge({ signedDeviceInfoToken }));
      dispatch(reloadFeedsWithKey("signedDeviceInfoToken"));
    } catch (error) {
      logger.warning(`Kestova DI request failed: ${messageOf(error)}`);
      if (kindOfFailure(error) === "refusal") retry.leave();
      else retry.failed(silenceAfter(error));
    }
  };
  return load();
}

/** Hosts store texts: some put them in quotes, and some use the old code for Hebrew. */
function normalise(session: Record<string, unknown>, languageCode: string | undefined): AppData {
  const values: Record<string, unknown> = { ...session };
  const change = (names: string[], to: (value: unknown) => unknown) => {
    for (const name of names) if (name in values) values[name] = to(values[name]);
  };
  const inText = (pattern: RegExp | string, by: string) => (value: unknown) =>
    typeof value === "string" ? value.replace(pattern, by) : value;

  if (!isWeb()) change(Object.keys(values), inText(/"/g, ""));
  if (languageCode) values.languageCode = languageCode;
  change(["isTabletPortrait", "is_rtl"], (value) => value === true || value === "true");
  if (getPlatform() === "android") {
    change(["locale", "languageCode", "languageLocale"], inText("iw", "he"));
  }
  return values;
}
