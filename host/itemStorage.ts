/*
 * Turns a synchronous store of texts into the asynchronous item storage of the app. A write or
 * removal reaches the area first and is then announced to the subscribers, and changes that the
 * area reports from outside go to the same listeners. Keychain items go to the second area and are
 * announced to nobody.
 */
import type { PersistentStorageModule, StorageChange } from "./contract";
import { createListeners } from "./listeners";

/** Holds the texts, for example in memory or in the browser's storage. */
export interface TextArea {
  read(namespace: string, key: string): string | null;
  write(namespace: string, key: string, value: string): void;
  remove(namespace: string, key: string): void;
  list(namespace: string): Record<string, string>;
  /** Reports what others change, such as another page of the browser. */
  follow?(report: (change: StorageChange) => void): void;
}

export function createMemoryArea(seed: Record<string, Record<string, string>> = {}): TextArea {
  const namespaces = new Map(
    Object.entries(seed).map(([name, items]) => [name, new Map(Object.entries(items))]),
  );
  // Creates a namespace on first use, even for a read, and keeps the map, so that a later write
  // and read find the same one.
  const open = (name: string) => {
    const items = namespaces.get(name) ?? new Map<string, string>();
    namespaces.set(name, items);
    return items;
  };
  return {
    read: (namespace, key) => open(namespace).get(key) ?? null,
    write: (namespace, key, value) => void open(namespace).set(key, value),
    remove: (namespace, key) => void open(namespace).delete(key),
    list: (namespace) => Object.fromEntries(open(namespace)),
  };
}

/** Stores texts in one area and secrets in another. */
export function createItemStorage(
  area: TextArea,
  secrets: TextArea = createMemoryArea(),
): Required<PersistentStorageModule> {
  const changes = createListeners<StorageChange>();
  area.follow?.(changes.send);
  return {
    getItem: async (key, namespace) => area.read(namespace, key),
    async setItem(key, value, namespace) {
      area.write(namespace, key, value);
      changes.send({ key, namespace, value });
      return true;
    },
    async removeItem(key, namespace) {
      area.remove(namespace, key);
      // Null tells the subscribers that the item is gone; it is sent even if there was nothing to
      // remove.
      changes.send({ key, namespace, value: null });
      return true;
    },
    getAllItems: async (namespace) => area.list(namespace),
    subscribe: changes.subscribe,
    getKeychainItem: async (key, namespace) => secrets.read(namespace, key),
    async setKeychainItem(key, value, namespace) {
      secrets.write(namespace, key, value);
      return true;
    },
    async removeKeychainItem(key, namespace) {
      secrets.remove(namespace, key);
      return true;
    },
  };
}
