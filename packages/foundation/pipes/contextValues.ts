import { ownMember } from "@sunvale/config/values/ownMember";
import { orvoPipesLogger } from "../logging/loggers";
import { ContextKeysManager } from "../storage/contextKeysManager";
import { appStore } from "../store/appStore";
import type { AppData } from "../store/model";
import { messageOf } from "../values/messageOf";
import { force2Digits } from "../values/time";

/** Returns the values of these keys; unknown ones are left out. */
export type ContextSource = (keys: readonly string[]) => Promise<Record<string, unknown>>;

/** The app's own values. A stored context key with the same name replaces the app's value. */
export const getContext =
  ({ appData }: { appData?: AppData }): ContextSource =>
  async (keys) => {
    const own: Record<string, unknown> = pipesContextValues({
      ...appData,
      ...appStore.get("appData"),
    });
    const stored = keys.length > 0 ? await readStoredKeys(keys) : new Map();
    const named = keys.map((key) => [key, stored.get(key) ?? ownMember(own, key)] as const);
    return Object.fromEntries(named.filter(([, value]) => value !== undefined && value !== null));
  };

const pipesContextValues = (appData: AppData) => ({
  deviceWidth: appData.deviceWidth,
  deviceHeight: appData.deviceHeight,
  timeZoneOffset: getLocalTimezoneOffset(),
  platform: appData.platform,
  sdkVersion: appData.sdk_version,
  appVersion: appData.version_name,
  layoutId: appData.rivers_configuration_id,
  isDebug: false,
  signedDeviceInfoToken: appData.signedDeviceInfoToken,
  languageCode: appData.languageCode,
  languageLocale: appData.languageLocale,
  store: appData.store,
});

/** Whether the app itself knows the value of a key: it says nothing about the viewer. */
export const isAppsKey = (key: string) => Object.hasOwn(pipesContextValues({}), key);

export function getLocalTimezoneOffset(): string {
  const offset = new Date().getTimezoneOffset();
  const minutes = Math.abs(offset);
  const sign = offset > 0 ? "-" : "+";
  return `UTC${sign}${force2Digits(Math.floor(minutes / 60))}:${force2Digits(minutes % 60)}`;
}

async function readStoredKeys(keys: readonly string[]): Promise<ReadonlyMap<unknown, unknown>> {
  try {
    return await ContextKeysManager.instance.getKeys(keys);
  } catch (error) {
    orvoPipesLogger.error({ message: messageOf(error), data: { keys } });
    return new Map();
  }
}
