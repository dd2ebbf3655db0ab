import type { PersistentStorageModule, StorageChange, StorageModule } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { DEFAULT_NAMESPACE, KeyValueStorage } from "./keyValueStorage";
import { createReadCache, type ReadCache } from "./readCache";
import type { StorageOperation } from "./storageError";
import { fromStoredText, toStoredText } from "./storedText";

/** Values for the host's current session. The default namespace also holds the host's description of the app. */
export class SessionStorage extends KeyValueStorage<StorageModule> {
  constructor() {
    super("SessionStorage", () => getHost().sessionStorage);
  }
}

/** Values that are kept for later starts, and the host's keychain. */
export class LocalStorage extends KeyValueStorage<PersistentStorageModule> {
  static readonly instance = new LocalStorage();

  private readonly keychains = new WeakMap<PersistentStorageModule, ReadCache>();

  constructor() {
    super("LocalStorage", () => getHost().localStorage);
  }

  /** Also returns null on a host without a keychain. */
  readonly getKeychainItem = async (
    key: string,
    namespace = DEFAULT_NAMESPACE,
  ): Promise<unknown> => {
    const module = this.getModule();
    const load = module.getKeychainItem?.bind(module, key, namespace);
    if (!load) return null;
    const text = await this.attempt("reading the keychain item", namespace, key, () =>
      this.keychainOf(module).read(namespace, key, load),
    );
    return fromStoredText(text);
  };

  readonly setKeychainItem = (
    key: string,
    value: unknown,
    namespace = DEFAULT_NAMESPACE,
  ): Promise<boolean> => {
    const module = this.getModule();
    const text = toStoredText(value);
    const write = module.setKeychainItem?.bind(module, key, text, namespace);
    return this.changeKeychain("writing the keychain item", { namespace, key, value: text }, write);
  };

  readonly removeKeychainItem = (key: string, namespace = DEFAULT_NAMESPACE): Promise<boolean> => {
    const module = this.getModule();
    const remove = module.removeKeychainItem?.bind(module, key, namespace);
    const removed = { namespace, key, value: null };
    return this.changeKeychain("removing the keychain item", removed, remove);
  };

  /** Also tells the listeners, since a plugin may keep the viewer's token in the keychain. */
  private changeKeychain(
    operation: StorageOperation,
    change: StorageChange,
    run: (() => Promise<boolean>) | undefined,
  ): Promise<boolean> {
    const { namespace, key } = change;
    const module = this.getModule();
    return this.attempt(operation, namespace, key, async () => {
      if (!run) throw new Error("the device has no keychain");
      const isChanged = await run().finally(() => this.keychainOf(module).forget(namespace, key));
      if (isChanged) this.tell(this.watch(module), change);
      return Boolean(isChanged);
    });
  }

  /**
   * The keychain does not report changes, so its values are only cached for a second. That is enough for the feeds of
   * one screen, which are requested together.
   */
  private keychainOf(module: PersistentStorageModule): ReadCache {
    const keychain = this.keychains.get(module) ?? createReadCache(1);
    this.keychains.set(module, keychain);
    return keychain;
  }
}

export const localStorage = LocalStorage.instance;
export const sessionStorage = new SessionStorage();
export { sessionStorage as SessionStorageListener };

export const secureStorage = {
  getItem: localStorage.getKeychainItem,
  setItem: localStorage.setKeychainItem,
  removeItem: localStorage.removeKeychainItem,
};

/** Stores a value for later starts. Fails if the device has no room for it. */
export async function storeOrFail(key: string, value: unknown, namespace: string): Promise<void> {
  const isStored = await localStorage.setItem(key, value, namespace);
  if (!isStored) throw new Error(`The device did not store "${namespace}.${key}"`);
}
