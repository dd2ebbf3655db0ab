import { DeviceEventEmitter } from "react-native";
import type { NativeStorageChange, PersistentStorageModule, StorageChange } from "../contract";
import { createItemStorage, createMemoryArea } from "../itemStorage";
import { createListeners } from "../listeners";
import { findModule } from "./modules";

/** One of the device's stores. It also reports the changes that the native side makes. */
export function createNativeStorage(name: NativeStorageChange["storage"]): PersistentStorageModule {
  const module = findModule(name);
  // Without the module the app still runs, but keeps nothing for its next start.
  if (!module) return createItemStorage(createMemoryArea());
  const changes = createListeners<StorageChange>();
  DeviceEventEmitter.addListener("storageChange", ({ storage, ...change }: NativeStorageChange) => {
    if (storage === name) changes.send(change);
  });
  return {
    getItem: (key, namespace) => module.getItem(key, namespace),
    async setItem(key, value, namespace) {
      const isStored = await module.setItem(key, value, namespace);
      if (isStored) changes.send({ key, namespace, value });
      return isStored;
    },
    async removeItem(key, namespace) {
      const isRemoved = await module.removeItem(key, namespace);
      if (isRemoved) changes.send({ key, namespace, value: null });
      return isRemoved;
    },
    // Android's module has this function under another name.
    getAllItems: async (namespace) =>
      (await (module.getNamespace ?? module.getAllItems)?.call(module, namespace)) ?? {},
    getKeychainItem: module.getKeychainItem?.bind(module),
    setKeychainItem: module.setKeychainItem?.bind(module),
    removeKeychainItem: module.removeKeychainItem?.bind(module),
    subscribe: changes.subscribe,
  };
}
