/*
 * Assembles the object through which the app reaches a native device. Storage, network and events
 * are put in place as the host is created, while the bridges to single native modules are getters
 * that search at each read, so a module that registers late is still found. The communication
 * module is kept once found, and the locale and the settings are read from its constants. Creating
 * the host also starts listening to Back and to Apple's remote.
 */
import { AppRegistry, I18nManager, Platform } from "react-native";
import { APP } from "../appIdentity";
import { createBackHandlers } from "../backHandlers";
import type { CommunicationModule, Host } from "../contract";
import { getFocusEngine } from "../focus/engine";
import { events, listenToAppleRemote, listenToBack } from "./events";
import { findModule } from "./modules";
import { createNativeNetwork } from "./network";
import { appState, dialogs, links, uncaughtErrors } from "./services";
import { createNativeStorage } from "./storage";

function findCommunication(): CommunicationModule | undefined {
  const module = findModule("KiteframeCommunicationModule");
  if (!module) return undefined;
  // One record for as long as the app runs, because the app writes some values into it.
  const constants: Record<string, unknown> = { ...(module.getConstants?.() ?? module) };
  return {
    constants,
    initialProps: Object(constants.initialProps),
    kiteframeEvent: (name, payload) => module.kiteframeEvent(name, payload),
  };
}

/**
 * Keeps text values only: of { serviceOrigin: "a", n: 1 } just serviceOrigin is left.
 */
const asTexts = (values: Record<string, unknown>): Record<string, string> =>
  Object.fromEntries(
    Object.entries(values).filter(
      (entry): entry is [string, string] => typeof entry[1] === "string",
    ),
  );

/** The host of native devices. Each native module is looked up when it is first used. */
export function createNativeHost(): Host {
  let communication: CommunicationModule | undefined;
  // An undefined result is not kept, so each call searches again until the module is there. From
  // then on the same record is returned, and values written into it last.
  const getCommunication = () => {
    communication ??= findCommunication();
    return communication;
  };
  // Object turns missing settings into {}, so this also works without the module. The network
  // receives it inside a function and so reads the address only when it first needs one.
  const getSettings = () => asTexts(Object(getCommunication()?.constants.settings));
  listenToBack();
  listenToAppleRemote();
  return {
    identity: { os: Platform.OS, isTV: Platform.isTV },
    get localeIdentifier() {
      const { localeIdentifier, locale } = getCommunication()?.constants ?? {};
      // The module's localeIdentifier wins over the toolkit's; locale comes third and "en" last.
      // "he-IL" then becomes "he_IL".
      const found = localeIdentifier ?? I18nManager.getConstants().localeIdentifier ?? locale;
      return String(found ?? "en").replace("-", "_");
    },
    setReadingDirection(direction) {
      // Otherwise the toolkit follows the device's language, which the app may not support.
      I18nManager.allowRTL(direction === "rtl");
      I18nManager.forceRTL(direction === "rtl");
    },
    get communication() {
      return getCommunication();
    },
    localStorage: createNativeStorage("LocalStorage"),
    sessionStorage: createNativeStorage("SessionStorage"),
    events,
    backHandlers: createBackHandlers(),
    appState,
    links,
    network: createNativeNetwork(() => getSettings().serviceOrigin || APP.serviceOrigin),
    dialogs,
    appRegistry: AppRegistry as unknown as Host["appRegistry"],
    uncaughtErrors,
    get analytics() {
      return findModule("AnalyticsBridge");
    },
    get profiler() {
      return findModule("ProfilerBridge");
    },
    get eventBus() {
      return findModule("EventBusBridge");
    },
    get appLoader() {
      return findModule("AppLoaderBridge");
    },
    get offlineAssets() {
      return findModule("OfflineAssetsBridge");
    },
    get focusableManager() {
      // Without the native module, the host's own focus engine takes its place.
      return findModule("FocusableManagerModule") ?? getFocusEngine();
    },
    get pluginsManager() {
      return findModule("PluginsManagerBridge");
    },
    get playerModule() {
      return findModule(Platform.OS === "ios" ? "PlayerModule" : "KiteframeDefaultPlayerModule");
    },
    packagedImage: (name) => name,
    get settings() {
      return getSettings();
    },
  };
}
