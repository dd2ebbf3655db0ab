import { AppRegistry, BackHandler, Platform } from "react-native";
import { createBackHandlers } from "../backHandlers";
import type { CommunicationModule, Host } from "../contract";
import { findModule } from "./modules";
import { appState, dialogs, events, links, network } from "./services";
import { createNativeStorage } from "./storage";

function findCommunication(): CommunicationModule | undefined {
  const module = findModule("KiteframeCommunicationModule");
  if (!module) return undefined;
  const constants = module.getConstants?.() ?? {};
  return {
    // One record for as long as the app runs: some values are written into it.
    constants: { ...constants },
    initialProps: module.initialProps ?? {},
    kiteframeEvent: (name, payload) => module.kiteframeEvent(name, payload),
  };
}

const asTexts = (values: Record<string, unknown>): Record<string, string> =>
  Object.fromEntries(
    Object.entries(values).filter(
      (entry): entry is [string, string] => typeof entry[1] === "string",
    ),
  );

/** The device's own modules; the native side also brings the settings of the build. */
export function createNativeHost(): Host {
  const communication = findCommunication();
  const backHandlers = createBackHandlers();
  // A television's Back arrives as a key of the remote, so here it only must not close the app.
  BackHandler.addEventListener("hardwareBackPress", () => Platform.isTV || backHandlers.emit());
  return {
    identity: { os: Platform.OS, isTV: Platform.isTV },
    localeIdentifier: String(communication?.constants.locale ?? "en"),
    communication,
    localStorage: createNativeStorage("LocalStorage"),
    sessionStorage: createNativeStorage("SessionStorage"),
    events,
    backHandlers,
    appState,
    links,
    network,
    dialogs,
    appRegistry: AppRegistry as unknown as Host["appRegistry"],
    analytics: findModule("AnalyticsBridge"),
    profiler: findModule("ProfilerBridge"),
    eventBus: findModule("EventBusBridge"),
    appLoader: findModule("AppLoaderBridge"),
    offlineAssets: findModule("OfflineAssetsBridge"),
    focusableManager: findModule("FocusableManagerModule"),
    pluginsManager: findModule("PluginsManagerBridge"),
    packagedImage: (name) => name,
    settings: asTexts(Object(communication?.constants.settings)),
  };
}
