import { localStorage } from "@sunvale/foundation/storage/storage";
import { asStoredText, toStoredText } from "@sunvale/foundation/storage/storedText";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { screenLogger } from "./loggers";
import type { LoginKeysModel } from "./loginKeys";

/** What a login plugin has stored. */
export interface StoredLogin {
  token: string | null;
  userId: string | null;
  oauthProvider: string | null;
}

/** Fails when the token cannot be read: nobody could say then who is signed in. */
export async function readStoredLogin(keysModel: LoginKeysModel): Promise<StoredLogin> {
  const { tokenKey, userIdKey, oauthProviderKey, namespace } = keysModel;
  return {
    token: await readToken(tokenKey, namespace),
    userId: await itemForKey(userIdKey, namespace),
    oauthProvider: await itemForKey(oauthProviderKey, namespace),
  };
}

const readItem = async (key: string, namespace: string): Promise<string | null> =>
  asStoredText(await localStorage.getItem(key, namespace)) ?? null;

async function readToken(key: string, namespace: string): Promise<string | null> {
  try {
    const token = await localStorage.getItem(key, namespace);
    // Plugins may keep a whole record.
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
    // The value tells who the viewer is.
    screenLogger.debug(`itemForKey Finised key - ${key}`);
    return value;
  } catch (error) {
    screenLogger.warning(`itemForKey Error: key - ${key}, failed - ${messageOf(error)}`);
    return null;
  }
}
