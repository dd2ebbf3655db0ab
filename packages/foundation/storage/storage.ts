import type { PersistentStorageModule, StorageModule } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { DEFAULT_NAMESPACE, KeyValueStorage } from "./keyValueStorage";
import { createReadCache, type ReadCache } from "./readCache";
import type { StorageOperation } from "./storageError";
import { fromStoredText, toStoredText } from "./storedText";

/** Lasts as long as the host's session; the default namespace also holds what the host tells of the app. */
export class SessionStorage extends KeyValueStorage<StorageModule> {
  constructor() {
    super("SessionStorage", () => getHost().sessionStorage);
  }
}

/** Lasts across launches, and reaches the host's keychain. */
export class LocalStorage extends KeyValueStorage<PersistentStorageModule> {
  static readonly instance = new LocalStorage();

  private readonly keychains = new WeakMap<PersistentStorageModule, ReadCache>();

  constructor() {
    super("LocalStorage", () => getHost().localStorage);
  }

  /** Null, too, on a host without a keychain. */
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
    const write = module.setKeychainItem?.bind(module, key, toStoredText(value), namespace);
    return this.changeKeychain("writing the keychain item", namespace, key, write);
  };

  readonly removeKeychainItem = (key: string, namespace = DEFAULT_NAMESPACE): Promise<boolean> => {
    const module = this.getModule();
    const remove = module.removeKeychainItem?.bind(module, key, namespace);
    return this.changeKeychain("removing the keychain item", namespace, key, remove);
  };

  private changeKeychain(
    operation: StorageOperation,
    namespace: string,
    key: string,
    change: (() => Promise<boolean>) | undefined,
  ): Promise<boolean> {
    const keychain = this.keychainOf(this.getModule());
    return this.attempt(operation, namespace, key, async () => {
      if (!change) throw new Error("the device has no keychain");
      try {
        return Boolean(await change());
      } finally {
        keychain.forget(namespace, key);
      }
    });
  }

  /**
   * The keychain tells nobody of its changes, so what it answered counts for a second only: the feeds of one
   * screen ask together.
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
