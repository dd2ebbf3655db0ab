/*
 * Runs the phone version of a general screen in a real browser and measures what a viewer would
 * see. Each test opens a screen whose components are named by position, row-0, row-1 and so on,
 * and steers their loading by dispatching feed actions to the store. Since hidden components are
 * in the document too, the tests judge visibility by layout and not by presence. Most expectations
 * poll, because loading and layout settle over several frames.
 */
import {
  orvoPipesRequestComplete,
  orvoPipesRequestFail,
  orvoPipesRequestStart,
} from "@sunvale/foundation/pipes/feeds";
import type { Feed } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { ComponentsMapProps, UIComponentProps } from "../../model";
import { GeneralContentScreen } from "../GeneralContentScreen";
import { OrvoUIComponent } from "../OrvoUIComponent";
import { registerPhoneScreen } from "../phoneScreenPort";
import { createStage } from "../testing/stage";
import { MobileComponentsMap } from "./MobileComponentsMap";
import { ScreenScroll } from "./ScreenScroll";

// Has to run before the first screen is rendered, since the tests open `GeneralContentScreen` and
// reach the list only through this registration.
registerPhoneScreen({ ComponentsMap: MobileComponentsMap, Scroll: ScreenScroll });

/**
 * Two rows fill the 800 pixels of the frame exactly, so a third one makes the screen scroll.
 */
const HEIGHT = 400;

/**
 * Draws nothing only for a feed that has arrived with no entries; without a feed the paragraph is
 * still there. The text is the id and the feed's URL, as in "row-0 /fetchData?1", or the bare id
 * without a URL.
 */
const Row = ({ component, feedUrl, orvoPipesData }: UIComponentProps) =>
  orvoPipesData?.data?.entry?.length === 0 ? null : (
    <p style={{ height: HEIGHT, margin: 0 }}>{`${component.id} ${feedUrl ?? ""}`.trim()}</p>
  );

const row: PluginRecord = {
  name: "Row",
  identifier: "row",
  type: "ui_component",
  module: OrvoUIComponent({ Component: Row }),
};

const FILMS: Feed = { id: "films", entry: [{ id: "1" }] };

interface Opened {
  sources: (string | undefined)[];
  types?: Record<number, string>;
  version?: string;
  feed?: Feed;
  props?: Partial<ComponentsMapProps>;
}

/**
 * Every component is a "row" unless `types` names another type for its index. "films" has loaded
 * before the first drawing, while "coming" has only started and stays so until a test ends it.
 */
async function openScreen({ sources, types = {}, version = "v2", feed, props }: Opened) {
  const ui_components = sources.map((source, index) => ({
    id: `row-${index}`,
    component_type: types[index] ?? "row",
    data: { source },
  }));
  const screens = [{ id: "home", type: "general_content", ui_components }];
  const { Stage, store } = createStage({
    layout: { api_version: version, screens },
    plugins: [row],
    theme: { screen_padding_top: 20 },
    isTV: false,
  });
  store.dispatch(orvoPipesRequestComplete("films", FILMS));
  store.dispatch(orvoPipesRequestStart("coming"));
  const screen = () => <GeneralContentScreen {...props} feed={feed} screenId="home" />;
  const view = await render(<div style={{ height: 800, display: "flex" }}>{screen()}</div>, {
    wrapper: Stage,
  });
  return { view, store };
}

/** The visible components: those that wait for others have no height. */
const shown = (container: Element) =>
  [...container.querySelectorAll("p")]
    .filter((each) => {
      // A waiting paragraph still has its full height, since it is laid out in an absolute box.
      // What hides it is an ancestor without height that cuts off its overflow, so the parents are
      // searched up to the container.
      const { top, bottom } = each.getBoundingClientRect();
      let frame = each.parentElement;
      while (frame && frame !== container) {
        if (frame.clientHeight === 0 && getComputedStyle(frame).overflowY === "hidden")
          return false;
        frame = frame.parentElement;
      }
      return bottom > top;
    })
    .map(({ textContent }) => textContent);

// At first row-1 holds back all that follow. Once its feed has failed, it, the unknown type of
// row-2 and row-3 without a source leave nothing to see, so row-4 comes right after row-0.
it("shows each component once those above it have loaded, failed or turned out to be empty", async () => {
  const { view, store } = await openScreen({
    sources: ["films", "coming", "films", undefined, "films"],
    types: { 2: "unknown" },
  });
  const now = () => shown(view.container);
  await expect.poll(now).toEqual(["row-0"]);
  // Already loaded and laid out, but hidden.
  await expect.poll(() => view.container.textContent).toContain("row-4");
  // Checked again now that row-4 is in the document: being drawn must not make it visible.
  expect(now()).toEqual(["row-0"]);
  store.dispatch(orvoPipesRequestFail("coming", new Error("no network")));
  await expect.poll(now).toEqual(["row-0", "row-4"]);
});

it("does not scroll while only its spinner is there", async () => {
  const { view } = await openScreen({ sources: ["coming"] });
  const spinner = view.getByRole("progressbar");
  const middle = () => {
    const { top, height } = spinner.element().getBoundingClientRect();
    return top + height / 2 - view.container.getBoundingClientRect().top;
  };
  await expect.element(spinner).toBeInTheDocument();
  // The spinner fills what the top padding leaves of the frame, 800 - 20 = 780, so its middle lies
  // at 20 + 390 = 410.
  await expect.poll(middle).toBe(410);
  const scroller = [...view.container.querySelectorAll("div")].find(
    (each) => getComputedStyle(each).overflowY === "auto",
  );
  // Padding and spinner together are exactly as high as the frame, which leaves nothing to scroll.
  expect(scroller?.scrollHeight).toBe(800);
});

it.each([
  [1, ["row-0 /fetchData?1"]],
  [3, ["row-0 /fetchData?1", "row-1"]],
])("an older layout's feed of %i feeds", async (count, expected) => {
  // With one entry the second component is dropped. With three, both components stay and the
  // surplus entry is ignored; only the first shows a feed URL.
  const entry = Array.from({ length: count }, (_, index) => ({
    id: `${index}`,
    content: { src: index === 0 ? "/fetchData?1" : "/other" },
  }));
  const { view, store } = await openScreen({
    sources: ["films", "films"],
    version: "v1",
    feed: { id: "feeds", entry },
  });
  store.dispatch(orvoPipesRequestComplete("/fetchData?1", FILMS));
  await expect.poll(() => shown(view.container)).toEqual(expected);
  // No further component is waited for.
  await expect.element(view.getByRole("progressbar")).not.toBeInTheDocument();
});

it.each([
  [false, 20],
  [true, 0],
])("has its own space around it unless it lies within a container (%s)", async (isInside, top) => {
  const onScrollStart = vi.fn();
  const { view } = await openScreen({
    sources: ["films", "films", "films"],
    props: { isScreenWrappedInContainer: isInside, scrollViewExtraProps: { onScrollStart } },
  });
  const first = view.getByText("row-0").element();
  const last = view.getByText("row-2");
  await expect.element(last).toBeInTheDocument();
  const start = view.container.getBoundingClientRect().top;
  expect(first.getBoundingClientRect().top - start).toBe(top);
  // Three rows take 1200 pixels in a frame of 800, so this has to scroll. However many scroll
  // events follow, the start is reported once.
  last.element().scrollIntoView();
  await expect.poll(() => onScrollStart.mock.calls).toHaveLength(1);
});

it("leaves no gap for a component that is empty when the viewer returns, before those far below are drawn", async () => {
  const rows = Array.from({ length: 40 }, () => "films");
  const { view, store } = await openScreen({ sources: ["films", "begun", ...rows] });
  store.dispatch(orvoPipesRequestComplete("begun", FILMS));
  // The match is exact because "row-2" is also the beginning of "row-20".
  const heightAbove = () =>
    view.getByText("row-2", { exact: true }).element().getBoundingClientRect().top -
    view.getByText("row-0", { exact: true }).element().getBoundingClientRect().top;
  await expect.poll(heightAbove).toBe(2 * HEIGHT);
  await expect.element(view.getByText("row-6")).toBeInTheDocument();
  await view.rerender(<p>Another screen</p>);
  // The feed turns empty while the screen is away. On the first visit row-1 took 400 pixels, so
  // row-2 began 800 below row-0; after the return that distance must shrink to 400, although space
  // may be held for a component seen before.
  store.dispatch(orvoPipesRequestComplete("begun", { id: "begun", entry: [] }));
  await view.rerender(
    <div style={{ height: 800, display: "flex" }}>
      <GeneralContentScreen screenId="home" />
    </div>,
  );
  await expect.poll(heightAbove, { timeout: 10_000 }).toBe(HEIGHT);
});
