/*
 * Tests how screens are resolved, fed and drawn, each on a stage with its own layout, plugins and
 * navigator. Most of the plugins draw one short text, so the text on the page tells which of them
 * was chosen and what data it got. Stores, navigator mocks and the host's recorded events show the
 * effects that are not drawn. Feeds are either put into the store beforehand or answered by a
 * provider that the test controls.
 */
import type { AppLayout } from "@sunvale/config/formats";
import { withNestedNavigationContextProvider } from "@sunvale/foundation/contexts/navigationFlags";
import { DOUBLE_PRESS } from "@sunvale/foundation/events/timeLimit";
import { orvoPipesRequestComplete } from "@sunvale/foundation/pipes/feeds";
import type { ProviderBridge } from "@sunvale/foundation/pipes/v1/providerBridge";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { setAsFavorite, showFavorites } from "@sunvale/foundation/storage/favorites";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { describe, expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { UIComponentProps } from "../model";
import { OrvoUIComponent } from "./OrvoUIComponent";
import { registerPhoneScreen } from "./phoneScreenPort";
import { River } from "./River";
import { ScreenResolver } from "./ScreenResolver";
import { createStage } from "./testing/stage";
import { MobileComponentsMap } from "./touch/MobileComponentsMap";
import { ScreenScroll } from "./touch/ScreenScroll";
import { useAdvertisingInterstitial } from "./useAdvertisingInterstitial";

// Done once for all tests here, before anything renders, because the port keeps a single
// registration for the whole module.
registerPhoneScreen({ ComponentsMap: MobileComponentsMap, Scroll: ScreenScroll });

const plugin = (identifier: string, module: unknown): PluginRecord => ({
  name: identifier,
  identifier,
  type: "screen",
  module,
});

const showing = (text: string) => () => <p>{text}</p>;

/**
 * Prints the source it was handed, so that a test can tell a river's own feed from the one it was
 * opened with.
 */
const Source = ({ screenData }: { screenData?: { data?: { source?: string } } }) => (
  <p>{`shows ${screenData?.data?.source}`}</p>
);

/** Asks its screen to scroll when it is clicked. */
const Titles = ({ orvoPipesData, scrollRiverByOffset }: UIComponentProps) => (
  <button onClick={() => scrollRiverByOffset?.(50, true, "t", 0)} type="button">
    {orvoPipesData?.data?.entry?.map(({ title }) => title).join()}
  </button>
);

const LAYOUT: AppLayout = {
  screens: [
    { id: "home", type: "general_content", ui_components: [] },
    { id: "page", type: "page" },
    { id: "mine", type: "favorites", ui_components: [{ id: "t", component_type: "titles" }] },
  ],
};

const PLUGINS = [
  plugin("page", Source),
  plugin("titles", Titles),
  plugin("favorites", showing("a plugin's favourites")),
];

describe("a river of an older layout", () => {
  // The version matters: useRiverFeedUrl returns a URL only for v1 layouts, and LAYOUT itself
  // names no version.
  const layout = { ...LAYOUT, api_version: "v1" };

  it("passes its feed to the plugin that draws it, and stores it with the river", async () => {
    const { Stage, store } = createStage({ layout, plugins: PLUGINS });
    const view = await render(<River feedUrl="films" screenId="page" />, { wrapper: Stage });
    expect(view.container.textContent).toBe("shows films");
    expect(store.getState().rivers.page?.data?.source).toBe("films");
  });

  it("gets its own feed back when it is opened without one", async () => {
    const page = { id: "page", type: "page", data: { source: "all" } };
    // The added page has the same id as the one in LAYOUT. It has to be the one that is kept, as
    // "shows all" below depends on its source.
    const { Stage, store, navigator } = createStage({
      layout: { ...layout, screens: [...(LAYOUT.screens ?? []), page] },
      plugins: PLUGINS,
    });
    // Two rivers with one id share a single stored river, yet each has to go on showing its own
    // feed.
    const both = (
      <>
        <River feedUrl="films" screenId="page" />
        <River screenId="page" />
      </>
    );
    // The order counts, because all steps share one store. After "films" and "series" have been
    // stored, the river opened without a feed must still find its own source, "all".
    for (const [river, shown] of [
      [<River feedUrl="films" key="entry" screenId="page" />, "shows films"],
      [<River feedUrl="series" key="other" screenId="page" />, "shows series"],
      [<River key="menu" screenId="page" />, "shows all"],
      [both, "shows filmsshows all"],
    ] as const) {
      const view = await render(river, { wrapper: Stage });
      expect(view.container.textContent).toBe(shown);
      // Ends this opening, so that the next river mounts afresh and meets the source that this one
      // left in the store.
      await view.unmount();
    }
    // The store held "all" before the last step, so useRiverWithSource had nothing to write for
    // the second river and only the first stored its feed. The effect does not depend on the
    // stored source, so the two do not take turns overwriting it.
    expect(store.getState().rivers.page?.data?.source).toBe("films");
    expect(navigator.setScreenSummary).toHaveBeenLastCalledWith(null);
  });

  it("asks again for its feed when that has failed", async () => {
    // Taken from the front, one for each request: the first fails and the second brings the feed.
    const answers = [new Error("out of order"), { title: "Films" }];
    const name = "late-provider";
    const handler = (bridge: ProviderBridge) => () => {
      const answer = answers.shift();
      if (answer instanceof Error) bridge.throwError(answer);
      else bridge.sendResponse(answer);
    };
    // The later type replaces the "screen" that plugin() sets, and the feed URL below uses the
    // plugin's name as its scheme.
    const provider = { ...plugin(name, { name, handler }), type: "data_source_provider" };
    const { Stage, navigator } = createStage({ layout, plugins: [provider] });
    await render(<River feedUrl={`${name}://feeds`} screenId="home" />, { wrapper: Stage });
    // Only the second answer has this title, so its arrival proves that the feed was asked for
    // again. It is polled for because the retry comes some time after the render.
    await expect.poll(() => navigator.setScreenTitle.mock.lastCall).toEqual(["Films"]);
  });

  it("is named after its feed", async () => {
    const { Stage, store, navigator } = createStage({ layout });
    // Stored before the render, so the names can be checked right after it without polling.
    store.dispatch(orvoPipesRequestComplete("films", { title: "Films", summary: "All of them" }));
    await render(<River feedUrl="films" screenId="home" />, { wrapper: Stage });
    expect(navigator.setScreenTitle).toHaveBeenLastCalledWith("Films");
    expect(navigator.setScreenSummary).toHaveBeenLastCalledWith("All of them");
  });
});

/** Takes no space without entries. */
const rail = OrvoUIComponent({
  Component: ({ orvoPipesData }) =>
    orvoPipesData?.data?.entry?.map(({ id }) => <p key={id}>{id}</p>),
});

const phone = { isTV: false };
const television = { os: "samsung_tv" };
const films = { status: 200, data: { entry: [{ id: "film" }] } };
const LATE = "pipesv2://late";
/**
 * Maps each feed to the type of the component that shows it. "mine" is loaded but empty from the
 * start, while the other feed arrives late.
 */
const rails = { mine: "rail", [LATE]: "rail" };

// Each row gives the device and outcome for the test's name, then the stage options, the last
// answer and the components. The picker's row has a single component, so the "mine" feed is not
// shown there.
it.each([
  ["phone", "arrives", phone, films, rails],
  ["phone", "is refused", phone, { status: 404 }, rails],
  ["television", "arrives", television, films, rails],
  ["television's picker", "arrives", television, films, { [LATE]: "screen_picker" }],
])(
  "an empty %s shows that it loads until a feed that had failed %s",
  async (_, __, device, last, components) => {
    // The promise's executor runs at once and replaces this function with the real resolve, so the
    // test decides when the second request ends.
    let answer = (_answer: object) => {};
    const second = new Promise((resolve) => {
      answer = resolve;
    });
    // The first call is answered with status 503, and later calls get the promise that stays open
    // until the test answers it.
    const getDataSource = vi.fn(() => second).mockResolvedValueOnce({ status: 503 });
    const ui_components = Object.entries(components).map(([source, component_type]) => ({
      id: source,
      component_type,
      data: { source },
    }));
    const { Stage, store } = createStage({
      ...device,
      layout: { screens: [{ id: "home", type: "general_content", ui_components }] },
      plugins: [
        plugin("rail", rail),
        plugin("screen_picker", rail),
        plugin("late", { getDataSource }),
      ],
    });
    const endpoints = { [LATE]: { method: "get" } } as const;
    loadAppContextData(store.dispatch, { pipesEndpoints: { endpoints } });
    // An empty list of entries makes the rail draw nothing, so this component cannot hide that the
    // screen is still loading.
    store.dispatch(orvoPipesRequestComplete("mine", { entry: [] }));
    const view = await render(<River screenId="home" />, { wrapper: Stage });
    // The second call means that the failure is over and the retry is waiting, which is the moment
    // to look for the sign.
    await expect.poll(() => getDataSource.mock.calls).toHaveLength(2);
    const sign = view.getByRole("progressbar");
    // One sign for the whole screen, even in the rows where two rails are empty.
    expect(sign.elements()).toHaveLength(1);
    // Both outcomes have to end the loading: entries that can be drawn, and a 404 that leaves the
    // rail empty.
    answer(last);
    await expect.element(sign).not.toBeInTheDocument();
  },
);

it("hands a screen its plugin's configuration, whatever holds the component", async () => {
  const Guide = ({ configuration }: { configuration?: { day?: string } }) => (
    <p>{configuration?.day}</p>
  );
  // A plugin's module may be the component itself or an object that holds it as Component; both
  // must get the configuration.
  for (const module of [Guide, { Component: Guide }]) {
    // The identifier differs from the screen type asked for below, so the plugin can only be
    // matched by its type, "guide".
    const guide = {
      ...plugin("own-guide", module),
      type: "guide",
      configuration: { day: "Monday" },
    };
    const { Stage } = createStage({ plugins: [guide] });
    const view = await render(<ScreenResolver screenId="guide" screenType="guide" />, {
      wrapper: Stage,
    });
    expect(view.container.textContent).toBe("Monday");
  }
});

it("reports a screen that an entry opens once, also when a plugin draws it", async () => {
  const page = { id: "page", name: "Page", type: "page", home: false };
  const { Stage, store, host } = createStage({
    layout: { screens: [page] },
    plugins: PLUGINS,
    navigator: { activeRiver: page },
  });
  loadAppContextData(store.dispatch, { components: { River } });
  const entry = { id: "1", title: "About", type: { value: "page" }, targetScreen: page };
  await render(<ScreenResolver screenData={entry} screenId="page" screenType="river" />, {
    wrapper: Stage,
  });
  const views = host.analyticsEvents.filter(({ name }) => name === "screen_view");
  // A single title shows that the view is counted once, although the river is resolved first and
  // the plugin's page is drawn within it.
  expect(views.map(({ payload }) => payload?.screen_entry_title)).toEqual(["About"]);
});

// The columns are the name, what stands in place of home, the calls that the callback should get
// and the events that the host should be sent. With "hook" in place of home, Back must leave the
// callback alone.
it.each([
  ["tells it once of Back", null, [[{ success: false, payload: { id: "film" } }]], []],
  ["keeps it when Back leaves the app", "hook", [], ["moveAppToBackground"]],
] as const)("asks a hook's plugin to draw, and %s", async (_, inPlaceOfHome, answers, told) => {
  const { Stage, host } = createStage({ plugins: PLUGINS, navigator: { inPlaceOfHome } });
  const callback = vi.fn();
  // This plugin is not on the stage's list and reaches the resolver only through the screen data.
  // The type "page" has a plugin of its own, which must not be drawn instead.
  const hookPlugin = plugin("gate", { Component: showing("a gate") });
  const screenData = { callback, payload: { id: "film" }, hookPlugin };
  const view = await render(
    <ScreenResolver screenData={screenData} screenId="gate" screenType="page" />,
    { wrapper: Stage },
  );
  expect(view.container.textContent).toBe("a gate");
  // True means that a handler took the press, which holds in both rows.
  expect(host.backHandlers.emit()).toBe(true);
  expect(callback.mock.calls).toEqual(answers);
  expect(host.sentEvents.map(({ name }) => name)).toEqual(told);
});

it("draws an entry's own screen, although the entry names a hook's plugin", async () => {
  const { Stage, host } = createStage({ plugins: PLUGINS });
  // Has a hookPlugin like a hook's data, but with neither a callback nor a module to draw. The
  // screen type has to decide here.
  const entry = { id: "1", hookPlugin: { identifier: "gate" }, data: { source: "films" } };
  const view = await render(<ScreenResolver screenData={entry} screenId="1" screenType="page" />, {
    wrapper: Stage,
  });
  expect(view.container.textContent).toBe("shows films");
  // No hook is shown, so nothing takes the Back press.
  expect(host.backHandlers.emit()).toBe(false);
});

it("shows a screen's advertisement over it, where a plugin has one", async () => {
  const ads = plugin("google-admob-ads-kf", showing("an advertisement"));
  const screenData = { id: "home", advertising: { interstitial_ad_unit_id: "unit" } };
  const Screen = () => {
    useAdvertisingInterstitial();
    return null;
  };
  // The number of plugins is also the number of modals expected: one with the advertisement
  // plugin, none without it.
  for (const plugins of [[ads], []]) {
    const { Stage, navigator } = createStage({ plugins, navigator: { screenData } });
    await render(<Screen />, { wrapper: Stage });
    expect(navigator.openModal).toHaveBeenCalledTimes(plugins.length);
  }
});

it("shows the viewer's favourites, whatever plugin has their name", async () => {
  // PLUGINS includes one called "favorites" that would draw its own text, so the texts expected
  // below also show that it was passed over.
  const { Stage, store } = createStage({ layout: LAYOUT, plugins: PLUGINS });
  const { mine } = store.getState().rivers;
  const view = await render(
    <div style={{ display: "flex", height: 1000 }}>
      <ScreenResolver screenData={mine} screenId="mine" screenType="favorites" />
    </div>,
    { wrapper: Stage },
  );
  await expect.element(view.getByText("You don't have any favorites")).toBeVisible();
  await setAsFavorite({ id: "1", title: "The Lighthouse Shift" });
  await expect.element(view.getByText("The Lighthouse Shift")).toBeVisible();
  await setAsFavorite({ id: "2", title: "Snow Day" });
  // Titles joins the titles with a comma, so this one text checks both entries and their order.
  await expect.element(view.getByText("The Lighthouse Shift,Snow Day")).toBeVisible();
  // A list that does not come from the storage, with an incomplete entry.
  showFavorites([{ id: "1" }, { id: "2", title: "Snow Day" }]);
  const changed = performance.now();
  // The match must be exact. If the entry without a title were kept, join() would give ",Snow
  // Day", and the old text also contains "Snow Day".
  const list = view.getByText("Snow Day", { exact: true });
  await expect.element(list).toBeVisible();
  // Sooner, the second press of a double press on the removed entry's heart would hit this one.
  expect(performance.now() - changed).toBeGreaterThan(DOUBLE_PRESS - 10);
  // Measures anew at each call, so that the poll below follows the list while it moves.
  const top = () => list.element().getBoundingClientRect().top;
  const before = top();
  await list.click();
  // The click asks for a scroll of 50, which moves the list up by as much: a top of 200 would
  // become 150.
  await expect.poll(top).toBe(before - 50);
});

it("shows the favourites also when an entry opened their screen", async () => {
  const { Stage, store } = createStage({ layout: LAYOUT, plugins: PLUGINS });
  // The entry has its own id and title, and refers to the favourites' river only as its target
  // screen.
  const entry = { id: "own", title: "My list", targetScreen: store.getState().rivers.mine };
  showFavorites([{ id: "2", title: "Snow Day" }]);
  const view = await render(
    <ScreenResolver screenData={entry} screenId="mine" screenType="favorites" />,
    { wrapper: Stage },
  );
  await expect.element(view.getByText("Snow Day")).toBeInTheDocument();
});

describe("a link", () => {
  const WEB_VIEW = "webview_screen_kf";
  // Adds a screen of the web view's type. The plugin is on the stage in every case, so this screen
  // is what makes the difference between opening inside and outside.
  const withRiver = { screens: [...(LAYOUT.screens ?? []), { id: "web", type: WEB_VIEW }] };
  // Opens a link as a screen and returns the stage with the view. Layout and resolver can be
  // replaced, for a web view or a tab.
  const open = async (href: string, layout: AppLayout = LAYOUT, Screen = ScreenResolver) => {
    const plugins = [plugin(WEB_VIEW, showing("a web view"))];
    const stage = createStage({ layout, plugins });
    const screenData = { type: { value: "link" }, link: { href } };
    const view = await render(
      <Screen screenData={screenData} screenId="link" screenType="link" />,
      { wrapper: stage.Stage },
    );
    return { ...stage, view };
  };

  it("opens in the app where a web view has a screen", async () => {
    const { view, host } = await open("https://a.example", withRiver);
    await expect.element(view.getByText("a web view")).toBeVisible();
    expect(host.openedUrls).toEqual([]);
  });

  it.each([
    ["https://a.example", /^https:\/\/a\.example$/],
    [
      "mailto:help@a.example?body={{deviceInfo}}",
      /body=OS%3A%20.*%0D%0APlatform%3A%20.*%0D%0AUUID%3A%20memory$/,
    ],
  ])("else opens %s outside, and goes back once", async (href, expected) => {
    const { host, navigator } = await open(href);
    // The address is polled for, as it is opened some time after the render. In the mail's case
    // the placeholder becomes encoded text, where %3A is a colon, %20 a space and %0D%0A a line
    // break.
    await expect.poll(() => host.openedUrls).toEqual([expect.stringMatching(expected)]);
    expect(navigator.goBack).toHaveBeenCalledOnce();
  });

  it("opens outside from a tab without closing the other tabs", async () => {
    const Tab = withNestedNavigationContextProvider(ScreenResolver);
    const { host, navigator } = await open("mailto:help@a.example", LAYOUT, Tab);
    await expect.poll(() => host.openedUrls).toEqual(["mailto:help@a.example"]);
    // Checked only after the address has been opened, when a call to go back would be due.
    expect(navigator.goBack).not.toHaveBeenCalled();
  });

  it("that would run script stays closed", async () => {
    // Uses the layout with a web view, so that the link is tried where both ways of opening exist.
    const { host, view } = await open("javascript:alert(1)", withRiver);
    // Something that must not happen cannot be polled for, so the test gives it 50 ms to happen
    // before looking.
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect([host.openedUrls, view.container.textContent]).toEqual([[], ""]);
  });
});
