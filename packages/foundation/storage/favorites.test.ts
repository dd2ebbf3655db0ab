import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import {
  favoritesListener,
  getAllFavorites,
  isFavorite,
  removeFromFavorites,
  setAllFavorites,
  setAsFavorite,
} from "./favorites";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

const stored = () => getHost().localStorage.getItem("favourites", "local_favourites");

test("starts with an empty list", async () => {
  expect(await getAllFavorites()).toEqual([]);
  expect(await stored()).toBe("[]");
});

test("reads the entries of a list that holds odd ones", async () => {
  const text = JSON.stringify([null, { id: "a", title: 1917 }, 7]);
  await getHost().localStorage.setItem("favourites", text, "local_favourites");
  expect(await getAllFavorites()).toEqual([{ id: "a", title: "1917" }]);
});

test("keeps every favourite of those added at the same time, and announces each change", async () => {
  const hear = vi.fn();
  favoritesListener.on("FAVORITES_CHANGED", hear);
  await Promise.all([
    setAsFavorite({ id: "a" }),
    setAsFavorite({ id: 12 }),
    removeFromFavorites({ id: "a" }),
  ]);
  favoritesListener.removeHandler("FAVORITES_CHANGED", hear);

  expect(await getAllFavorites()).toEqual([{ id: 12 }]);
  expect(await isFavorite({ id: "12" })).toBe(true);
  expect(hear.mock.calls).toEqual([[[{ id: "a" }]], [[{ id: "a" }, { id: 12 }]], [[{ id: 12 }]]]);
});

test("refuses to add what is there, and to remove what is not", async () => {
  await setAllFavorites([{ id: "a" }, { id: "b" }, { id: "b" }]);
  const before = await stored();
  await expect(setAsFavorite({ id: "a" })).rejects.toThrow(
    "entry with id a is already in the favourites list",
  );
  await expect(removeFromFavorites({ id: "c" })).rejects.toThrow(
    "entry with id c is not in the favourites list",
  );
  expect(await isFavorite({ id: "b" })).toBe(false);
  expect(await stored()).toBe(before);
});

test("announces nothing that the device did not store", async () => {
  const host = getHost();
  installHost({ ...host, localStorage: { ...host.localStorage, setItem: async () => false } });
  const hear = vi.fn();
  favoritesListener.on("FAVORITES_CHANGED", hear);
  await expect(setAllFavorites([{ id: "a" }])).rejects.toThrow();
  favoritesListener.removeHandler("FAVORITES_CHANGED", hear);
  expect(hear).not.toHaveBeenCalled();
});
