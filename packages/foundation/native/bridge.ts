/*
 * Sends events to the native side and reads the start props and constants that the host's
 * communication module holds. The host is looked up at each call, so one installed later is used
 * from then on. Without the module, sending throws, while the readers return an empty object or
 * test values. On web platforms getAppData first puts a stored device id into the shared
 * constants, then copies the requested names out of them.
 */
import type { PageStorage } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { getPlatform, isWeb } from "@sunvale/host/platform";
import { bridgeLogger } from "../logging/loggers";
import { createUUID } from "../values/uuid";

export { bridgeLogger };

/** The events that the app sends to the native side. */
export const KITEFRAME_EVENTS = {
  KITEFRAME_READY: "kiteframeReady",
  MOVE_APP_TO_BACKGROUND: "moveAppToBackground",
  ALLOWED_ORIENTATIONS_FOR_SCREEN: "allowedOrientationsForScreen",
  IDLE_TIMER_DISABLED: "idleTimerDisabled",
  SET_PREFERS_HOME_INDICATOR_AUTO_HIDDEN: "setPrefersHomeIndicatorAutoHidden",
} as const;

const APP_DATA = [
  "accountId",
  "accountsAccountId",
  "broadcasterId",
  "bundleIdentifier",
  "apiSecretKey",
  "os_type",
  "uuid",
  "platform",
  "countryLocale",
  "languageLocale",
] as const;
const WEB_APP_DATA = ["bver", "store"] as const;
/** Other names of web televisions, which some hosts report. */
const WEB_PLATFORMS: readonly string[] = ["lg", "samsung"];

const MODULE_MISSING = "KiteframeCommunicationModule not found";

export function sendKiteframeEvent(name: string, payload: Record<string, unknown> = {}): void {
  const { communication } = getHost();
  if (!communication) throw new Error(MODULE_MISSING);
  communication.kiteframeEvent(name, payload);
}

export function getLegacyInitialProps(): Record<string, unknown> {
  const { communication } = getHost();
  if (!communication) bridgeLogger.warning(MODULE_MISSING);
  return communication?.initialProps ?? {};
}

/** The app's data for the feed engine. If the host leaves out one of the names, these are test values. */
export function getAppData(): Record<string, unknown> {
  const constants = getHost().communication?.constants;
  const isWebPlatform = isWeb() || WEB_PLATFORMS.includes(getPlatform());
  // This comes before the check of the names because uuid is one of them: constants that lack it
  // would otherwise give test values.
  if (isWebPlatform) keepDeviceId(constants);
  const names = isWebPlatform ? [...APP_DATA, ...WEB_APP_DATA] : APP_DATA;
  // Only the presence of a name counts, so one whose value is undefined still passes.
  return constants && names.every((name) => name in constants)
    ? Object.fromEntries(names.map((name) => [name, constants[name]]))
    : fallbackAppData();
}

/** Web TVs have no device id of their own: the page keeps one. */
function keepDeviceId(constants: Record<string, unknown> | undefined): void {
  try {
    const storage = pageStorage();
    const uuid = storage.getItem("uuid") ?? createUUID();
    // A storage that throws here leaves the constants with the uuid they had, since the next line
    // is skipped.
    storage.setItem("uuid", uuid);
    if (constants) constants.uuid = uuid;
  } catch (exception) {
    bridgeLogger.error({ message: "cannot set device uuid", exception });
  }
}

function pageStorage(): PageStorage {
  const storage = getHost().pageStorage;
  if (!storage) throw new Error("The page has no storage");
  return storage;
}

/**
 * A function, because the settings belong to the host that is current when it is called.
 */
const fallbackAppData = () => ({
  accountId: 667,
  accountsAccountId: getHost().settings.testAccountId ?? "0".repeat(24),
  broadcasterId: 770,
  bundleIdentifier: "com.kiteframeTest",
});
