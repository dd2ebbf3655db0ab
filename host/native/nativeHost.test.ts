/*
 * Runs createNativeHost against a simulated React Native. The mocked toolkit reads one shared
 * device object and sends its events through one shared emitter. A test sets the platform or
 * registers native modules there, creates the host, and then emits events or reads the host's
 * members. Listeners and modules are cleared before each test, but OS and isTV keep what an
 * earlier test assigned, so a test that depends on them sets them itself.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { createNativeHost } from "./nativeHost";

/**
 * Vitest moves the mock of react-native above the imports, so what the mock uses has to be created
 * in vi.hoisted; an ordinary constant would not exist yet.
 */
const { device, emitter } = vi.hoisted(() => {
  const listeners = new Map<string, Set<(event?: unknown) => unknown>>();
  return {
    /** The simulated device, with its native modules by name. */
    device: { OS: "android", isTV: true, modules: new Map<string, object>() },
    emitter: {
      listeners,
      addListener(name: string, listener: (event?: unknown) => unknown) {
        const all = listeners.get(name) ?? new Set();
        listeners.set(name, all.add(listener));
        return { remove: () => all.delete(listener) };
      },
      // Goes through a copy of the set, so a listener may remove itself while it is called. The
      // results come back in order, which lets a test see what the listeners answered.
      emit: (name: string, event?: unknown) =>
        [...(listeners.get(name) ?? [])].map((listener) => listener(event)),
    },
  };
});

vi.mock("react-native", () => ({
  AppRegistry: {},
  AppState: {},
  BackHandler: { addEventListener: emitter.addListener },
  DeviceEventEmitter: emitter,
  I18nManager: {
    getConstants: () => ({ localeIdentifier: "he-IL" }),
    allowRTL: (isAllowed: boolean) => Object.assign(device, { isAllowed }),
    forceRTL: (isForced: boolean) => Object.assign(device, { isForced }),
  },
  Linking: { openURL: async () => true, canOpenURL: async () => true },
  NativeEventEmitter: class {
    addListener = emitter.addListener;
  },
  Platform: device,
  TVEventControl: { enableTVMenuKey() {} },
  TVEventHandler: {
    addListener: (listener: (event?: unknown) => unknown) =>
      emitter.addListener("remote", listener),
  },
  TurboModuleRegistry: { get: (name: string) => device.modules.get(name) ?? null },
}));

// Creating a host registers its listeners again. If those of earlier tests stayed, a Back press
// would be answered more than once and the result would not be [true].
beforeEach(() => {
  emitter.listeners.clear();
  device.modules.clear();
});

test("a device without any native module runs the app, but stores nothing", async () => {
  const host = createNativeHost();
  expect(host.communication).toBeUndefined();
  expect([host.analytics, host.appLoader, host.settings]).toEqual([undefined, undefined, {}]);
  expect(host.localeIdentifier).toBe("he_IL");
  expect(await host.localStorage.setItem("plan", "gold", "viewer")).toBe(true);
  expect(await host.localStorage.getItem("plan", "viewer")).toBe("gold");
  const report = vi.fn();
  host.network.subscribe(report);
  expect(report).toHaveBeenCalledWith(expect.objectContaining({ isInternetReachable: true }));
});

test.each([
  ["rtl", true],
  ["ltr", false],
] as const)("whatever the device speaks, the app is laid out %s", (direction, isRTL) => {
  createNativeHost().setReadingDirection(direction);
  expect(device).toMatchObject({ isAllowed: isRTL, isForced: isRTL });
});

test("a module that is registered late is found, and the build's settings with it", () => {
  const host = createNativeHost();
  // A lookup that finds nothing is not remembered, so the same host can find the module
  // afterwards.
  expect(host.communication).toBeUndefined();
  const kiteframeEvent = vi.fn();
  // Makes a new object on each call. The number n is no text, so it must be missing from the
  // settings below.
  const getConstants = () => ({
    uuid: "1",
    settings: { serviceOrigin: "https://a.example", n: 1 },
  });
  device.modules.set("KiteframeCommunicationModule", { getConstants, kiteframeEvent });
  host.communication?.kiteframeEvent("kiteframeReady", {});
  expect(kiteframeEvent).toHaveBeenCalledWith("kiteframeReady", {});
  expect(host.settings).toEqual({ serviceOrigin: "https://a.example" });
  // The new uuid survives because the host keeps one record; asking getConstants again would bring
  // back "1".
  if (host.communication) host.communication.constants.uuid = "2";
  expect(host.communication?.constants.uuid).toBe("2");
});

test.each([
  ["ios", "PlayerModule"],
  ["android", "KiteframeDefaultPlayerModule"],
])("the player of %s is commanded through %s", (OS, name) => {
  Object.assign(device, { OS });
  const module = { play: vi.fn() };
  device.modules.set(name, module);
  expect(createNativeHost().playerModule).toBe(module);
});

test("the storage reports every change, also those that the host makes", async () => {
  // Refuses the key "full", so that write must not be reported as a change.
  const setItem = vi.fn(async (key: string) => key !== "full");
  // Registered before the host exists, since the storage looks for its module while the host is
  // created. It offers getNamespace but no getAllItems, as on Android.
  device.modules.set("LocalStorage", { setItem, getNamespace: async () => ({ plan: "gold" }) });
  const { localStorage } = createNativeHost();
  const heard = vi.fn();
  localStorage.subscribe(heard);
  await localStorage.setItem("plan", "gold", "viewer");
  await localStorage.setItem("full", "gold", "viewer");
  const change = { key: "plan", namespace: "viewer", value: null };
  emitter.emit("storageChange", { storage: "LocalStorage", ...change });
  emitter.emit("storageChange", { storage: "SessionStorage", ...change });
  expect(heard.mock.calls).toEqual([[{ ...change, value: "gold" }], [change]]);
  expect(await localStorage.getAllItems("viewer")).toEqual({ plan: "gold" });
  expect(localStorage.getKeychainItem).toBeUndefined();
});

test.each([
  ["a phone's Back is a key", { OS: "android", isTV: false }, [4]],
  ["a television sends its own key", { OS: "android", isTV: true }, []],
  ["so is Menu on Apple TV", { OS: "ios", isTV: true }, [4]],
])("%s, and never closes the app", (_, identity, expected) => {
  Object.assign(device, identity);
  const pressed: number[] = [];
  createNativeHost().events.subscribe("onTvKeyDown", ({ keyCode }) => pressed.push(keyCode));
  // React Native closes the app on Back unless a listener returns true, so the answer is true even
  // where no key is sent.
  expect(emitter.emit("hardwareBackPress")).toEqual([true]);
  expect(pressed).toEqual(expected);
});

test("a press on Apple TV's remote is one key, even if the toolkit reports both press and release", () => {
  Object.assign(device, { OS: "ios", isTV: true });
  const pressed: number[] = [];
  createNativeHost().events.subscribe("onTvKeyDown", ({ keyCode }) => pressed.push(keyCode));
  // A select arrives once, with action 1, but playPause as 0 and then 1. Counting only action 0
  // would lose the select, and counting both would give 85 twice.
  emitter.emit("remote", { eventType: "select", eventKeyAction: 1 });
  emitter.emit("remote", { eventType: "playPause", eventKeyAction: 0 });
  emitter.emit("remote", { eventType: "playPause", eventKeyAction: 1 });
  emitter.emit("remote", { eventType: "focus", eventKeyAction: -1 });
  expect(pressed).toEqual([23, 85]);
});

test("an uncaught error reaches the app's listeners and the toolkit", () => {
  const toolkit = vi.fn();
  // Plays the toolkit's single handler slot: subscribe puts its own function here, and stop puts
  // the previous one back.
  let handle = toolkit;
  vi.stubGlobal("ErrorUtils", {
    getGlobalHandler: () => handle,
    setGlobalHandler: (next: typeof toolkit) => {
      handle = next;
    },
  });
  const hear = vi.fn();
  const stop = createNativeHost().uncaughtErrors.subscribe(hear);
  handle("broken", true);
  stop();
  handle("again", false);
  vi.unstubAllGlobals();
  expect(hear.mock.calls).toEqual([["broken"]]);
  expect(toolkit.mock.calls).toEqual([
    ["broken", true],
    ["again", false],
  ]);
});
