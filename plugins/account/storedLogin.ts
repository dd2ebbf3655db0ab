import { localStorage } from "@sunvale/foundation/storage/storage";
import { asStoredText, toStoredText } from "@sunvale/foundation/storage/storedText";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { screenLogger } from "./loggers";
import type { LoginKeysModel } from "./loginKeys";

export interface StoredLogin {
  token: string | null;
  userId: string | null;
  oauthProvider: string | null;
}

export const localStorageGet = (key: string, namespace?: string) =>
  localStorage.getItem(key, namespace);

export const localStorageSet = (key: string, value: unknown, namespace?: string) =>
  localStorage.setItem(key, value, namespace);

export const localStorageRemove = (key: string, namespace?: string) =>
  localStorage.removeItem(key, namespace);

/** Fails when the token cannot be read, since it is then unknown whether the viewer is signed in. */
export async function readStoredLogin(keysModel: LoginKeysModel): Promise<StoredLogin> {
  const { tokenKey, userIdKey, oauthProviderKey, namespace } = keysModel;
  return {
    token: await readToken(tokenKey, namespace),
    userId: await itemForKey(userIdKey, namespace),
    oauthProvider: await itemForKey(oauthProviderKey, namespace),
  };
}

const readItem = async (key: string, namespace: string): Promise<string | null> =>
  asStoredText(await localStorageGet(key, namespace)) ?? null;

async function readToken(key: string, namespace: string): Promise<string | null> {
  try {
    const token = await localStorageGet(key, namespace);
    // Some plugins store a record in place of a text.
    return isEmpty(token) ? null : toStoredText(token);
  } catch (error) {
    screenLogger.error(`itemForKey failed - ${messageOf(error)}`);
    throw error;
  }
}

async function itemForKey(key: string | undefined, namespace: string): Promise<string | null> {
  if (!key) return null;
  try {
    const value = await readItem(key, namespace);
    // The value identifies the viewer, so only its key is logged.
    screenLogger.debug(`itemForKey Finised key - ${key}`);
    return value;
  } catch (error) {
    screenLogger.warning(`itemForKey Error: key - ${key}, failed - ${messageOf(error)}`);
    return null;
  }
}
