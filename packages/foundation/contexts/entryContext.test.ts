/*
 * Checks how entries are linked through routes, calling the plain functions without React. Each
 * store returns a new record, which the next step takes as its context.
 */
import { expect, test } from "vitest";
import { findParent, getParentRoute, storeEntry } from "./entryContext";

const series = { id: "s1", type: { value: "series" } };
const episode = { id: "e1", type: { value: "episode" } };

// The last two parts are dropped, and the root is its own parent.
test.each([
  ["/river/home/playable/1", "/river/home"],
  ["/river/home", "/"],
  ["/", "/"],
])("the screen of %s was opened from %s", (route, parent) => {
  expect(getParentRoute(route)).toBe(parent);
});

test("each entry knows the one that opened its screen", () => {
  const first = storeEntry(series, null, "/river/home");
  const both = storeEntry(episode, first, "/river/home/river/s1");
  // The playable's parent route is that of `s1`, where the episode was stored with the series as
  // its parent.
  const opened = findParent(both, "/river/home/river/s1/playable/e1");

  expect(first["/river/home"]).not.toHaveProperty("parentId");
  expect(opened).toMatchObject({
    data: { ...episode, parent: series },
    parentId: first["/river/home"]?.id,
  });
  // The parent is added to a copy, so the caller's entry stays as it was.
  expect(episode).not.toHaveProperty("parent");
});

test("a feed that holds the entry becomes its parent without the other entries", () => {
  const feed = { id: "feed", title: "Series", entry: [series, episode] };
  const opened = storeEntry(feed, null, "/river/home");
  // The feed is stored again one route deeper. Its parent is then an equal copy of itself, which
  // is kept without `entry`.
  const again = storeEntry(feed, opened, "/river/home/river/feed");
  expect(again["/river/home/river/feed"]?.data).toMatchObject({
    parent: { id: "feed", title: "Series" },
  });
  expect(again["/river/home/river/feed"]?.data).not.toHaveProperty("parent.entry");
});

test("a screen drawn within another one reads what that screen's own entry opened", () => {
  const opener = storeEntry(series, null, "/river/home");
  const inner = storeEntry(episode, opener, "/river/home/river/s1");
  const route = "/river/home/river/s1";
  expect(findParent(inner, route)).toMatchObject({ data: series });
  // With the flag, the item whose `parentId` is the opener's id is preferred to the opener.
  expect(findParent(inner, route, true)).toMatchObject({ data: episode });
});
