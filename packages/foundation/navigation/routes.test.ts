/*
 * Checks how items become routes and how routes lead back to screens. One small layout and its
 * content types serve all the tests: the types are first mapped to the screens that exist, and the
 * mapped result then feeds the route tests. The remaining tests cover the readers of finished
 * routes, which recognise players, count hooks and find the video modal's setting.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeAll, describe, expect, test } from "vitest";
import type { NavigationItem } from "./model";
import {
  getItemType,
  getPathAttributes,
  getPreviousHooksCount,
  getRiverFromRoute,
  getTargetRoute,
  isScreenPlayable,
  mapContentTypesToRivers,
  usesVideoModal,
} from "./routes";

/**
 * The player has both a type and a plugin_type, so that the tests can show which of them is used.
 */
const rivers: Record<string, LayoutScreen> = {
  home: { id: "home", type: "general_content" },
  player: { id: "player", type: "KiteframePlayerPlugin", plugin_type: "player" },
  series: { id: "series", type: "general_content", styles: { use_video_modal: true } },
};
/**
 * The last type names a screen that the layout lacks, so mapping drops it.
 */
const contentTypes = {
  video: { screen_id: "player" },
  series: { screen_id: "series" },
  lost: { screen_id: "no such screen" },
};
const mapped = mapContentTypesToRivers({ rivers, contentTypes });
/**
 * Feed entries hold their type in an object, while menu items and rivers use a plain text. Later
 * members override the id and the type.
 */
const entry = (type: string, more: NavigationItem = {}) => ({
  id: "1",
  type: { value: type },
  ...more,
});

beforeAll(() => installHost(createMemoryHost({ os: "android", isTV: true })));

describe("where an item leads", () => {
  // Each row gives a name, the item, the route below it, and the expected route. The prefix "/"
  // would give "//playable/player", so the doubled slash has to be reduced to one.
  test.each<[string, NavigationItem, string | undefined, string | undefined]>([
    ["a mapped type opens its screen", entry("video"), "/", "/playable/player"],
    ["on top of another screen", entry("video"), "/river/home", "/river/home/playable/player"],
    ["a type whose screen is missing plays by itself", entry("audio"), "", "/playable/1"],
    ["an unknown type opens a screen of its id", entry("lost"), "", "/river/1"],
    ["a link", entry("link"), undefined, "/link/1"],
    ["a screen of the layout", { id: "home", type: "general_content" }, "", "/river/home"],
    ["a screen named by the entry", entry("x", { screen_type: "series" }), "", "/river/series"],
    ["an id that is an address", entry("x", { id: "https://a/b" }), "", "/river/https:%2F%2Fa%2Fb"],
    ["no id leads nowhere", { type: { value: "x" } }, "", undefined],
  ])("%s", (_, item, prefix, route) => {
    expect(getTargetRoute(item, prefix, { contentTypes: mapped, layoutVersion: "v2" })).toBe(route);
  });

  // The first version does not use mapped content types to find the type, so a video plays under
  // its own id. A menu item is written as a river.
  test.each<[NavigationItem, string]>([
    [entry("video"), "/playable/1"],
    [{ id: "m", type: "menu_item" }, "/river/m"],
    [entry("feed"), "/river/1"],
    [entry("feed", { screen_type: "series" }), "/river/series"],
  ])("in a layout of the first version %o leads to %s", (item, route) => {
    expect(getTargetRoute(item, "", { contentTypes: {}, layoutVersion: "v1" })).toBe(route);
  });

  // An unsupported version throws, whereas an item without an id just gives undefined.
  test("another version is refused", () => {
    expect(() => getItemType(entry("video"), "v3")).toThrow("Layout version: v3 is not supported");
  });
});

test("a route gives its pairs and the screen of the last one", () => {
  expect(["/", ""].map((pathname) => getPathAttributes({ pathname }))).toEqual([[], []]);
  expect(getPathAttributes({ pathname: "/river/a/hooks/b" })).toEqual([
    { screenType: "river", screenId: "a" },
    { screenType: "hooks", screenId: "b" },
  ]);
  expect(getRiverFromRoute({ route: "/river/home", rivers })).toBe(rivers.home);
  // No river has the id 42 or the type "playable", so the player plugin's screen is taken.
  expect(getRiverFromRoute({ route: "/playable/42", rivers })).toBe(rivers.player);
  // With no rivers at all, the type and id from the route are all that is left to return.
  expect(getRiverFromRoute({ route: "/playable/42", rivers: {} })).toEqual({
    screenType: "playable",
    screenId: "42",
  });
  expect(getRiverFromRoute({ route: "/", rivers })).toBeNull();
  // The second id already looks encoded. It is written as "shows%252Fkids" and read back as
  // "shows%2Fkids"; without the encoded percent sign, both ids would share one route.
  for (const id of ["shows/kids", "shows%2Fkids"]) {
    const kids = { id, type: "general_content" };
    const route =
      getTargetRoute(kids, "/river/home", { contentTypes: {}, layoutVersion: "v2" }) ?? "";
    expect(getRiverFromRoute({ route, rivers: { ...rivers, [id]: kids } })).toBe(kids);
  }
  // An entry may name any screen, also with a name that every record inherits.
  expect(getRiverFromRoute({ route: "/river/constructor", rivers })).toEqual({
    screenType: "river",
    screenId: "constructor",
  });
});

test("content types keep only the screens that exist", () => {
  // The player's screenType comes from its plugin_type, which takes precedence over its type.
  expect(mapped).toEqual({
    video: { screen_id: "player", screenType: "player" },
    series: { screen_id: "series", screenType: "general_content" },
  });
  expect(mapContentTypesToRivers({ rivers, contentTypes: null })).toEqual({});
  // The unmapped content types suffice here, because the screen is looked up by its id.
  expect(usesVideoModal(entry("series"), rivers, contentTypes)).toBe(true);
  expect(usesVideoModal(entry("lost"), rivers, contentTypes)).toBeUndefined();
});

test("players and hooks are known by their routes", () => {
  // A player counts when another screen lies below it. In the first route the player's pair is the
  // first one, so the answer is false.
  expect(["/playable/7", "/river/1/playable/7"].map(isScreenPlayable)).toEqual([false, true]);
  const entries = ["/river/a", "/river/a/hooks/h1", "/river/a/hooks/h2", "/river/a/playable/9"].map(
    (pathname) => ({ pathname }),
  );
  // The count starts below the player and goes down: h2, then h1, then "/river/a", which is no
  // hook and ends it at 2.
  expect(getPreviousHooksCount({ entries })).toBe(2);
  // A single entry has nothing below it, so the count stays at 0.
  expect(getPreviousHooksCount({ entries: entries.slice(0, 1) })).toBe(0);
});
