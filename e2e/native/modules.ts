import type { Screen } from "./model";
import { type OperationSpec, readSpecs } from "./specs";

/** Stand-ins for native modules, with only what the app needs to run. */
type Operation = (...parameters: never[]) => unknown;
type Module = Record<string, Operation>;

export interface NativeDevice {
  os: "android" | "ios";
  isTV: boolean;
  screen: Screen;
  /** The origin of the demo service. */
  serviceOrigin: string;
  /** The link that has started the app. */
  link?: string;
}

const constants = (values: object): Module => ({ getConstants: () => values });

function memoryStorage() {
  const items = new Map<string, string>();
  // Encodes the pair as JSON, so that different pairs cannot give the same id. Plain joining with
  // ":" would mix up "a" + "b:c" and "a:b" + "c".
  const idOf = (key: string, namespace: string) => JSON.stringify([namespace, key]);
  return {
    // Only a missing item gives null; a stored empty string comes back as it is.
    getItem: async (key: string, namespace: string) => items.get(idOf(key, namespace)) ?? null,
    setItem: async (key: string, value: string, namespace: string) =>
      Boolean(items.set(idOf(key, namespace), value)),
    removeItem: async (key: string, namespace: string) => items.delete(idOf(key, namespace)),
    getNamespace: async (_namespace: string) => ({}),
  };
}

/**
 * Has a map of its own: although `LocalStorage` offers both sets of operations, `getItem` does not
 * find what `setKeychainItem` has stored.
 */
function keychain(): Module {
  const { getItem, setItem, removeItem } = memoryStorage();
  return { getKeychainItem: getItem, setKeychainItem: setItem, removeKeychainItem: removeItem };
}

interface AppleRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  data?: { string?: string };
}

/** The network module, and the blob storage in which React Native keeps responses until the app reads them. */
function networking(os: NativeDevice["os"], emit: (event: string, payload: unknown) => void) {
  const answers = new Map<string, Buffer>();
  // Callers do not await this, so a failed connection is reported as an event with the error's
  // text. An HTTP status such as 404 is no failure here: `fetch` resolves, and the status goes out
  // with the response.
  async function exchange(id: number, url: string, request: RequestInit) {
    try {
      const answer = await fetch(url, request);
      const body = Buffer.from(await answer.arrayBuffer());
      const blobId = String(id);
      // The body must be stored before the events go out, since they give the app the `blobId`
      // with which it reads the body.
      answers.set(blobId, body);
      const headers = Object.fromEntries(answer.headers);
      emit("didReceiveNetworkResponse", [id, answer.status, headers, url]);
      emit("didReceiveNetworkData", [id, { blobId, offset: 0, size: body.length }]);
      emit("didCompleteNetworkResponse", [id, null, false]);
    } catch (error) {
      emit("didCompleteNetworkResponse", [id, String(error), false]);
    }
  }
  // On Apple devices the host numbers the requests, starting with 1; on Android the app passes its
  // own id.
  let count = 0;
  const onApple: Module = {
    sendRequest({ method, url, headers, data }: AppleRequest, isSent: (id: number) => void) {
      const id = ++count;
      // The app has to learn the id before the first event that carries it.
      isSent(id);
      exchange(id, url, { method, headers, body: data?.string });
    },
  };
  const onAndroid: Module = {
    sendRequest(
      method: string,
      url: string,
      id: number,
      headers: [string, string][],
      data: { string?: string },
    ) {
      exchange(id, url, { method, headers, body: data.string });
    },
  };
  const FileReaderModule: Module = {
    readAsText: async ({ blobId }: { blobId: string }) => answers.get(blobId)?.toString("utf8"),
  };
  const BlobModule = constants({ BLOB_URI_SCHEME: "content", BLOB_URI_HOST: null });
  const Networking = os === "ios" ? onApple : onAndroid;
  return { Networking, FileReaderModule, BlobModule };
}

/** Modules that some hosts lack. Without them the app does their work itself, or leaves it out. */
const MISSING = ["AppLoaderBridge", "OfflineAssetsBridge", "FocusableManagerModule"];

export function createModules(
  { os, isTV, screen, serviceOrigin, link }: NativeDevice,
  emit: (event: string, payload: unknown) => void,
  views: object,
  animations: Module,
) {
  const { width, height, isRTL } = screen;
  // With a scale of 1, layout units equal pixels: a screen 1920 wide is 1920 units wide. 160 dpi
  // is the density at which Android counts the same way.
  const window = { width, height, scale: 1, fontScale: 1, densityDpi: 160 };
  const modules: Record<string, Module> = {
    ...networking(os, emit),
    PlatformConstants: constants({
      reactNativeVersion: { major: 0, minor: 86, patch: 0 },
      ...(os === "android"
        ? { uiMode: isTV ? "tv" : "normal" }
        : { interfaceIdiom: isTV ? "tv" : "phone", osVersion: "18.0", systemName: "iOS" }),
    }),
    DeviceInfo: constants({
      Dimensions: {
        windowPhysicalPixels: window,
        screenPhysicalPixels: window,
        window,
        screen: window,
      },
    }),
    I18nManager: constants({
      isRTL,
      doLeftAndRightSwapInRTL: true,
      localeIdentifier: isRTL ? "he_IL" : "en_US",
    }),
    AppState: constants({ initialAppState: "active" }),
    KiteframeCommunicationModule: {
      ...constants({ settings: { serviceOrigin } }),
      kiteframeEvent: (_name: string, _payload: object) => {},
    },
    AnalyticsBridge: { postEvent: (_name: string, _payload: object | null) => {} },
    ProfilerBridge: { updateTimer: (_kind: string, _id: string, _time: number) => {} },
    EventBusBridge: { postEvent: (_event: object) => {} },
    IntentAndroid: { getInitialURL: async () => link, canOpenURL: async (_url: string) => true },
    LocalStorage: { ...memoryStorage(), ...keychain() },
    SessionStorage: memoryStorage(),
    RNCNetInfo: {
      getCurrentState: async () => ({
        type: "wifi",
        isConnected: true,
        isInternetReachable: true,
        details: {},
      }),
    },
    NativeAnimatedModule: animations,
    NativeAnimatedTurboModule: animations,
    NativeMicrotasksCxx: { queueMicrotask },
    NativeIdleCallbacksCxx: {
      // Does not wait for real idleness: the work starts after about 1 ms and is told at every
      // query that 50 ms remain.
      requestIdleCallback: (act: (deadline: object) => void) =>
        setTimeout(act, 1, { didTimeout: false, timeRemaining: () => 50 }),
    },
    NativeDOMCxx: Object(views),
  };
  // Parsing the specifications reads many files, so it happens once for each device and not at
  // each lookup.
  const specs = readSpecs(os);
  /** Returns the module with a name; operations that have no stand-in do nothing. */
  return (name: string) =>
    MISSING.includes(name)
      ? null
      : checked(name, { ...constants({}), ...modules[name] }, specs.get(name));
}

/** Throws for calls that a device would reject. */
function checked(name: string, module: Module, specs: Map<string, OperationSpec> | undefined) {
  const operationOf = (method: string): Operation => {
    const spec = specs?.get(method);
    // The app's own modules accept the calls above; React Native's C++ modules accept anything.
    const expected =
      spec?.parameters ?? (name.endsWith("Cxx") ? undefined : module[method]?.length);
    return (...parameters) => {
      if (expected !== undefined && parameters.length !== expected) {
        const count = `${expected} arguments, not ${parameters.length}`;
        throw new Error(`${name}.${method} takes ${count}`);
      }
      return module[method] ? module[method](...parameters) : spec?.isAsync && Promise.resolve();
    };
  };
  // Every property reads as a function, even one that neither the module nor its specification
  // has, so the app cannot detect a missing operation by testing for it.
  return new Proxy(module, { get: (_, method) => operationOf(String(method)) });
}
