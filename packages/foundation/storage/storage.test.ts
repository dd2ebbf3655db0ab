import type { Host, PersistentStorageModule } from "@sunvale/host/contract";
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { localStorage, secureStorage, sessionStorage } from "./storage";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

const withLocalStorage = (changes: Partial<PersistentStorageModule>): Host => ({
  ...getHost(),
  localStorage: { ...getHost().localStorage, ...changes },
});

test.each([
  ["a record", { id: 5, tags: ["a"] }, { id: 5, tags: ["a"] }],
  ["a text", "Bonjour", "Bonjour"],
  ["a flag", false, false],
  ["a text that is JSON", "[1]", [1]],
  ["digits that no number holds", "123456789012345678901", "123456789012345678901"],
  ["nothing", undefined, null],
])("gives back %s", async (_name, value, expected) => {
  for (const storage of [localStorage, sessionStorage, secureStorage]) {
    expect(await storage.setItem("key", value)).toBe(true);
    expect(await storage.getItem("key")).toEqual(expected);
    await storage.removeItem("key");
    expect(await storage.getItem("key")).toBeNull();
  }
});

test("lists a namespace as it is stored", async () => {
  await localStorage.setItem("isTablet", true, "device");
  await localStorage.setItem("name", "TV", "device");
  await localStorage.setItem("name", "other");
  expect(await localStorage.getAllItems("device")).toEqual({ isTablet: "true", name: "TV" });
});

test("tells of a change, whoever made it, and reads the new value", async () => {
  const listener = vi.fn();
  const stop = sessionStorage.addListener({ key: "plan", namespace: "user" }, listener);
  expect(await sessionStorage.getItem("plan", "user")).toBeNull();

  await getHost().sessionStorage.setItem("plan", '{"name":"free"}', "user");
  await getHost().sessionStorage.setItem("plan", "other", "elsewhere");
  expect(listener.mock.calls).toEqual([
    [{ key: "plan", namespace: "user", value: { name: "free" } }],
  ]);
  expect(await sessionStorage.getItem("plan", "user")).toEqual({ name: "free" });

  stop();
  await sessionStorage.removeItem("plan", "user");
  expect(listener).toHaveBeenCalledOnce();
});

test("a listener that fails neither stops a change nor keeps it from others", async () => {
  const listener = vi.fn();
  const fail = () => {
    throw new Error("The plugin expects a text");
  };
  for (const each of [fail, listener]) localStorage.addListener({ key: "token" }, each);
  expect(await localStorage.setItem("token", "a")).toBe(true);
  expect(await localStorage.removeItem("token")).toBe(true);
  expect(listener.mock.calls.map(([{ value }]) => value)).toEqual(["a", null]);
});

test("asks the device once for what does not change, and again after a failure", async () => {
  const getItem = vi.fn(getHost().localStorage.getItem).mockRejectedValueOnce(new Error("busy"));
  installHost(withLocalStorage({ getItem }));
  await expect(localStorage.getItem("key", "space")).rejects.toThrow(
    'LocalStorage: reading "space.key" failed: busy',
  );
  await Promise.all([localStorage.getItem("key", "space"), localStorage.getItem("key", "space")]);
  await localStorage.getItem("key", "space");
  expect(getItem).toHaveBeenCalledTimes(2);
});

test("a secret that the host renews is read within a second, also after the clock was set back", async () => {
  vi.useFakeTimers({ toFake: ["Date", "performance"] });
  onTestFinished(() => void vi.useRealTimers());
  await secureStorage.setItem("token", "old", "login");
  expect(await secureStorage.getItem("token", "login")).toBe("old");
  await getHost().localStorage.setKeychainItem?.("token", "renewed", "login");
  vi.setSystemTime(Date.now() - 3_600_000);
  vi.advanceTimersByTime(1001);
  expect(await secureStorage.getItem("token", "login")).toBe("renewed");
});

test("a device without a keychain holds no secrets, and says so when one is to be kept", async () => {
  const missing = {
    getKeychainItem: undefined,
    setKeychainItem: undefined,
    removeKeychainItem: undefined,
  };
  installHost(withLocalStorage(missing));
  expect(await secureStorage.getItem("token")).toBeNull();
  await expect(secureStorage.setItem("token", "a")).rejects.toMatchObject({
    storageName: "LocalStorage",
    operation: "writing the keychain item",
    key: "token",
    namespace: "kestova.v2",
  });
  await expect(secureStorage.removeItem("token")).rejects.toThrow();
});
