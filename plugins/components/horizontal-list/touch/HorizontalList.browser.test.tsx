import type { Feed } from "@sunvale/foundation/pipes/model";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import {
  component,
  entriesOf,
  FEED,
  fedBy,
  openScreen,
  redrawnDuring,
} from "../../testing/openScreen";
import { useLoadReport } from "./useLoadReport";

const PADDING = 20;
const STEP = 210;

const STYLES = {
  component_gutter_horizontal: 10,
  component_padding_left: PADDING,
  component_padding_right: PADDING,
  mobile_horizontal_indicator_toggle: true,
};

/** Removes the event that WebKit does not have, until the end of the test. */
function hideScrollEnd() {
  const { prototype } = HTMLElement;
  const property = Object.getOwnPropertyDescriptor(prototype, "onscrollend") ?? {};
  const stop = (event: Event) => {
    if (event.isTrusted) event.stopImmediatePropagation();
  };
  Reflect.deleteProperty(prototype, "onscrollend");
  window.addEventListener("scrollend", stop, true);
  onTestFinished(() => {
    Object.defineProperty(prototype, "onscrollend", property);
    window.removeEventListener("scrollend", stop, true);
  });
}

describe.each([
  { language: "en", side: "left", sign: 1 },
  { language: "he", side: "right", sign: -1 },
] as const)("a phone's rail in $language", ({ language, side, sign }) => {
  async function open(feeds: Record<string, Feed>, styles = {}) {
    const rail = component("horizontal_list_kf", {
      ...fedBy("films"),
      styles: { ...STYLES, ...styles },
    });
    const screen = await openScreen({ components: [rail], feeds, language, device: "phone" });
    const { container } = screen.view;
    const edge = container.firstElementChild?.getBoundingClientRect()[side] ?? 0;
    /** A cell's distance from the side where reading starts. */
    const placeOf = (id: string) => sign * ((screen.cellOf(id)?.[side] ?? Number.NaN) - edge);
    await expect.poll(() => placeOf("film0")).toBe(PADDING);
    const row = () =>
      [...container.querySelectorAll("div")].find(
        (each) => getComputedStyle(each).overflowX === "auto",
      );
    const scrollTo = (offset: number) => row()?.scrollTo({ left: sign * offset });
    const activeDot = () => {
      const dots = [...container.querySelectorAll("div")]
        .filter(({ offsetWidth, offsetHeight }) => offsetWidth === 8 && offsetHeight === 8)
        .sort((one, other) => one.getBoundingClientRect().x - other.getBoundingClientRect().x);
      const colours = dots.map((dot) => getComputedStyle(dot).backgroundColor);
      return (sign === 1 ? colours : colours.reverse()).indexOf("rgb(255, 255, 255)");
    };
    return { ...screen, placeOf, scrollTo, row, activeDot };
  }

  it("keeps its scroll position and its dots when the viewer comes back", async () => {
    const feeds = { films: { id: "films", entry: entriesOf("film", 40) } };
    const { placeOf, scrollTo, reopen, activeDot } = await open(feeds);
    expect(activeDot()).toBe(0);
    scrollTo(30 * STEP);
    await expect.poll(() => placeOf("film30")).toBe(PADDING);
    await expect.poll(activeDot).toBe(30);
    await reopen();
    await expect.poll(() => placeOf("film30")).toBe(PADDING);
    expect(activeDot()).toBe(30);
  });

  it("notices that it stands still in WebKit, too", async () => {
    hideScrollEnd();
    const feeds = { films: { id: "films", entry: entriesOf("film", 40) } };
    const { scrollTo, activeDot } = await open(feeds);
    scrollTo(30 * STEP);
    await expect.poll(activeDot).toBe(30);
  });

  it("has room for its highest cell, and for its padding after the last one", async () => {
    const entry = entriesOf("film", 5).map((film, index) =>
      index === 1 ? { ...film, extensions: { height: 260 } } : film,
    );
    const { placeOf, scrollTo, row } = await open({ films: { id: "films", entry } });
    expect(row()?.clientHeight).toBe(260);
    scrollTo(5 * STEP);
    await expect.poll(() => placeOf("film4")).toBe((row()?.clientWidth ?? 0) - 200 - PADDING);
  });

  it("stops at the start of a cell, if its styles ask for that", async () => {
    const feeds = { films: { id: "films", entry: entriesOf("film", 20) } };
    const { placeOf, scrollTo } = await open(feeds, { horizontal_list_snap_switch: true });
    scrollTo(2.7 * STEP);
    await expect.poll(() => placeOf("film3")).toBe(PADDING);
  });

  it("asks for its next page near its end only when it is read from the left", async () => {
    const feeds = {
      films: { id: "films", entry: entriesOf("film", 20), next: `${FEED}second` },
      second: { id: "films", entry: entriesOf("film", 20, 20) },
    };
    const { scrollTo, cellOf } = await open(feeds);
    const redrawn = await redrawnDuring(async () => {
      scrollTo(20 * STEP);
      await expect.poll(() => cellOf("film19")).toBeDefined();
      const next = () => cellOf("film20")?.width;
      if (sign === 1) await expect.poll(next).toBe(200);
      else await expect.poll(next, { timeout: 300 }).toBeUndefined();
    });
    expect(redrawn).toEqual([]);
  });
});

it("does not say that it has loaded once it is gone", async () => {
  vi.useFakeTimers();
  const onLoadFinished = vi.fn();
  const { result, unmount } = await renderHook(() => useLoadReport({ onLoadFinished }));
  result.current({ elapsedTimeInMs: 50 });
  vi.advanceTimersByTime(150);
  expect(onLoadFinished).toHaveBeenCalledTimes(1);
  result.current({ elapsedTimeInMs: 50 });
  await unmount();
  vi.advanceTimersByTime(1000);
  expect(onLoadFinished).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});
