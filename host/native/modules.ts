import { type NativeModule, TurboModuleRegistry } from "react-native";
import type {
  AnalyticsBridge,
  AppLoaderBridge,
  EventBusBridge,
  FocusableManagerModule,
  OfflineAssetsBridge,
  PersistentStorageModule,
  PluginsManagerBridge,
  ProfilerBridge,
} from "../contract";
import type { PlayerModule } from "../player/contract";

type ListItems = PersistentStorageModule["getAllItems"];
type StoredItems = Omit<PersistentStorageModule, "subscribe" | "getAllItems"> & {
  getAllItems?: ListItems;
  getNamespace?: ListItems;
};

/** The modules that the native side carries, under the names by which it registers them. */
interface NativeModuleTypes {
  KiteframeCommunicationModule: NativeModule & {
    getConstants?(): Record<string, unknown>;
    kiteframeEvent(name: string, payload: Record<string, unknown>): void;
  };
  LocalStorage: StoredItems;
  SessionStorage: StoredItems;
  AnalyticsBridge: AnalyticsBridge;
  ProfilerBridge: ProfilerBridge;
  EventBusBridge: EventBusBridge;
  AppLoaderBridge: AppLoaderBridge;
  OfflineAssetsBridge: OfflineAssetsBridge;
  FocusableManagerModule: FocusableManagerModule;
  PluginsManagerBridge: PluginsManagerBridge;
  /** The player's commands: under this name on Apple's devices, under the next one on all others. */
  PlayerModule: PlayerModule;
  KiteframeDefaultPlayerModule: PlayerModule;
  /** The native half of the network library; only the library calls it. */
  RNCNetInfo: object;
}

/** Asks the native side for a module; not every device has each of them. */
export const findModule = <Name extends keyof NativeModuleTypes>(
  name: Name,
): NativeModuleTypes[Name] | undefined =>
  // The toolkit gives all modules the same type.
  (TurboModuleRegistry.get(name) as NativeModuleTypes[Name] | null) ?? undefined;
