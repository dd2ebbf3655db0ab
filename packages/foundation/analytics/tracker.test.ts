import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import type { FeedEntry } from "../pipes/model";
import { AnalyticsTracker, type TrackedPlayerState } from "./tracker";

const film: FeedEntry = {
  id: "f1",
  title: "Film",
  type: { value: "video" },
  content: { type: "video/hls" },
  extensions: { duration: 5400 },
};
const channel: FeedEntry = { id: "c1", type: { value: "channel" } };
let host: ReturnType<typeof createMemoryHost>;

beforeEach(() => {
  vi.useFakeTimers({ now: 5_000_900 });
  host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
});

test("an event carries what plays and where it stands", () => {
  const event = { player_type: "own", currentTime: 3, seekTime: 9, duration: 1 };
  const state = { duration: 0, currentTime: 60, fullscreen: true, inline: true };
  new AnalyticsTracker().handleAnalyticEvent("player_pause", event, film, state);
  const payload = {
    player_type: "own",
    media_id: "f1",
    name: "Film",
    media_type: "video",
    stream_type: "vod",
    duration: 5400,
    current_position: 60,
    player_state: "full_screen",
    stream_format: "video/hls",
  };
  expect(host.analyticsEvents).toEqual([{ name: "player_pause", payload }]);
});

type Case = [string, Record<string, unknown> | null, FeedEntry | null, TrackedPlayerState, object];

test.each<Case>([
  [
    "player_ad_break_start",
    { duration: 30, currentTime: 4 },
    film,
    {},
    { duration: 30, current_position: 4 },
  ],
  [
    "player_play",
    { currentTime: 4 },
    film,
    { isAd: true, currentTime: 60 },
    { current_position: 4 },
  ],
  ["player_ad_start", null, film, { currentTime: 60 }, { duration: 5400, current_position: 60 }],
  [
    "player_play",
    {},
    channel,
    { currentTime: 60 },
    { stream_type: "live", current_position: 5000 },
  ],
  ["player_play", {}, null, {}, { media_id: undefined, stream_type: "vod" }],
])("%s with %o", (name, event, entry, state, expected) => {
  new AnalyticsTracker(entry).handleAnalyticEvent(name, event, entry, state);
  expect(host.analyticsEvents[0]?.payload).toMatchObject(expected);
});
