import type { UIComponentRecord } from "@sunvale/config/formats";
import type { Host } from "@sunvale/host/contract";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, describe, expect, test, vi } from "vitest";
import type { OrvoPipesData } from "../pipes/model";
import { endAnalyticsTimedEvent, postAnalyticEvent, startAnalyticsTimedEvent } from "./bridge";
import { generalEvents, sendLaunchEvent } from "./launch";
import { isLive } from "./live";
import { registerPlayerManager } from "./playerPort";
import { getAnalyticsScreenPropertiesFromScreenData } from "./screenProperties";
import { getAnalyticsFunctions, sendDownloadsEvent } from "./senders";

let posted: () => unknown[][];

function install(os: string, isTV: boolean, more: Partial<Host> = {}) {
  const host = createMemoryHost({ os, isTV });
  installHost({ ...host, ...more });
  posted = () => host.analyticsEvents.map(({ name, payload }) => [name, payload]);
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  install("android", true);
});

describe("events", () => {
  test("go out as they are, and only with a name and a record", () => {
    postAnalyticEvent("play");
    postAnalyticEvent("play", null);
    postAnalyticEvent("play", { title: "" });
    Reflect.apply(postAnalyticEvent, null, ["play", 5]);
    Reflect.apply(postAnalyticEvent, null, [5]);
    expect(posted()).toEqual([
      ["play", {}],
      ["play", null],
      ["play", { title: "" }],
    ]);
  });

  test("are timed from the last start, and each start counts once", () => {
    startAnalyticsTimedEvent("home");
    vi.advanceTimersByTime(9000);
    startAnalyticsTimedEvent("home");
    vi.advanceTimersByTime(1500);
    // The device's clock is corrected.
    vi.setSystemTime(0);
    endAnalyticsTimedEvent("home", { screen_name: "Home" });
    endAnalyticsTimedEvent("home");
    expect(posted()).toEqual([
      ["time_on_screen", { duration: 1.5, screen_name: "Home" }],
      ["time_on_screen", { duration: "N/A" }],
    ]);
  });

  test("that cannot be sent do no further harm", () => {
    const postEvent = () => {
      throw new Error("no agent");
    };
    install("android", true, { analytics: { postEvent } });
    expect(() => postAnalyticEvent("play")).not.toThrow();
    install("android", true, { analytics: undefined });
    expect(() => endAnalyticsTimedEvent("home")).not.toThrow();
  });
});

const component: UIComponentRecord = { id: "rail", component_type: "horizontal_list_kf" };
const feed: OrvoPipesData = {
  loading: false,
  data: { title: "Films", url: "https://films?page=2&token=s3cret" },
};
const home = { id: "home", type: "general_content", name: "Home", home: true };
const analyticsScreenData = getAnalyticsScreenPropertiesFromScreenData(home);
const senders = getAnalyticsFunctions({ props: { component, orvoPipesData: feed } });

describe("a tap", () => {
  test("tells what was tapped, in which component and on which screen", () => {
    const item = {
      id: "1",
      title: "",
      type: { value: "video" },
      extensions: { analyticsCustomProperties: { a: 1 } },
    };
    senders.sendOnClickEvent({ analyticsScreenData, extraProps: { item, index: 0 } });
    expect(posted()).toEqual([
      [
        "tap_cell",
        {
          item_type: "video",
          item_name: "N/A",
          item_id: "1",
          item_number: 1,
          component_id: "rail",
          component_type: "horizontal_list_kf",
          cell_style: "Item Not Available",
          header_name: "Films",
          component_source: "https://films?page=2&token=***",
          screen_name: "Home",
          screen_entry_title: "N/A",
          screen_entry_id: "N/A",
          screen_layout_id: "home",
          screen_type: "general_content",
          home_screen: true,
          analyticsCustomProperties: '{"a":1}',
        },
      ],
    ]);
  });

  test("is not reported without its screen, nor a menu's without its item", () => {
    senders.sendOnClickEvent({ extraProps: { item: { id: "1" } } });
    senders.sendMenuClickEvent({});
    expect(posted()).toEqual([]);
    senders.sendMenuClickEvent({ extraProps: { item: {} } });
    senders.sendOnNavItemClickEvent({ extraProps: { item: {} } });
    expect(posted()).toEqual([
      ["tap_menu", { selected_area: "N/A" }],
      ["tap_menu", { selected_area: undefined }],
    ]);
  });
});

test("a screen is reported once, with the time spent on the one before", () => {
  const screen = (name: string) =>
    getAnalyticsScreenPropertiesFromScreenData({ targetScreen: { ...home, name, id: name } });
  const show = (name: string, extraProps = {}) =>
    senders.sendScreenEvent({ analyticsScreenData: screen(name), extraProps });
  for (const name of ["A", "A", "B", "A"]) {
    show(name);
    vi.advanceTimersByTime(1000);
  }
  show("A", { forceReload: true });
  const seen = posted().map(([event, payload]) => {
    const { screen_name, duration } = Object(payload);
    return [event, screen_name, duration];
  });
  expect(seen).toEqual([
    ["screen_view", "A", undefined],
    ["time_on_screen", "A", 2],
    ["screen_view", "B", undefined],
    ["time_on_screen", "B", 1],
    ["screen_view", "A", undefined],
    ["time_on_screen", "A", 1],
    ["screen_view", "A", undefined],
  ]);
});

test("downloads report what changed for the viewer", () => {
  const item = { id: "1", title: "Film", content: { type: "video/hls" } };
  for (const state of ["COMPLETED", "IN_PROGRESS", "no such state"])
    sendDownloadsEvent({ item, state });
  expect(posted()).toEqual([
    ["download_succeeded", { id: "1", title: "Film", contentType: "video/hls" }],
  ]);
});

describe("the launch", () => {
  const constants = { versionName: "2.0", buildVersion: "7", appName: "Sunvale", uuid: "u" };
  const communication = { constants, initialProps: {}, kiteframeEvent: () => {} };

  test.each([
    ["web", false, 1],
    ["samsung_tv", false, 1],
    ["android", true, 0],
    ["ios", false, 0],
  ])("on %s (television: %s) is reported %i times", (os, isTV, times) => {
    install(os, isTV);
    sendLaunchEvent({ payload: {} });
    expect(posted()).toHaveLength(times);
  });

  test("names the version of the app's own data first", () => {
    install("lg_tv", false, { communication });
    expect(generalEvents({ version_name: "2.1" })).toMatchObject({
      version: "2.1",
      build_number: "7",
      bundle_id: "N/A",
      uuid: "u",
      application_version: "2.1",
      application_name: "lg_tv | Sunvale",
    });
  });
});

test.each([
  [{ type: { value: "channel" } }, undefined, true],
  [{ extensions: { duration: "0" } }, undefined, true],
  [{ extensions: { duration: "long" } }, 90, false],
  [{ extensions: { duration: "" } }, undefined, false],
  [{ extensions: { duration: "00:45:30" } }, undefined, false],
  [{ extensions: { isLive: true, duration: 90 } }, 90, true],
  [{ extensions: { duration: 90 } }, 0, true],
])("%o with a player of duration %s is live: %s", (entry, duration, live) => {
  registerPlayerManager({
    getDuration: () => duration,
    getActivePlayer: () => null,
    appStateChange: () => {},
  });
  expect(isLive(entry)).toBe(live);
  registerPlayerManager(undefined);
});
