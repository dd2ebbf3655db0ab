import { localStorage } from "@sunvale/foundation/storage/storage";
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import {
  batchRemoveOwnedNamespaceKeys,
  batchRemoveOwnedValues,
  batchSaveOwnedNamespaceValues,
  batchSaveOwnedValues,
  batchSaveToLocalStorage,
} from "./batchStorage";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

const ownershipNamespace = "login";
const readOwned = () => localStorage.getItem("owned_keys", ownershipNamespace);

test("what was saved together is removed together, and nothing else", async () => {
  await localStorage.setItem("theme", "dark", "offers");
  await batchSaveOwnedValues({
    storageValues: { login: { x: 1, y: "" }, offers: { plan: false } },
    ownershipNamespace,
  });
  await batchSaveOwnedValues({ storageValues: { login: { z: 2, x: 3 } }, ownershipNamespace });
  expect(await readOwned()).toEqual({ login: ["x", "y", "z"], offers: ["plan"] });
  expect(await localStorage.getItem("y", "login")).toBeNull();
  expect(await localStorage.getItem("plan", "offers")).toBe(false);

  await batchRemoveOwnedValues({ storageValues: { offers: ["plan"] }, ownershipNamespace });
  expect(await readOwned()).toEqual({ login: ["x", "y", "z"] });
  await batchRemoveOwnedNamespaceKeys({ ownershipNamespace });
  expect(await localStorage.getAllItems("login")).toEqual({});
  expect(await localStorage.getAllItems("offers")).toEqual({ theme: "dark" });
});

test("a value that was stored before a failure is removed with the others", async () => {
  const storageValues = { offers: { plan: "gold", token: "refused" } };
  const { localStorage: store } = getHost();
  const write = store.setItem.bind(store);
  vi.spyOn(store, "setItem").mockImplementation(
    async (key, value, namespace) => key !== "token" && write(key, value, namespace),
  );
  await expect(batchSaveOwnedValues({ storageValues, ownershipNamespace })).rejects.toThrow(
    "store",
  );
  expect(await localStorage.getAllItems("offers")).toEqual({ plan: "gold" });
  await batchRemoveOwnedNamespaceKeys({ ownershipNamespace });
  expect(await localStorage.getAllItems("offers")).toEqual({});
});

test("nothing is stored that could not be removed later", async () => {
  const { localStorage: store } = getHost();
  const write = store.setItem.bind(store);
  vi.spyOn(store, "setItem").mockImplementation(
    async (key, value, namespace) => key !== "owned_keys" && write(key, value, namespace),
  );
  const storageValues = { offers: { token: "gold" } };
  await expect(batchSaveOwnedValues({ storageValues, ownershipNamespace })).rejects.toThrow(
    "store",
  );
  expect(await localStorage.getAllItems("offers")).toEqual({});
});

test("no key is lost when several are saved at the same time", async () => {
  const save = (key: string) =>
    batchSaveOwnedValues({ storageValues: { login: { [key]: 1 } }, ownershipNamespace });
  await Promise.all(["a", "b", "c"].map(save));
  expect(await readOwned()).toEqual({ login: ["a", "b", "c"] });
});

test("without a namespace the default one is used, even after its record became invalid", async () => {
  await localStorage.setItem("owned_keys", "{broken");
  await batchSaveOwnedNamespaceValues({ dataForNamespaces: { a: 1 } });
  await batchSaveOwnedNamespaceValues({ dataForNamespaces: { b: 1 } });
  expect(await localStorage.getItem("owned_keys")).toEqual({ "kestova.v2": ["a", "b"] });
  expect(await batchSaveToLocalStorage({})).toBe(false);
  await batchSaveOwnedValues({ storageValues: {}, ownershipNamespace });
  expect(await readOwned()).toEqual({});
});
