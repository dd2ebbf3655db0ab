import { isRecord } from "@sunvale/config/values/isRecord";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { valueAt } from "@sunvale/foundation/values/path";
import { mergeData } from "@sunvale/foundation/values/records";
import {
  batchRemoveAllFromNamespace,
  batchRemoveFromLocalStorage,
  batchRemoveOwnedNamespaceKeys,
  batchSaveOwnedValues,
  type ValuesByNamespace,
} from "../plugin-utils/batchStorage";
import { AuthDataKeys, loginFlowNamespaceFallback } from "./authDataKeys";
import { PLUGIN_ID } from "./identity";
import { log_debug, log_info } from "./logger";
import { EndPointData } from "./oauth/endPointData";

type Values = Record<string, unknown>;

/** The record of the keys that were stored while the viewer had not confirmed the code yet. */
const DEVICE_PIN_OWNERSHIP = "owned_keys_device_pin";

/** Keys that earlier versions stored in the plugin's own namespace only. */
const LEGACY_DEVICE_KEYS = [
  "device_code",
  "interval",
  "owned_keys_device_pin",
  "user_code",
  "verification_uri",
  "verification_uri_with_user_code",
];
const LEGACY_LOGIN_KEYS = [
  "access_token",
  "auth_provider",
  "end_point_data",
  "extensions",
  "refresh_date_unix_timestamp",
  "refresh_token",
  "deviceId",
];

const readOverrideNamespace = async () =>
  asStoredText(await localStorage.getItem(AuthDataKeys.overridedNamespace, PLUGIN_ID));

export const getStoredNamespace = async (): Promise<string> =>
  (await readOverrideNamespace()) ?? loginFlowNamespaceFallback;

export const hasOverrideNamespace = async (): Promise<boolean> =>
  (await readOverrideNamespace()) !== undefined;

export const getDataFromLocalStorageByNamespaceOrFallbackOriginalNamespace = async (
  key: string,
  namespace: string,
): Promise<unknown> =>
  (await localStorage.getItem(key, namespace)) || (await localStorage.getItem(key, PLUGIN_ID));

const textReader = (key: string) => async (namespace: string) =>
  asStoredText(await getDataFromLocalStorageByNamespaceOrFallbackOriginalNamespace(key, namespace));

export const getAccessTokenData = textReader(AuthDataKeys.access_token);
export const getAuthProviderData = textReader(AuthDataKeys.auth_provider);
export const getRefreshToken = textReader(AuthDataKeys.refresh_token);
export const getDeviceIdForContext = textReader(AuthDataKeys.deviceId);
/** Signed tokens name their viewer in this claim. */
export const getViewerId = textReader("sub");
export const getDeviceCode = textReader("device_code");
/** The seconds after which the tokens have to be renewed. */
export const getLifetime = textReader(AuthDataKeys.expires_in);
export const getRefreshDateUnixTimestamp = textReader(AuthDataKeys.refresh_date_unix_timestamp);

export async function getEndPointData(namespace: string): Promise<EndPointData | undefined> {
  const stored = await getDataFromLocalStorageByNamespaceOrFallbackOriginalNamespace(
    AuthDataKeys.end_point_data,
    namespace,
  );
  return isEmpty(stored) ? undefined : EndPointData.endPointDataWithData(stored);
}

/** Saves values in the namespace, and a copy in the plugin's own, where other plugins may look for them. */
const saveValues = (values: Values, namespace: string) =>
  batchSaveOwnedValues({
    storageValues: { [namespace]: values, [PLUGIN_ID]: values },
    ownershipNamespace: namespace,
  });

export const saveValueToStorage = (
  key: string,
  value: unknown,
  namespace: string = loginFlowNamespaceFallback,
): Promise<void> => saveValues({ [key]: value }, namespace);

/** Records which namespace holds the login data. Signing out of that namespace removes the record too. */
export const saveOverrideNamespaceToOriginalNamespace = (namespace: string): Promise<void> =>
  batchSaveOwnedValues({
    storageValues: { [PLUGIN_ID]: { [AuthDataKeys.overridedNamespace]: namespace } },
    ownershipNamespace: namespace,
  });

export async function saveLoginDataToStorage(
  data: Values | null | undefined,
  authProvider: string | undefined,
  endPointData: Values,
  namespace: string,
): Promise<void> {
  if (!data) return;
  await removeDevicePinDataFromStorage(namespace);
  const login = { auth_provider: authProvider, end_point_data: endPointData, ...data };
  const storageValues = withServerValues({ [namespace]: login }, data);
  storageValues[PLUGIN_ID] = mergeData(
    { ...storageValues[namespace] },
    storageValues[PLUGIN_ID] ?? {},
  );
  log_info("saveLoginDataToStorage: save data to local storage", { namespace });
  await batchSaveOwnedValues({ storageValues, ownershipNamespace: namespace });
}

/** The server's answer may contain further values to store, by namespace. */
function withServerValues(values: ValuesByNamespace, data: Values): ValuesByNamespace {
  const given = valueAt(data, "extensions.storage_keys");
  if (!isRecord(given)) return values;
  return mergeData(
    values,
    Object.fromEntries(Object.entries(given).filter(([, items]) => isRecord(items))),
  );
}

export async function saveDevicePinResponseToStorage(
  response: Values | null | undefined,
  namespace: string,
): Promise<void> {
  if (!response) return;
  log_info("saveDevicePinResponseToStorage: save response to local storage");
  await batchSaveOwnedValues({
    storageValues: { [namespace]: response },
    ownershipKey: DEVICE_PIN_OWNERSHIP,
    ownershipNamespace: namespace,
  });
}

export async function removeDevicePinDataFromStorage(namespace: string): Promise<void> {
  const ownership = { ownershipKey: DEVICE_PIN_OWNERSHIP, ownershipNamespace: namespace };
  log_debug("removeDevicePinDataFromStorage: remove data from local storage", {
    namespace,
    ownershipKey: DEVICE_PIN_OWNERSHIP,
  });
  await batchRemoveOwnedNamespaceKeys(ownership);
}

export async function removeAllLoginDataFromStorage(namespace: string): Promise<void> {
  log_info("removeAllLoginDataFromStorage: remove data from local storage");
  // An earlier version may have signed the viewer in elsewhere. The record of that place is removed below.
  const namespaces = new Set([namespace, await getStoredNamespace()]);
  if (await hasOverrideNamespace()) {
    await removeDevicePinDataFromStorage(namespace);
    // An interrupted sign-in leaves values that no ownership record lists.
    const keys = [...Object.values(AuthDataKeys), "extensions"];
    await batchRemoveFromLocalStorage({ [namespace]: keys, [PLUGIN_ID]: keys });
  } else await batchRemoveAllFromNamespace(PLUGIN_ID);
  // Migrated values exist even without a recorded namespace, and feeds would go on sending them.
  for (const ownershipNamespace of namespaces) {
    await batchRemoveOwnedNamespaceKeys({ ownershipNamespace });
  }
}

export const migrateLegacyStorage = (namespace: string): Promise<void> =>
  migrateFromOriginalStorageToDefined(namespace, PLUGIN_ID);

/** Moves the values of an earlier version of the plugin to the namespace in which feed endpoints look for them. */
export async function migrateFromOriginalStorageToDefined(
  target: string,
  source: string,
): Promise<void> {
  const name = "migrateFromOriginalStorageToDefined";
  if (await hasOverrideNamespace()) {
    log_debug(`${name}: migration is not needed, skipping`);
    return;
  }
  log_debug(`${name}: starting migration`);
  const items = await localStorage.getAllItems(source);
  const listed = (keys: string[]) => keys.filter((key) => Object.hasOwn(items, key));

  log_debug("removePinCodeData: Removing pin code data", { keys: LEGACY_DEVICE_KEYS });
  await batchRemoveFromLocalStorage({ [source]: listed(LEGACY_DEVICE_KEYS) });

  log_debug("migrateLoginData: Migrating login data", { keys: LEGACY_LOGIN_KEYS });
  const login = listed(LEGACY_LOGIN_KEYS);
  if (login.length > 0) {
    // Written before anything is removed, so that the viewer stays signed in if the app stops in between.
    await saveValues(Object.fromEntries(login.map((key) => [key, items[key]])), target);
    if (source !== PLUGIN_ID && source !== target) {
      await batchRemoveFromLocalStorage({ [source]: login });
    }
  }
  log_debug(`${name}: was finished`);
}
