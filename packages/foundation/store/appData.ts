import type { AppLayout } from "@sunvale/config/formats";
import { serviceOrigin } from "@sunvale/config/service/addresses";
import { getHost } from "@sunvale/host/current";
import { getPlatform, isWeb } from "@sunvale/host/platform";
import { START_TIMEOUT, within } from "../events/timeLimit";
import { httpClient } from "../http/httpClient";
import { orvoPipesLogger } from "../logging/loggers";
import { localStorage, sessionStorage } from "../storage/storage";
import { memberOf } from "../values/memberOf";
import { messageOf } from "../values/messageOf";
import { asText } from "../values/text";
import { defineAction } from "./actions";
import type { StoreDispatch } from "./appStore";
import type { AppData, StoreAction } from "./model";

const logger = orvoPipesLogger.addSubsystem("appDataLoader");

/** Lays values over the app data. */
export const merge = defineAction<AppData>("appData/merge");
const load = defineAction<AppData>("LOAD_APP_DATA");
const setLanguage = defineAction<string>("SET_LANGUAGE");

/** Which engine asks for the feeds of a layout. */
export const setLayoutVersion = ({ api_version }: AppLayout) =>
  merge({ layoutVersion: api_version || "v1" });

/** What the device says of itself and of the app. */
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
    // The session's values were read before: the layout that runs by now is the one that the store names.
    const layoutId = state.rivers_configuration_id;
    return layoutId ? { ...loaded, rivers_configuration_id: layoutId } : loaded;
  }
  return state;
}

/** Adds what the session keeps for the app, and gives the action that did. Never fails. */
export const loadAppData = () => async (dispatch: StoreDispatch) => {
  try {
    const languageCode = asText(await localStorage.getItem("languageCode"));
    const session = await readSession();
    if (languageCode && languageCode !== session.languageCode) await keepForSession(languageCode);
    const loaded = dispatch(load(normalise(session, languageCode)));
    // One that comes later still counts for all that is asked for after it.
    if (isWeb()) await within(START_TIMEOUT, loadDeviceToken(dispatch)).catch(() => undefined);
    return loaded;
  } catch (error) {
    logger.warning({ message: "Failed to initialize app data", data: { error: messageOf(error) } });
    return undefined;
  }
};

/** The app speaks this language from now on, and after the next start. */
export const setAppLanguage = (languageCode: string) => async (dispatch: StoreDispatch) => {
  try {
    await sessionStorage.setItem("languageCode", languageCode);
    await localStorage.setItem("languageCode", languageCode);
  } catch (error) {
    const message = "Failed to set selected language in storage";
    orvoPipesLogger.warning({ message, data: { error: messageOf(error) } });
  }
  dispatch(setLanguage(languageCode));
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

/** Web pages have no native side that could vouch for the device: a service signs what it sees of it. */
async function loadDeviceToken(dispatch: StoreDispatch): Promise<void> {
  try {
    const { data } = await httpClient.get(`${serviceOrigin()}/api/app/device-information`);
    const signedDeviceInfoToken = asText(memberOf(data, "jwt"));
    if (signedDeviceInfoToken) dispatch(merge({ signedDeviceInfoToken }));
  } catch (error) {
    logger.warning(`Kestova DI request failed: ${messageOf(error)}`);
  }
}

/** Hosts store texts: some wrap them in quotes, some write the old code of Hebrew. */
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
