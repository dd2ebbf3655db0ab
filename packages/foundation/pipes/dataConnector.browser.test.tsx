/*
 * Draws decorated components in a browser and follows a feed from its address, through the plugin
 * and the store, to the props a component is handed. The rail tests wait for text such as "a: 3",
 * then change one thing: the plugin's answer, the timers, the host's state or the screen. The
 * mocked plugin counts the requests, while drawn records the props of every draw, so a test can
 * also tell that nothing was redrawn. Store and host are made anew before each test, but the
 * plugin mock and drawn are shared by them all.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createOrvoStore } from "../createStore";
import type { Navigator } from "../navigation/model";
import { NavigationContext } from "../navigation/navigationContext";
import { networkReturn } from "../network/connection";
import { setAsFavorite } from "../storage/favorites";
import { merge } from "../store/appData";
import type { OrvoStore } from "../store/appStore";
import { loadAppContextData } from "../store/configuration";
import { applyDecorators } from "./decorators";
import { orvoPipesRequestComplete } from "./feeds";
import { dropPipesData } from "./loadPipesData";
import { feedRefreshLogger } from "./loggers";
import type { Feed } from "./model";
import { usePipesCacheReset } from "./riverFeeds";
import { useBuildPipesUrl } from "./useBuildPipesUrl";

/** A plugin that serves the feeds, and reports changes. */
const source = {
  getDataSource: vi.fn(async (url: string) => ({ status: 200, data: feedOf(url, 3) })),
  listeners: new Set<(change: object) => void>(),
  // Returns its own unsubscribe function, which the connector calls when the component goes away
  // or its address changes.
  addDataSourceListener(listener: (change: object) => void) {
    source.listeners.add(listener);
    return () => source.listeners.delete(listener);
  },
};

/**
 * Entry ids are just "0", "1" and so on, so tests tell feeds apart by their count. A count of 0
 * gives an empty feed, which is not the same as no feed.
 */
const feedOf = (id: string, count: number): Feed => ({
  id,
  entry: Array.from({ length: count }, (_, index) => ({ id: `${index}` })),
});

let store: OrvoStore;
let host: ReturnType<typeof createMemoryHost>;

// The host must be installed before the store and the app data are set up. mockClear forgets the
// recorded calls only: an answer set with mockResolvedValue would outlive it.
beforeEach(() => {
  host = createMemoryHost({ os: "android", isTV: true, language: "he" });
  installHost(host);
  source.getDataSource.mockClear();
  store = createOrvoStore();
  store.dispatch(merge({ layoutVersion: "v2" }));
  loadAppContextData(store.dispatch, {
    pipesEndpoints: { endpoints: { "pipesv2://films": { method: "get" } } },
    plugins: [{ name: "films", identifier: "films", type: "general", module: source }],
  });
});
// Timers are global, so a test that fails while they are faked would otherwise stall the ones
// after it.
afterEach(() => vi.useRealTimers());

/**
 * The open screen is "home". The cache test relies on this id to tell the open screen from one
 * inside it.
 */
const navigator = {
  currentRoute: "/river/home",
  activeRiver: { id: "home", type: "general_content" },
  screenData: {},
  data: null,
  modalData: null,
} as unknown as Navigator;

function App({ children }: { children: ReactNode }) {
  return (
    <Provider store={store}>
      <NavigationContext value={navigator}>{children}</NavigationContext>
    </Provider>
  );
}

/**
 * Not cleared between tests, so lastCall may still belong to an earlier one. Read it after the
 * test's own rail is visible, or call mockClear first.
 */
type RailProps = Parameters<typeof Rail>[0];
const drawn = vi.fn<(id: string, props: RailProps) => void>();

/**
 * Shows "none" without a feed and "0" for an empty one, so that the tests can wait for either by
 * its text.
 */
function Rail(props: {
  riverId?: string;
  component: UIComponentRecord;
  componentIndex: number;
  orvoPipesData?: { data: Feed | null; loading: boolean; error?: unknown };
  loadNextData?: () => void;
  reloadData?: (silent?: boolean) => void;
}) {
  drawn(props.component.id, props);
  return <p>{`${props.component.id}: ${props.orvoPipesData?.data?.entry?.length ?? "none"}`}</p>;
}

/**
 * Wrapped once, outside any render: a new wrapper for each render would be a new component type,
 * and React would mount it afresh and lose its state.
 */
const ConnectedRail = applyDecorators(Rail);

/**
 * The fields in more replace whole fields of the record. Passing data therefore drops the source
 * built from path, as the favourites test needs.
 */
const rail = (
  id: string,
  path: string,
  more: Partial<UIComponentRecord> = {},
  riverId?: string,
) => (
  <ConnectedRail
    key={id}
    riverId={riverId}
    componentIndex={0}
    component={{ id, component_type: "rail", data: { source: `pipesv2://films${path}` }, ...more }}
  />
);

test("a component gets its feed, cut to its limit, and again when the source changes", async () => {
  const screen = await render(<App>{rail("a", "/a", { rules: { item_limit: "2" } })}</App>);
  await expect.element(screen.getByText("a: 2")).toBeVisible();
  const shown = drawn.mock.lastCall?.[1].orvoPipesData;

  // The answer must be queued before the listeners run, since they are the connector's reload
  // functions and lead to the next request.
  source.getDataSource.mockResolvedValueOnce({ status: 200, data: feedOf("changed", 1) });
  for (const listener of source.listeners) listener({});
  await expect.element(screen.getByText("a: 1")).toBeVisible();

  source.getDataSource.mockResolvedValueOnce({ status: 500, data: feedOf("lost", 0) });
  for (const listener of source.listeners) listener({});
  // A failed refresh leaves the drawn text as it was, so the store is the only place to see that
  // it has ended.
  await expect.poll(() => store.getState().orvoPipes["pipesv2://films/a"]?.error).toBeTruthy();
  expect(drawn.mock.lastCall?.[1].orvoPipesData).toMatchObject({
    error: undefined,
    loading: false,
  });
  expect(shown).toBeDefined();
  // One request for the first load, one for the changed feed and one for the failure.
  expect(source.getDataSource).toHaveBeenCalledTimes(3);

  await screen.unmount();
  expect(source.listeners.size).toBe(0);
});

test("a component whose feed is removed shows nothing of it, and requests it anew", async () => {
  const screen = await render(<App>{rail("d", "/d")}</App>);
  await expect.element(screen.getByText("d: 3")).toBeVisible();
  let answer = (_: { status: number; data: Feed }) => {};
  // Holds the answer back, so that the state between the removal and the new feed lasts long
  // enough to be seen. The promise runs its function at once, so answer is already the real
  // resolver when it is called below.
  source.getDataSource.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  store.dispatch(dropPipesData("pipesv2://films/d"));
  await expect.element(screen.getByText("d: none")).toBeVisible();
  answer({ status: 200, data: feedOf("next viewer's", 4) });
  await expect.element(screen.getByText("d: 4")).toBeVisible();
  expect(source.getDataSource).toHaveBeenCalledTimes(2);
});

test("a component recovers when a failed feed comes back as it was", async () => {
  const screen = await render(<App>{rail("b", "/b")}</App>);
  await expect.element(screen.getByText("b: 3")).toBeVisible();
  const handedDown = () => drawn.mock.lastCall?.[1].orvoPipesData;

  source.getDataSource.mockResolvedValueOnce({ status: 500, data: feedOf("lost", 0) });
  // Not silent, unlike the reload further down: here the failure has to reach the component, so
  // that its end can be tested.
  drawn.mock.lastCall?.[1].reloadData?.(false);
  await expect.poll(() => handedDown()?.error).toBeTruthy();

  drawn.mock.lastCall?.[1].reloadData?.(true);
  await expect.poll(() => source.getDataSource).toHaveBeenCalledTimes(3);
  // The feed has the same three entries as before, so the text cannot show the recovery. The
  // connector hands down a new object when an error ends, even if address, loading state and data
  // are unchanged.
  await expect.poll(() => handedDown()?.error).toBeUndefined();
});

test("a component that comes back shows what it had, though a refresh has failed, and asks again", async () => {
  const screen = await render(<App>{rail("c", "/c")}</App>);
  await expect.element(screen.getByText("c: 3")).toBeVisible();
  source.getDataSource.mockResolvedValueOnce({ status: 500, data: feedOf("lost", 0) });
  drawn.mock.lastCall?.[1].reloadData?.();
  const failure = () => store.getState().orvoPipes["pipesv2://films/c"]?.error;
  await expect.poll(failure).toBeTruthy();

  // Unmounts the rail but keeps the store, so the feed and its failure are both still there when
  // the rail returns.
  await screen.rerender(<App>{null}</App>);
  drawn.mockClear();
  source.getDataSource.mockResolvedValueOnce({ status: 200, data: feedOf("new", 4) });
  await screen.rerender(<App>{rail("c", "/c")}</App>);
  await expect.element(screen.getByText("c: 4")).toBeVisible();
  // Checks every draw since the return, not just the last: a brief error or loading state would
  // make the component flicker.
  for (const [, { orvoPipesData }] of drawn.mock.calls) {
    expect(orvoPipesData).toMatchObject({ error: undefined, loading: false });
  }
});

test("a changed feed redraws only the components that show it", async () => {
  const rails = Array.from({ length: 500 }, (_, index) => rail(`${index}`, `/${index}`));
  const screen = await render(<App>{rails}</App>);
  await expect.element(screen.getByText("499: 3")).toBeVisible();
  await expect.poll(() => source.getDataSource).toHaveBeenCalledTimes(500);

  drawn.mockClear();
  store.dispatch(orvoPipesRequestComplete("pipesv2://films/7", feedOf("new", 5)));
  await expect.element(screen.getByText("7: 5", { exact: true })).toBeVisible();
  // The list holds one id per draw, so this also fails if rail 7 is drawn twice.
  expect(drawn.mock.calls.map(([id]) => id)).toEqual(["7"]);
});

const fresh = { rules: { clear_cache_on_reload: "true" } };
const freshComponents = [
  { id: "a", component_type: "rail", data: { source: "pipesv2://films/a" }, ...fresh },
];

/**
 * Resets the cache for its screen and draws a rail of that same screen, whose record has the same
 * source and rule as the list given to the hook.
 */
function River({ id }: { id: string }) {
  usePipesCacheReset(id, freshComponents);
  return rail("a", "/a", fresh, id);
}

test.each([
  ["screen", "home"],
  ["screen within the open one", "genre"],
])("the next %s asks anew for a feed that the last one cleared", async (_name, id) => {
  // The key differs while the id stays, so React mounts a new River, as when a screen is left for
  // another of the same id.
  const river = (name: string) => (
    <App>
      <River id={id} key={name} />
    </App>
  );
  const screen = await render(river("first"));
  await expect.element(screen.getByText("a: 3")).toBeVisible();
  await screen.rerender(river("second"));
  await expect.poll(() => source.getDataSource).toHaveBeenCalledTimes(2);
  await expect.element(screen.getByText("a: 3")).toBeVisible();

  // An emptied feed does not count as an answer, so a screen that opens later waits for the new one.
  await screen.rerender(<App>{null}</App>);
  drawn.mockClear();
  await screen.rerender(river("third"));
  // The first draw matters here: later ones may already have the new answer.
  expect(drawn.mock.calls[0]?.[1].orvoPipesData?.loading).toBe(true);
});

// With no source, the address is the word FAVOURITES, so no plugin listener is involved. The
// connector reloads on the FAVORITES_CHANGED event instead.
test("the device's favourites follow each change", async () => {
  const screen = await render(<App>{rail("mine", "", { data: { type: "FAVOURITES" } })}</App>);
  await expect.element(screen.getByText("mine: 0")).toBeVisible();
  await setAsFavorite({ id: "film", title: "Film" });
  await expect.element(screen.getByText("mine: 1")).toBeVisible();
});

test("a feed is refreshed as often as its rules say, and at once when it comes back", async () => {
  // Only intervals are faked. Other timers stay real, so that waiting for elements still works.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const rules = (refreshing_interval: unknown) => ({
    rules: { enable_data_refreshing: "true", refreshing_interval },
  });
  const warned = vi.spyOn(feedRefreshLogger, "warning");
  const screen = await render(
    <App>
      {rail("fast", "/fast", rules(2))}
      {rail("odd", "/odd", rules("abc"))}
      {rail("monthly", "/monthly", rules(2_592_000))}
      {rail("off", "/off", rules(0))}
    </App>,
  );
  await expect.element(screen.getByText("off: 3")).toBeVisible();
  const asked = (path: string) =>
    source.getDataSource.mock.calls.filter(([url]) => url === `pipesv2://films/${path}`).length;

  await vi.advanceTimersByTimeAsync(10_000);
  // The first load and two refreshes make 3 for "fast", fewer than the five that an interval of 2
  // seconds would give in ten. The warning names that 2, and the other three rules cause none.
  expect(["fast", "odd", "monthly", "off"].map(asked)).toEqual([3, 1, 1, 1]);
  expect(warned).toHaveBeenCalledExactlyOnceWith(expect.stringContaining("interval to 2 "));
  warned.mockRestore();
  await screen.unmount();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(asked("fast")).toBe(3);

  const again = await render(<App>{rail("fast", "/fast", rules(2))}</App>);
  await expect.element(again.getByText("fast: 3")).toBeVisible();
  // The feed is still in the store, yet mounting asks once more without waiting for an interval.
  expect(asked("fast")).toBe(4);
});

test("a feed is requested again once it is an hour old and the viewer sees it", async () => {
  vi.useFakeTimers({
    toFake: ["Date", "setTimeout", "clearTimeout", "setInterval", "clearInterval", "performance"],
  });
  // Counts only the requests made while the given minutes pass, since it clears the earlier ones
  // first.
  const asked = async (minutes: number) => {
    source.getDataSource.mockClear();
    await vi.advanceTimersByTimeAsync(minutes * 60_000);
    return source.getDataSource.mock.calls.length;
  };
  const shown = <App>{rail("a", "/a")}</App>;
  const screen = await render(shown);
  await expect.element(screen.getByText("a: 3")).toBeVisible();
  expect(await asked(55)).toBe(0);
  // 55 and 10 minutes make 65, so the hour ends within this step.
  expect(await asked(10)).toBe(1);

  await screen.rerender(<App>{null}</App>);
  expect(await asked(30)).toBe(0);
  await screen.rerender(shown);
  // About half an hour has passed since the last request, so coming back is no reason to ask.
  // After the 90 minutes below it is.
  expect(await asked(1)).toBe(0);
  await screen.rerender(<App>{null}</App>);
  expect(await asked(90)).toBe(0);
  await screen.rerender(shown);
  await expect.element(screen.getByText("a: 3")).toBeVisible();
  expect(await asked(1)).toBe(1);

  // A television that sleeps has no timers, and its clock may be set back when it wakes up.
  vi.setSystemTime(Date.now() - 86_400_000);
  host.moveTo("background");
  expect(await asked(5)).toBe(0);
  host.moveTo("active");
  // Only minutes have passed on the timers since the last request, so this one cannot be due to an
  // hour going by.
  expect(await asked(2)).toBe(1);
});

test("failed feeds are requested again in turn while the viewer sees them", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  // The lasting 503 answer below is not undone by beforeEach, so it is removed here, even if the
  // test fails.
  onTestFinished(() => void source.getDataSource.mockReset());
  source.getDataSource.mockResolvedValue({ status: 503, data: feedOf("busy", 0) });
  const asked = async (seconds: number) => {
    source.getDataSource.mockClear();
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return source.getDataSource.mock.calls.length;
  };
  const rails = ["first", "second", "third"].map((id) => rail(id, `/${id}`));
  const screen = await render(<App>{rails}</App>);
  await expect.poll(() => source.getDataSource.mock.calls.length).toBe(3);
  expect(await asked(2)).toBeGreaterThan(0);
  host.moveTo("background");
  expect(await asked(600)).toBe(0);
  host.moveTo("active");
  // Three feeds have failed, but just one is asked for at first: they take turns instead of all
  // asking together.
  expect(await asked(0.4)).toBe(1);
  expect(await asked(300)).toBeGreaterThan(5);
  host.events.send("onTvKeyDown", { keyCode: 22, repeat: 0 });
  expect(await asked(11)).toBe(1);

  // From here on the requests succeed. The last rail is the one checked, so the turn must have
  // passed through to it.
  source.getDataSource.mockResolvedValue({ status: 200, data: feedOf("back", 3) });
  networkReturn.send();
  await asked(8);
  await expect.element(screen.getByText("third: 3")).toBeVisible();
  await screen.unmount();
});

/**
 * Prints the parameters as JSON, or "undefined" when the address gets none.
 */
function Page({ url }: { url: string }) {
  const { requestParams } = useBuildPipesUrl({ url });
  return <p>{`${url} ${JSON.stringify(requestParams?.params)}`}</p>;
}

test("the values for an address are only sent to its own host", async () => {
  const context_obj = [{ key: "languageCode", type: "query" } as const];
  const endpoints = { "https://a.example": { method: "get", context_obj } } as const;
  loadAppContextData(store.dispatch, { pipesEndpoints: { endpoints } });
  const page = (url: string) => (
    <App>
      <Page url={url} />
    </App>
  );
  const screen = await render(page("https://a.example/1"));
  await expect.element(screen.getByText('https://a.example/1 {"languageCode":"he"}')).toBeVisible();
  await screen.rerender(page("https://a.example/2"));
  await expect.element(screen.getByText('https://a.example/2 {"languageCode":"he"}')).toBeVisible();
  // The same Page stays mounted and only its address changes, so values worked out for the first
  // host must not linger for the second, which has no endpoint.
  await screen.rerender(page("https://b.example"));
  await expect.element(screen.getByText("https://b.example undefined")).toBeVisible();
});
