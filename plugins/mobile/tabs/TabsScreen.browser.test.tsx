/*
 * Runs the whole tabs screen in a browser, with a real store and small fake components in place of
 * real ones. openTabs builds the layout, optionally puts the feed into the store and returns
 * helpers to press, look up and reopen. The first tests deal with choosing tabs and their screens,
 * the next with a feed that is empty, refused or late, and the last with scrolling. Those
 * scrolling tests depend on exact heights: the box is 800 high, and so is each page of the fake
 * long component.
 */
import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { afterNextFrame } from "@sunvale/foundation/events/afterNextFrame";
import { orvoPipesRequestComplete } from "@sunvale/foundation/pipes/feeds";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { homeLoaded } from "@sunvale/rendering/screens/components-map/ScreenLoadingMeasurements";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { registerPhoneScreen } from "@sunvale/rendering/screens/phoneScreenPort";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { MobileComponentsMap } from "@sunvale/rendering/screens/touch/MobileComponentsMap";
import { ScreenScroll } from "@sunvale/rendering/screens/touch/ScreenScroll";
import { useEndReached } from "@sunvale/rendering/screens/touch/useEndReached";
import { type ComponentType, useRef, useState } from "react";
import { View } from "react-native";
import { afterEach, expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { TabsScreen } from "./TabsScreen";

const FEED = "pipesv2://feeds/tabs";

/**
 * `more` comes last and can replace the defaults; an empty `type`, for example, takes away the
 * value by which the layout would find a screen.
 */
const genre = (id: string, more: Partial<FeedEntry> = {}): FeedEntry => ({
  id,
  title: id,
  type: { value: "genre" },
  ...more,
});

/** The number of pages that a long component can have. */
const MOST = 8;

/** A component of three pages, each as high as the screen, which gets one more when scrolled near its end. */
function Pages({ component, onLoadFinished }: UIComponentProps) {
  // The count starts at 3 and stops at 8, so the height goes from 2400 to at most 6400. The cap
  // makes the final height predictable. The input carries the component's id as its label, and
  // text typed into it is lost on a remount, which the tests use as a marker.
  const view = useRef<View>(null);
  const [count, setCount] = useState(3);
  useEndReached(view, () => setCount((pages) => Math.min(MOST, pages + 1)));
  return (
    <View onLayout={() => onLoadFinished?.()} ref={view} style={{ height: count * 800 }}>
      <input aria-label={component.id} />
    </View>
  );
}

/**
 * Shared by the tests in this file and refilled whenever Late renders, so its functions are of use
 * only after openTabs has rendered that component.
 */
const late = { report: () => {}, arrive: (_height: number) => {} };

/** A component that reports and gets its height when the test says so, like one whose feed fails at first. */
function Late({ onLoadFinished }: UIComponentProps) {
  const [height, setHeight] = useState(0);
  Object.assign(late, { report: onLoadFinished, arrive: setHeight });
  return <View style={{ height }} />;
}

const plugin = (identifier: string, Component: ComponentType<UIComponentProps>): PluginRecord => ({
  name: identifier,
  identifier,
  type: "ui_component",
  module: OrvoUIComponent({
    Component,
    options: { allowsEmptyDataSource: true, skipOnLoadFinished: true },
  }),
});
/**
 * Read at the time of each request, so a test that wants another answer must set it before it
 * opens the screen. The reset after each test keeps a 404 from reaching the next one.
 */
let status = 503;
afterEach(() => {
  status = 503;
});
const BUSY: PluginRecord = {
  name: "feeds",
  identifier: "feeds",
  type: "general",
  module: { getDataSource: async () => ({ status }) },
};
/** Draws no film when it is shown as a tab. */
const PLAYER: PluginRecord = {
  name: "player",
  identifier: "player",
  type: "player",
  // Fails as soon as it is used, which lets a test check that the failure stays within its own
  // tab.
  module: () => {
    throw new Error("There is no film");
  },
};
const pages = (id: string): UIComponentRecord => ({ id, component_type: "pages" });

/**
 * Takes the first div in document order that scrolls vertically, or undefined if there is none.
 */
const scrollerOf = (container: Element) =>
  [...container.querySelectorAll("div")].find(
    (each) => getComputedStyle(each).overflowY === "auto",
  );

const painted = () => new Promise<void>(afterNextFrame);

async function openTabs(
  /** Without entries the service is busy. */
  entry?: FeedEntry[],
  styles: ConfigurationValues = {},
  above: UIComponentRecord[] = [],
) {
  registerPhoneScreen({ ComponentsMap: MobileComponentsMap, Scroll: ScreenScroll });
  const home = {
    id: "home",
    type: "kiteframe-tabs",
    home: true,
    data: { source: FEED },
    styles,
    ui_components: above,
  };
  const screens = [
    home,
    { id: "genre", type: "general_content", ui_components: [pages("films")] },
    { id: "player", type: "player" },
  ];
  // An entry whose type value is "genre" leads to the screen with the long component, and "video"
  // to the player.
  const content_types = { genre: { screen_id: "genre" }, video: { screen_id: "player" } };
  const { Stage, store } = createStage({
    layout: { screens, content_types },
    plugins: [plugin("pages", Pages), plugin("late", Late), BUSY, PLAYER],
    isTV: false,
  });
  loadAppContextData(store.dispatch, {
    pipesEndpoints: { endpoints: { "pipesv2://feeds": { method: "get" } } },
  });
  // Puts the feed into the store directly, as if a request had been answered. An empty list is
  // thus a feed without tabs, which differs from passing no entries, where the request meets the
  // status above.
  const serve = (entries: FeedEntry[]) =>
    store.dispatch(orvoPipesRequestComplete(FEED, { id: "tabs", entry: entries }));
  if (entry) serve(entry);
  const screen = (
    <div style={{ display: "flex", flexDirection: "column", width: 390, height: 800 }}>
      <TabsScreen screenData={home} />
    </div>
  );
  const view = await render(screen, { wrapper: Stage });
  return {
    view,
    serve,
    press: (name: string) => view.getByRole("tab", { name }).click(),
    selected: () => view.container.querySelector("[aria-selected=true]")?.textContent,
    content: view.getByLabelText("films"),
    // Rendering null unmounts the screen while the stage and its store stay, so whatever survives
    // was kept outside the component.
    async reopen() {
      await view.rerender(null);
      await view.rerender(screen);
    },
  };
}

it("shows each tab's screen anew, and opens the last tab again if the feed still has it", async () => {
  const { press, selected, content, reopen, serve } = await openTabs([
    genre("Drama"),
    genre("Crime"),
  ]);
  expect(selected()).toBe("Drama");
  // The text shows whether the content was kept: pressing the selected tab again must leave it,
  // while changing tabs must bring a fresh, empty input.
  await content.fill("read so far");
  await press("Drama");
  await expect.element(content).toHaveValue("read so far");
  await press("Crime");
  await expect.element(content).toHaveValue("");
  await reopen();
  expect(selected()).toBe("Crime");
  await reopen();
  // The feed now lacks "Crime", the tab that was open last, so the selection falls back to the
  // first entry.
  serve([genre("Drama"), genre("Comedy")]);
  await expect.poll(selected).toBe("Drama");
  await expect.element(content).toBeVisible();
});

// The third row has a valid target for the whole screen, but the entry's own unknown screen_type
// wins and nothing opens.
it.each([
  ["its own choice", { screen_type: "genre", type: {} }, {}, 1],
  ["the one that the screen names for all", { type: {} }, { target: "genre" }, 1],
  ["none that the layout lacks", { screen_type: "gone" }, { target: "genre" }, 0],
])("a tab opens %s", async (_name, entry, styles, count) => {
  const { view, content } = await openTabs([genre("Drama", entry)], styles);
  // Waiting for the tab first makes the expected 0 meaningful, since an empty page would give the
  // same count.
  await expect.element(view.getByRole("tab")).toBeVisible();
  await expect.poll(() => content.elements().length).toBe(count);
});

it("leaves the other tabs standing when one is a film", async () => {
  const film = genre("Film", { type: { value: "video" } });
  const { press, selected, content } = await openTabs([genre("Drama"), film]);
  await expect.element(content).toBeVisible();
  await press("Film");
  await expect.element(content).not.toBeInTheDocument();
  expect(selected()).toBe("Film");
  await press("Drama");
  await expect.element(content).toBeVisible();
});

it("ends a tab's label inside the screen", async () => {
  const long = "Donaudampfschifffahrt".repeat(4);
  const { view } = await openTabs([genre("Drama"), genre(long)], { display_mode: "dynamic" });
  const widthOf = (name: string) =>
    view.getByRole("tab", { name }).element().getBoundingClientRect().width;
  // The long label is limited to the box's 390 pixels, while the short tab beside it keeps its own
  // width, because the limit is not a fixed size.
  await expect.poll(() => widthOf(long)).toBe(390);
  expect(widthOf("Drama")).toBeLessThan(100);
});

it("keeps the selected tab in the middle when the device is turned", async () => {
  // The sixth of twelve has enough neighbours on both sides for the list to scroll it to the
  // middle; a tab at either end could not get there.
  const tabs = Array.from({ length: 12 }, (_, index) => genre(`Genre ${index}`));
  const { view, press } = await openTabs(tabs, { display_mode: "dynamic" });
  const distance = () => {
    const middleOf = (role: "tab" | "tablist", name?: string) => {
      const { left, right } = view.getByRole(role, { name }).element().getBoundingClientRect();
      return (left + right) / 2;
    };
    return Math.round(middleOf("tab", "Genre 6") - middleOf("tablist"));
  };
  await press("Genre 6");
  // A precision of -1 accepts a difference of less than 5 pixels.
  await expect.poll(distance).toBeCloseTo(0, -1);
  // The wrapper is found by its inline width, and widening it to 600 stands for turning the
  // device.
  const screen = view.container.querySelector<HTMLElement>("[style*='390px']");
  if (screen) screen.style.width = "600px";
  await expect.poll(distance).toBeCloseTo(0, -1);
});

// A feed that came back empty hides even the component above the tabs, unlike the refused feed in
// the next test.
it("draws nothing without tabs", async () => {
  const { view } = await openTabs([], {}, [pages("above")]);
  expect(view.container.textContent).toBe("");
  expect(view.container.querySelector("input")).toBeNull();
});

it("keeps the components above its tabs when the service refuses those", async () => {
  // With this answer the tabs are given up, but the rest of the screen still shows.
  status = 404;
  const { view } = await openTabs(undefined, {}, [pages("above")]);
  await expect.element(view.getByLabelText("above")).toBeVisible();
  expect(view.getByRole("tablist").elements()).toEqual([]);
});

it("shows that it loads until its tabs can be had", async () => {
  const { view, serve } = await openTabs();
  const sign = view.getByRole("progressbar");
  await expect.element(sign).toBeInTheDocument();
  serve([genre("Drama")]);
  await expect.element(view.getByRole("tab", { name: "Drama" })).toBeVisible();
  await expect.element(sign).not.toBeInTheDocument();
});

it("is a home that has loaded once the components above its tabs show", async () => {
  const onLoaded = vi.fn();
  // Subscribed before the screen opens, so that an early report isn't missed, and removed at the
  // end because homeLoaded outlives the test.
  const unsubscribe = homeLoaded.subscribe(onLoaded);
  await openTabs([genre("Drama")], {}, [pages("above")]);
  await expect.poll(() => onLoaded.mock.calls).toHaveLength(1);
  unsubscribe();
});

// The string "false" leaves the bar sticky, so it stops at 0. The boolean lets it scroll away with
// the rest.
it.each([
  ["false", 0],
  [false, -400],
])("scrolls as one with what stands above, page after page: %j", async (sticky_tab_bar, top) => {
  const { view } = await openTabs([genre("Drama")], { sticky_tab_bar }, [pages("above")]);
  const lengthOf = (name: string) =>
    view.getByLabelText(name).element().parentElement?.clientHeight ?? 0;
  await expect.poll(() => [lengthOf("above"), lengthOf("films")]).toEqual([4 * 800, 3 * 800]);
  const scroller = scrollerOf(view.container);
  await painted();
  // The component above is 3200 high here, so an offset of 3600 puts the bar at -400 when it isn't
  // sticky.
  if (scroller) scroller.scrollTop = 4 * 800 + 400;
  const bar = () => view.getByRole("tablist").element().getBoundingClientRect().top;
  await expect.poll(() => lengthOf("above")).toBe(MOST * 800);
  // Meanwhile the component has grown from 3200 to 6400. The bar can still be at -400 only if the
  // offset grew by the same 3200, to 6800.
  await expect.poll(bar).toBeCloseTo(top, -1);
});

/** Opens tabs below a component that has not come yet. */
async function openBelowLate() {
  const above = [{ id: "late", component_type: "late" }];
  const { view, content } = await openTabs([genre("Drama"), genre("Crime")], {}, above);
  const place = () => content.element().getBoundingClientRect().top;
  // The content is below the visible part while the tabs wait, so the test asks for its presence
  // and not its visibility.
  await expect.element(content).toBeInTheDocument();
  return { view, place, scroller: scrollerOf(view.container) ?? view.container };
}

// At offset 0 the new 300 pixels push the tabs down and the offset stays. At 100 the offset rises
// to 400 instead, and what the viewer sees doesn't move.
it.each([
  [0, { scrolled: 0, movedBy: 300 }],
  [100, { scrolled: 400, movedBy: 0 }],
])(
  "tabs wait for what stands above them; later it moves them only at the top: scrolled by %i",
  async (offset, expected) => {
    const { place, scroller } = await openBelowLate();
    expect(place()).toBeGreaterThan(800);
    late.report();
    // The report ends the waiting, so the reserved height goes, and as the component is still 0
    // high the tabs move up to the top.
    await expect.poll(place).toBeLessThan(100);
    // Nobody scrolls between the new layout and its painting.
    await painted();
    scroller.scrollTop = offset;
    await painted();
    const before = place();
    late.arrive(300);
    await expect
      .poll(() => ({ scrolled: scroller.scrollTop, movedBy: place() - before }))
      .toEqual(expected);
  },
);

it("what a viewer has scrolled to stays in place when that which stands above it comes late", async () => {
  const { place, scroller } = await openBelowLate();
  // The viewer scrolls while the reserved height is still there. When it shrinks to the
  // component's real 300, the offset must fall by the same amount for the content to stay where it
  // was.
  scroller.scrollTop = 900;
  await painted();
  const before = place();
  late.arrive(300);
  late.report();
  await expect.poll(() => scroller.scrollTop).toBeLessThan(900);
  expect(place()).toBeCloseTo(before);
});

it("shows another tab from its top, also right after the viewer has scrolled", async () => {
  const { view, place, scroller } = await openBelowLate();
  late.report();
  late.arrive(300);
  await expect.poll(place).toBeLessThan(400);
  scroller.scrollTop = 700;
  expect(place()).toBeLessThan(0);
  const other = view.getByRole("tab", { name: "Crime" }).element();
  // The element's own click runs at once, without the waiting and scrolling into view of the test
  // library's click, so the tab changes before the new scroll position has been reported.
  if (other instanceof HTMLElement) other.click();
  // The component above is 300 high, so this offset puts the bar at the top edge and the new tab's
  // content right below it.
  await expect.poll(() => [scroller.scrollTop, place() > 0]).toEqual([300, true]);
});
