import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { addSink, removeSink, type Sink } from "../logging/glintCore";
import { ContextKeysManager, StorageLevel } from "./contextKeysManager";
import { localStorage, secureStorage, sessionStorage } from "./storage";

const sink = vi.fn<Sink>();
const manager = ContextKeysManager.instance;

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  sink.mockClear();
  addSink("test", sink);
});
afterEach(() => removeSink("test"));

const warnings = () =>
  sink.mock.calls.map(([{ level, event }]) => [level, event.message, event.data]);

test.each([
  [StorageLevel.default, sessionStorage],
  [StorageLevel.persisted, localStorage],
  [StorageLevel.secure, secureStorage],
  [7, sessionStorage],
])("saves at level %s in its store, and finds it there", async (storageLevel, store) => {
  const key = "kiteframe-login-flow.access_token";
  expect(await manager.setKey({ key, value: "s3cret", storageLevel })).toBe(true);
  expect(await store.getItem("access_token", "kiteframe-login-flow")).toBe("s3cret");
  expect(await manager.getKey(key)).toBe("s3cret");

  // A new session has no references.
  await sessionStorage.removeItem(key, "kestova.v2.references");
  expect(await manager.getKey({ key: "access_token", namespace: "kiteframe-login-flow" })).toBe(
    "s3cret",
  );

  expect(await manager.removeKey(key)).toBe(true);
  expect(await manager.getKey(key)).toBeNull();
});

test("a stored false ends the search, and the newest reference decides", async () => {
  await localStorage.setItem("isAdult", true);
  await sessionStorage.setItem("isAdult", false);
  expect(await manager.getKey("isAdult")).toBe(false);
  await manager.setKey({ key: "isAdult", value: true, storageLevel: StorageLevel.persisted });
  expect(await manager.getKey("isAdult")).toBe(true);
});

test("answers many at once, each under the address that was asked", async () => {
  const address = { key: "b", namespace: "space" };
  const saved = await manager.setKeys([
    { key: "a", value: 1 },
    { key: address, value: 2 },
  ]);
  expect([...saved]).toEqual([
    ["a", true],
    [address, true],
  ]);
  expect([...(await manager.getKeys(["a", "none", "a"]))]).toEqual([
    ["a", 1],
    ["none", null],
  ]);
  expect([...(await manager.removeKeys([address]))]).toEqual([[address, true]]);
});

test("an address in a configuration may contain numbers", async () => {
  const address: { key: string; namespace: string } = JSON.parse('{ "key": 7, "namespace": 5 }');
  expect(await manager.setKey({ key: address, value: "seven" })).toBe(true);
  expect(await manager.sessionStorage.getItem("7", "5")).toBe("seven");
  expect(await manager.getKey(address)).toBe("seven");
});

test.each(["space.", ".key", { key: "", namespace: "space" }])(
  "refuses the address %j",
  async (key) => {
    expect(await manager.getKey(key)).toBeNull();
    expect(await manager.setKey({ key, value: 1 })).toBe(false);
    const message =
      "Provided key is not valid - expecing an object with namespace and key properties";
    expect(warnings()).toEqual([
      [3, message, { key }],
      [3, message, { key }],
    ]);
  },
);

test("a store that fails is reported without the value, and counts as empty", async () => {
  const failing = async () => {
    throw new Error("disk full");
  };
  const host = getHost();
  installHost({
    ...host,
    localStorage: { ...host.localStorage, setItem: failing, removeKeychainItem: undefined },
  });

  const storageLevel = StorageLevel.persisted;
  expect(await manager.setKey({ key: "plan", value: "gold", storageLevel })).toBe(false);
  expect(await manager.getKey("plan")).toBeNull();
  expect(warnings()).toEqual([
    [3, 'LocalStorage: writing "kestova.v2.plan" failed: disk full', { key: "plan", storageLevel }],
  ]);

  await sessionStorage.setItem("plan", "gold");
  expect(await manager.removeKey("plan")).toBe(false);
  expect(await sessionStorage.getItem("plan")).toBeNull();
});
