/*
 * Checks `worksOffline` row by row against one home layout whose menu leads to `downloads`. The
 * shared screen and entry are not marked for offline use, so a row that passes shows which change
 * or mode lets it through.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { expect, test } from "vitest";
import { worksOffline } from "./offlineNavigation";

const home: LayoutScreen = {
  id: "home",
  type: "general_content",
  navigations: [
    {
      id: "menu",
      category: "menu",
      nav_items: [{ id: "1", type: "nav_screen", data: { target: "downloads" } }],
    },
  ],
};
const screen = { id: "films", name: "Films", type: "general_content", supports_offline: false };
const entry = { id: "film", title: "Film", summary: "" };
/**
 * Marked for offline use and still refused: the mere presence of `entry`, even an empty one, keeps
 * it from counting as a single item.
 */
const feed = { ...entry, entry: [], extensions: { supports_offline: true } };

// `REPLACE` lets a plain screen through but not a plain film, since the mode counts for screens
// alone.
test.each<[string, Parameters<typeof worksOffline>[0], "PUSH" | "REPLACE", boolean]>([
  ["a screen of the menu", { ...screen, id: "downloads" }, "PUSH", true],
  ["a screen that works offline", { ...screen, supports_offline: true }, "PUSH", true],
  ["the offline home", { ...screen, home_offline: true }, "PUSH", true],
  ["a screen that takes the place of all others", screen, "REPLACE", true],
  ["any other screen", screen, "PUSH", false],
  ["a downloaded film", { ...entry, extensions: { supports_offline: true } }, "PUSH", true],
  ["one marked by a text", { ...entry, extensions: { supports_offline: "true" } }, "PUSH", true],
  ["any other film", entry, "REPLACE", false],
  ["a feed", feed, "PUSH", false],
])("without a network, %s: %s %s", (_, target, mode, isOpened) => {
  expect(worksOffline(target, mode, home)).toBe(isOpened);
});
