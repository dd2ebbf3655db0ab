/*
 * Draws whole screens of simple test components in a browser and checks what the viewer sees,
 * where the focus goes and what the store and the event bus receive. `openScreen` builds a home
 * screen from short tuples and fills the store with finished feeds; the tests then press keys or
 * complete further feeds. Drawing, focus and events settle asynchronously, so many expectations
 * are polled.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { orvoPipesRequestComplete, orvoPipesRequestStart } from "@sunvale/foundation/pipes/feeds";
import type { Feed } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { installHost } from "@sunvale/host/current";
import { useRef } from "react";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { Focusable } from "../../focus/Focusable";
import { focusTrails } from "../../focus/focusTrails";
import { riverFocusManager } from "../../focus/riverFocusManager";
import { useInitialFocus } from "../../focus/useInitialFocus";
import type { FocusElement, UIComponentProps } from "../../model";
import { registerTVComponentsMap } from "../ComponentsMap";
import { GeneralContentScreen } from "../GeneralContentScreen";
import { OrvoUIComponent } from "../OrvoUIComponent";
import { createStage, FocusedContent, focusedId, press } from "../testing/stage";
import { AppleTVComponentsMap } from "./AppleTVComponentsMap";

function Row({ component: { id }, focused, parentFocus }: UIComponentProps) {
  const button = useRef<FocusElement>(null);
  useInitialFocus(focused, button);
  return (
    <Focusable {...parentFocus} id={id} ref={button}>
      {() => <p>{id}</p>}
    </Focusable>
  );
}

const plugin = (identifier: string, options = {}): PluginRecord => ({
  name: identifier,
  identifier,
  type: "ui_component",
  module: OrvoUIComponent({ Component: Row, options }),
});

/** A component that fails to draw one of the entries. */
function Fragile(props: UIComponentProps) {
  if (props.orvoPipesData?.data?.entry?.[0]?.id === "odd") throw new Error("An odd entry");
  return <Row {...props} />;
}

const PLUGINS = [
  plugin("row"),
  { ...plugin("fragile"), module: OrvoUIComponent({ Component: Fragile }) },
  plugin("screen_picker"),
  plugin("silent", { skipOnLoadFinished: true }),
];

const FILMS: Feed = { id: "films", entry: [{ id: "1" }] };
const ODD: Feed = { id: "odd", entry: [{ id: "odd" }] };

type Placed = [type: string, feedUrl?: string, rules?: UIComponentRecord["rules"]];

/**
 * Ids join the type with the position among all placed components, so `row-3` is the fourth one
 * even when the first three draw nothing.
 */
async function openScreen(components: Placed[]) {
  const ui_components = components.map(([component_type, source, rules], index) => ({
    id: `${component_type}-${index}`,
    component_type,
    data: { source },
    rules,
  }));
  const screens = [{ id: "home", type: "general_content", home: true, ui_components }];
  const { Stage, store, host } = createStage({ layout: { screens }, plugins: PLUGINS });
  const postEvent = vi.fn();
  installHost({ ...host, eventBus: { postEvent } });
  // Both feeds are complete before the first render, while `coming` has only started and stays
  // pending until a test completes it.
  store.dispatch(orvoPipesRequestComplete("films", FILMS));
  store.dispatch(orvoPipesRequestComplete("odd", ODD));
  store.dispatch(orvoPipesRequestStart("coming"));
  const view = await render(
    <FocusedContent>
      {(focused, parentFocus) => (
        <GeneralContentScreen focused={focused} parentFocus={parentFocus} screenId="home" />
      )}
    </FocusedContent>,
    { wrapper: Stage },
  );
  return { view, postEvent, store };
}

const ROW: Placed = ["row", "films"];

it("shows what loads below components that stay empty, and gives the focus to that alone", async () => {
  // Without these timers, the limit for components that do not report cannot end.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const { view } = await openScreen([
    ["unknown", "films"],
    ["row"],
    ["row", "a feed that no endpoint serves"],
    ROW,
    ["row"],
    ROW,
  ]);
  const shown = async () => {
    // Each poll moves the fake clock by 1 ms, so short timers can run while long ones stay
    // pending.
    await vi.advanceTimersByTimeAsync(1);
    return view.container.textContent;
  };
  // Of the six components, only those at positions 3 and 5 have both a known type and a feed with
  // data.
  await expect.poll(shown).toBe("row-3row-5");
  await vi.runAllTimersAsync();
  vi.useRealTimers();
  await expect.poll(() => press()).toBe("row-3");
  expect(await press("down")).toBe("row-5");
  // The second press has nowhere to go, because the components above row-3 are empty.
  expect(await press("up", "up")).toBe("row-3");
});

it("waits only a while for a component that never says that it has loaded", async () => {
  const { view } = await openScreen([["silent", "films"], ROW]);
  const below = view.getByText("row-1");
  // Absent at first, since the silent component above has not reported; the next line then waits
  // in real time for the limit to end.
  await expect.element(below).not.toBeInTheDocument();
  await expect.element(below).toBeVisible();
});

it.each([
  ["has failed", "series"],
  ["is late", "coming"],
])("leads past a component whose feed %s, and into it once that arrives", async (_, feed) => {
  // The component in the middle has no data yet: `coming` is pending, and `openScreen` puts no
  // `series` into the store.
  const { view, store } = await openScreen([ROW, ["row", feed], ROW]);
  await expect.element(view.getByText("row-2")).toBeVisible();
  // From row-0 as well as from row-2 these keys end on row-2, so the poll may repeat them.
  await expect.poll(() => press("up", "down")).toBe("row-2");
  store.dispatch(orvoPipesRequestComplete(feed, FILMS));
  // Two steps down reach the last row from anywhere, and one up then finds row-1 instead of row-0.
  await expect.poll(() => press("down", "down", "up")).toBe("row-1");
});

it("leaves out a component that throws until its feed is another, and tells that the viewer sees home", async () => {
  const { view, postEvent, store } = await openScreen([
    ["fragile", "odd"],
    ROW,
    ["fragile", "odd"],
    ROW,
  ]);
  await expect.element(view.getByText("row-3")).toBeVisible();
  expect(view.container.textContent).toBe("row-1row-3");
  await expect.poll(() => press()).toBe("row-1");
  expect(await press("down")).toBe("row-3");
  // The two components that threw do not hold the event back.
  await expect.poll(() => postEvent.mock.calls).toHaveLength(1);

  // Once the trail has ended, the returning fragile-0 leaves the focus on row-3, from where one
  // press up reaches fragile-2.
  focusTrails.end();
  store.dispatch(orvoPipesRequestComplete("odd", FILMS));
  await expect.element(view.getByText("fragile-2")).toBeVisible();
  expect(await press("up")).toBe("fragile-2");
  // The old feed makes both fragile components throw again, and the focus that stood on fragile-2
  // passes to row-3.
  store.dispatch(orvoPipesRequestComplete("odd", ODD));
  await expect.poll(() => press()).toBe("row-3");
});

it.each([
  ["goes back to", false, "row-0"],
  ["stays below", true, "row-1"],
])(
  "the focus %s a first component that had failed, with the viewer moved on: %s",
  async (_, hasMovedOn, expected) => {
    // Begins a trail from the menu to home. While it lasts, a first component that arrives late
    // takes the focus back; after `end` the focus stays on the row below.
    focusTrails.change({ from: "menu", to: "home", kept: [] });
    const { view, store } = await openScreen([["row", "series"], ROW]);
    await expect.poll(focusedId).toBe("row-1");
    if (hasMovedOn) focusTrails.end();
    store.dispatch(orvoPipesRequestComplete("series", FILMS));
    await expect.element(view.getByText("row-0")).toBeVisible();
    await expect.poll(() => press()).toBe(expected);
  },
);

// The theme's anchor is 100. Unwrapped, the extra 70 is added: 100 + 70 = 170. Wrapped, the anchor
// and the 70 are left out and only `extraOffset` counts, 0 by default.
it.each([
  [{ extraAnchorPointYOffset: 70 }, 170],
  [{ isScreenWrappedInContainer: true }, 0],
  [{ extraAnchorPointYOffset: 70, extraOffset: 30, isScreenWrappedInContainer: true }, 30],
])("starts a web television's screen as high as %o says", async (offsets, expected) => {
  const ui_components = [
    { id: "row-0", component_type: "row", data: { source: "films" } },
    { id: "row-1", component_type: "row", data: { source: "films" } },
  ];
  const screens = [{ id: "home", type: "general_content", ui_components }];
  const theme = { component_anchor_point_y: 100 };
  const { Stage, store } = createStage({ os: "web", layout: { screens }, plugins: PLUGINS, theme });
  store.dispatch(orvoPipesRequestComplete("films", FILMS));
  const view = await render(<GeneralContentScreen {...offsets} screenId="home" />, {
    wrapper: Stage,
  });
  const row = view.getByText("row-0");
  await expect.element(row).toBeVisible();
  const top = () => row.element().parentElement?.getBoundingClientRect().top;
  await expect.poll(top).toBe(expected);
});

// Runs while the module loads, so the Apple TV map is in place before the tests start.
registerTVComponentsMap("tvos", AppleTVComponentsMap);

// `toEqual` treats undefined properties as absent, so `{}` means that the component on Android
// gets neither value.
it.each([
  ["android", {}],
  ["samsung_tv", { groupId: "group" }],
  ["tvos", { groupId: "group", focusableRiverData: expect.objectContaining({ itemId: "film" }) }],
])("tells plugins on %s where their component is", async (os, expected) => {
  const Component = vi.fn((_: UIComponentProps) => null);
  const row = { ...plugin("row"), module: Component };
  const ui_components = [{ id: "row", component_type: "row", data: { source: "films" } }];
  const screens = [{ id: "home", type: "general_content", ui_components }];
  const { Stage, store } = createStage({ os, layout: { screens }, plugins: [row] });
  store.dispatch(orvoPipesRequestComplete("films", FILMS));
  const screenFocusableGroupId = riverFocusManager.screenFocusableGroupId({ screenId: "home" });
  // Stored on all three platforms, but the table expects it back only on tvOS.
  riverFocusManager.setScreenFocusableData({ screenFocusableGroupId, itemId: "film" });
  await render(<GeneralContentScreen groupId="group" screenId="home" />, { wrapper: Stage });
  // If the component was never drawn, the fallback leaves the values undefined and the check for
  // position 0 fails.
  const { groupId, focusableRiverData, componentPositionIndex } =
    Component.mock.lastCall?.[0] ?? {};
  expect({ groupId, focusableRiverData }).toEqual(expected);
  expect(componentPositionIndex).toBe(0);
});

it("gives a screen picker the screen to itself", async () => {
  const { view } = await openScreen([["screen_picker", "films"], ROW]);
  expect(view.container.textContent).toBe("screen_picker-0");
});

it.each(["row", "screen_picker"])("forgets the feed of a %s that wants a new one", async (type) => {
  const { view, store } = await openScreen([[type, "films", { clear_cache_on_reload: true }]]);
  expect(store.getState().orvoPipes.films?.data).toEqual(FILMS);
  // Leaving the screen is what empties the feed; the check before shows that its data was there
  // during the visit.
  await view.unmount();
  await expect.poll(() => store.getState().orvoPipes.films?.data).toBeNull();
});

it("tells once that the viewer sees home, however far the components below are", async () => {
  const { view, postEvent, store } = await openScreen([["row", "coming"], ROW, ROW, ["row"]]);
  // Half a second passes with the first feed pending, to show that the finished rows below do not
  // trigger the event on their own.
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(postEvent).not.toHaveBeenCalled();
  store.dispatch(orvoPipesRequestComplete("coming", FILMS));
  await expect.element(view.getByText("row-2")).toBeVisible();
  await expect.poll(() => postEvent.mock.calls).toHaveLength(1);
  expect(postEvent).toHaveBeenCalledWith({
    type: "StartupTracker.Milestone",
    source: "StartupTracker",
    data: expect.objectContaining({ id: "app_home_loaded" }),
  });
});
