import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test } from "vitest";
import { choosePlayer } from "./choosePlayer";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

const First = () => null;
const Second = () => null;
const Videos = () => null;

const player = (identifier: string, module: unknown): PluginRecord => ({
  name: identifier,
  identifier,
  type: "player",
  module,
});

const YOUTUBE = player("youtube-player-kf", Videos);
const PLUGINS = [
  YOUTUBE,
  player("first", First),
  player("second", { Component: Second, disableCastAction: true }),
];

const screen = (id: string, type: string) => ({ id, type });
const sources = {
  plugins: PLUGINS,
  contentTypes: { film: { screen_id: "films" }, odd: { screen_id: "odd" } },
  rivers: { films: screen("films", "second"), odd: screen("odd", "nobody") },
  layoutVersion: "v2",
};

const film: FeedEntry = { type: { value: "film" } };
const other: FeedEntry = { type: { value: "video" } };
const onYoutube: FeedEntry = { ...other, content: { type: "youtube-id" } };

test.each([
  ["the player that the layout names for its type", film, {}, Second],
  ["no other one when that is missing", { type: { value: "odd" } }, {}, undefined],
  ["the first player, when the layout names none", other, {}, First],
  ["the first player, when the layout is an old one", film, { layoutVersion: "v1" }, First],
  ["the player for its site", onYoutube, {}, Videos],
  ["nothing without the player for its site", onYoutube, { plugins: PLUGINS.slice(1) }, undefined],
  ["nothing when only a site's player is there", other, { plugins: [YOUTUBE] }, undefined],
])("an entry is played by %s", (_choice, entry, change, expected) => {
  expect(choosePlayer(entry, { ...sources, ...change }).Player).toBe(expected);
});

test("a player's plugin may keep its films from being cast", () => {
  expect(choosePlayer(film, sources).disableCastAction).toBe(true);
  expect(choosePlayer(other, sources).disableCastAction).toBe(false);
});
