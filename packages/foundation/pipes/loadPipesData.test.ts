import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createOrvoStore } from "../createStore";
import { silenceAfter } from "../http/failures";
import { networkChange } from "../network/connection";
import type { PluginRecord } from "../plugins/model";
import { setAsFavorite } from "../storage/favorites";
import { merge } from "../store/appData";
import { loadAppContextData } from "../store/configuration";
import { orvoPipesRequestComplete } from "./feeds";
import { clearPipesData, dropPipesData, type FeedOptions, loadPipesData } from "./loadPipesData";
import type { FeedEntry } from "./model";

const service = await startDemoService({ port: 0 });
const EPISODES = `${service.url}/catalogue/episodes`;

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  service.requests.length = 0;
  service.faults.length = 0;
});
afterEach(() => vi.useRealTimers());

function createStore({ layoutVersion = "v2", plugins = [] as PluginRecord[] } = {}) {
  const store = createOrvoStore();
  const { pipesEndpoints } = configurationFiles(service.url);
  store.dispatch(merge({ layoutVersion }));
  loadAppContextData(store.dispatch, { plugins, pipesEndpoints });
  const load = async (url: string, options?: FeedOptions) => {
    const action = loadPipesData(url, options);
    if (action) await store.dispatch(action);
    return store.getState().orvoPipes[url];
  };
  return { ...store, load };
}

const ids = (entries: FeedEntry[] | undefined) => entries?.map(({ id }) => id);

test.each(["v1", "v2"])(
  "a feed of a %s layout arrives, and stays until it is cleared",
  async (layoutVersion) => {
    const { load, dispatch, getState } = createStore({ layoutVersion });
    const callback = vi.fn();
    const record = await load(EPISODES, { riverId: "home", callback });
    expect(record).toMatchObject({ url: EPISODES, loading: false, riverId: "home" });
    expect(record?.data?.entry).toHaveLength(50);
    expect(callback.mock.calls).toEqual([[record?.data]]);

    await load(EPISODES);
    expect(service.requests).toHaveLength(1);

    const clear = (riverId: string) => {
      const action = clearPipesData(EPISODES, { riverId });
      if (action) dispatch(action);
      return getState().orvoPipes[EPISODES]?.data;
    };
    expect(clear("another")).toBe(record?.data);
    expect(clear("home")).toBeNull();
  },
);

test("a screen that closes cancels its own request for a feed, but no other screen's", async () => {
  const { load, dispatch } = createStore();
  const closeWhileLoading = (riverId: string) => {
    const loading = load(EPISODES, { riverId: "home", clearCache: true });
    const action = clearPipesData(EPISODES, { riverId });
    if (action) dispatch(action);
    return loading;
  };
  expect(await closeWhileLoading("home")).toBeUndefined();
  expect((await closeWhileLoading("another"))?.data?.entry).toHaveLength(50);
  // The feed is there now, and is being refreshed.
  expect((await closeWhileLoading("another"))?.data?.entry).toHaveLength(50);
  expect(await closeWhileLoading("home")).toBeUndefined();
});

test("further pages join the feed", async () => {
  const { load, getState } = createStore();
  const first = await load(EPISODES);
  const next = first?.data?.next ?? "";
  const second = await load(next, { parentFeed: EPISODES });
  const whole = getState().orvoPipes[EPISODES]?.data;
  expect(ids(whole?.entry)).toEqual([
    ...(ids(first?.data?.entry) ?? []),
    ...(ids(second?.data?.entry) ?? []),
  ]);
  expect(whole?.entry).toHaveLength(100);
  expect(whole?.next).toBe(second?.data?.next);
});

test("a refresh brings as many pages as there were, or changes nothing", async () => {
  const { load, getState, subscribe } = createStore();
  const first = await load(EPISODES);
  await load(first?.data?.next ?? "", { parentFeed: EPISODES });
  const shown = () => getState().orvoPipes[EPISODES]?.data;
  const before = shown();
  const seen = new Set<number | undefined>();
  subscribe(() => seen.add(shown()?.entry?.length));

  // Only the second page fails.
  const path = "/catalogue/episodes";
  service.faults.push({ path, answer: "error", times: 1 }, { path, times: 1 });
  expect(await load(EPISODES, { clearCache: true })).toMatchObject({ error: expect.any(Error) });
  expect(shown()).toBe(before);

  await load(EPISODES, { clearCache: true });
  expect(shown()).toEqual(before);
  expect(shown()?.entry?.every((entry, index) => entry === before?.entry?.[index])).toBe(true);
  expect([...seen]).toEqual([100]);
});

test.each([
  ["has no further page", [{ answer: "missing" }]],
  ["refuses the page behind an empty one", [{ answer: "refused" }, { set: { entry: [] } }]],
] as const)(
  "a refresh ends a list that has become shorter where the service %s",
  async (_, end) => {
    const { load } = createStore();
    const first = await load(EPISODES);
    await load(first?.data?.next ?? "", { parentFeed: EPISODES });
    const path = "/catalogue/episodes";
    service.faults.push(...[...end, {}].map((fault) => ({ ...fault, path, times: 1 })));
    const shorter = await load(EPISODES, { clearCache: true });
    expect(shorter?.error).toBeUndefined();
    expect(ids(shorter?.data?.entry)).toEqual(ids(first?.data?.entry));
  },
);

test("if a list has changed and continues with another page, that page is loaded instead", async () => {
  const { load, dispatch, getState } = createStore();
  const next = (await load(EPISODES))?.data?.next ?? "";
  const loading = load(next, { parentFeed: EPISODES });
  const third = `${EPISODES}?page=3`;
  dispatch(orvoPipesRequestComplete(EPISODES, { entry: [{ id: "new" }], next: third }));
  await loading;
  const { [EPISODES]: list, [third]: page } = getState().orvoPipes;
  expect(page?.data?.entry).toHaveLength(50);
  expect(ids(list?.data?.entry)).toEqual(["new", ...(ids(page?.data?.entry) ?? [])]);
});

test("a list whose last page leads back to its first one ends there", async () => {
  const { load, dispatch, getState } = createStore();
  const entry = ["a", "b", "c"].map((id) => ({ id }));
  dispatch(orvoPipesRequestComplete(EPISODES, { entry, next: EPISODES }));
  await load(EPISODES, { parentFeed: EPISODES });
  expect(getState().orvoPipes[EPISODES]?.data?.entry).toEqual(entry);
});

test("an empty page in the middle of a list is skipped, also when the list is refreshed", async () => {
  const { load, getState } = createStore();
  const second = (await load(EPISODES))?.data?.next ?? "";
  const path = "/catalogue/episodes";
  const empty = { path, set: { entry: [] }, times: 1 };
  service.faults.push({ ...empty });
  await load(second, { parentFeed: EPISODES });
  const shown = getState().orvoPipes[EPISODES]?.data;
  expect(shown?.entry).toHaveLength(100);

  // The first page is whole, and the second one is empty again.
  service.faults.push({ ...empty }, { path, times: 1 });
  expect((await load(EPISODES, { clearCache: true }))?.data).toEqual(shown);
});

test("an empty first page is skipped", async () => {
  const { load } = createStore();
  service.faults.push({ path: "/catalogue/episodes", set: { entry: [] }, times: 1 });
  expect((await load(EPISODES))?.data?.entry).toHaveLength(50);
});

test("an empty list is empty, also if the service names a next page that fails", async () => {
  const { load } = createStore();
  const path = "/catalogue/episodes";
  service.faults.push({ path, answer: "error" }, { path, set: { entry: [] }, times: 1 });
  expect(await load(EPISODES)).toMatchObject({ loading: false, data: { entry: [] } });
});

test("a feed is asked for once at a time, also when it reloads unseen", async () => {
  const { load } = createStore();
  const first = await load(EPISODES);
  service.faults.push({ path: "/catalogue/", delay: 30 });
  const callback = vi.fn();
  const reload = { clearCache: true, silentRefresh: true };
  const running = load(EPISODES, reload);
  await load(EPISODES, { ...reload, callback });
  expect(callback).toHaveBeenCalledWith(first?.data);
  expect((await running)?.data).toBe(first?.data);
  expect(service.requests).toHaveLength(2);
});

test.each(["error", "html", "empty", "null", "{}"] as const)(
  "a feed that answers with %s has failed, keeps what it showed, and recovers",
  async (answer) => {
    const { load } = createStore();
    const shown = (await load(EPISODES))?.data;
    service.faults.push({ path: "/catalogue/", answer });
    const callback = vi.fn();
    const failed = await load(EPISODES, { clearCache: true, silentRefresh: false, callback });
    expect(failed).toMatchObject({ loading: false, error: expect.any(Error) });
    expect(failed?.data).toBe(shown);
    expect(callback.mock.calls).toEqual([[undefined, failed?.error]]);

    service.faults.length = 0;
    expect(await load(EPISODES)).toEqual({ url: EPISODES, loading: false, data: shown });
  },
);

test("a failure tells how long the service wants to be left alone", async () => {
  const { load } = createStore();
  service.faults.push({ path: "/catalogue/", answer: "busy", retryAfter: 120 });
  expect(silenceAfter((await load(EPISODES))?.error)).toBe(120_000);
});

test("an empty feed is stored like any other", async () => {
  service.faults.push({ path: "/catalogue/", set: { entry: [], next: undefined } });
  const { load } = createStore();
  const first = await load(EPISODES);
  expect(first).toMatchObject({ loading: false, data: { entry: [] } });
  expect(await load(EPISODES)).toBe(first);
  expect(service.requests).toHaveLength(1);
});

test("a feed that is dropped leaves no record, and can be requested again at once", async () => {
  service.faults.push({ path: "/catalogue/episodes", answer: "silent", times: 1 });
  const { load, dispatch, getState } = createStore();
  const callback = vi.fn();
  const given = load(EPISODES, { callback });
  await vi.waitFor(() => expect(service.requests).toHaveLength(1));
  dispatch(dropPipesData(EPISODES));
  const again = load(EPISODES);
  expect((await again)?.data?.entry).toHaveLength(50);
  await given;
  expect(callback).toHaveBeenCalledOnce();
  expect(getState().orvoPipes[EPISODES]).toMatchObject({ loading: false, data: {} });

  dispatch(dropPipesData(EPISODES));
  expect(getState().orvoPipes).toEqual({});
});

test("invalid entries are left out of a feed", async () => {
  service.faults.push({ path: "/catalogue/", answer: "gaps" });
  const { load } = createStore();
  expect((await load(EPISODES))?.data?.entry).toHaveLength(50);
});

test("a service that says nothing has failed after 30 seconds", async () => {
  const { load } = createStore();
  service.faults.push({ path: "/catalogue/", answer: "silent" });
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const loading = load(EPISODES);
  await vi.waitFor(() => expect(service.requests).toHaveLength(1));
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await loading).toMatchObject({
    loading: false,
    data: null,
    error: { code: "ECONNABORTED" },
  });
});

test.each<[string, string, FeedOptions, number[]]>([
  ["a feed", `${EPISODES}?page=3`, {}, [50]],
  ["a next page", `${EPISODES}?page=2`, { parentFeed: EPISODES }, [50, 100]],
  ["a refresh", EPISODES, { clearCache: true }, [50]],
])(
  "%s without an answer is requested again when the network changes",
  async (_, url, options, lengths) => {
    const { load, getState, subscribe } = createStore();
    await load(EPISODES);
    const seen = new Set<number | undefined>();
    subscribe(() => seen.add(getState().orvoPipes[EPISODES]?.data?.entry?.length));
    service.requests.length = 0;
    service.faults.push({ path: "/catalogue/", answer: "silent", times: 1 });
    const callback = vi.fn();
    const loading = load(url, { ...options, callback });
    await vi.waitFor(() => expect(service.requests).toHaveLength(1));

    networkChange.send();
    const feed = await loading;
    expect(feed).toMatchObject({ loading: false, data: { entry: { length: 50 } } });
    expect(callback.mock.calls).toEqual([[feed?.data]]);
    expect([...seen]).toEqual(lengths);
  },
);

test("nothing is asked of a host that the endpoints do not name", async () => {
  const stranger = await startDemoService({ port: 0 });
  const { load } = createStore();
  const url = `${stranger.url}/catalogue/episodes`;
  expect(await load(url)).toMatchObject({ loading: false, error: { code: 403 } });
  expect(stranger.requests).toEqual([]);
  await stranger.close();
});

const plugin = (identifier: string, module: object): PluginRecord => ({
  name: identifier,
  identifier,
  type: "general",
  module,
});

test("plugins serve feeds and decorate them; one that fails is passed over", async () => {
  const answers = [
    { status: 200, data: { id: "watching", entry: [] } },
    { status: 500, data: null },
  ];
  const getDataSource = vi.fn(async () => answers.shift());
  const { load } = createStore({
    plugins: [
      plugin("continue-watching", { getDataSource }),
      plugin("broken", {
        decorateFeed() {
          throw new Error("broken");
        },
      }),
      plugin("titled", { decorateFeed: (feed: object) => ({ ...feed, title: "Go on" }) }),
    ],
  });
  const url = "pipesv2://continue-watching";
  expect((await load(url))?.data).toEqual({ id: "watching", entry: [], title: "Go on" });
  const request = { method: "get", data: {} };
  expect(getDataSource).toHaveBeenCalledWith(url, expect.objectContaining(request));
  expect(await load(url, { clearCache: true })).toMatchObject({ error: { code: 500 } });
  expect(await load("pipesv2://offline-content-button")).toMatchObject({ error: { code: 404 } });
});

test("a plugin's late answer does not replace a newer one", async () => {
  const answers: ((id: string) => void)[] = [];
  const getDataSource = () =>
    new Promise((resolve) => {
      answers.push((id) => resolve({ status: 200, data: { entry: [{ id }] } }));
    });
  const { load } = createStore({ plugins: [plugin("continue-watching", { getDataSource })] });
  const ask = async () => {
    const loading = load("pipesv2://continue-watching", { clearCache: true });
    const count = answers.length;
    await vi.waitFor(() => expect(answers).toHaveLength(count + 1));
    return async (id: string) => {
      answers[count]?.(id);
      return ids((await loading)?.data?.entry);
    };
  };
  expect(await (await ask())("first")).toEqual(["first"]);
  const [older, newer] = [await ask(), await ask()];
  expect(await newer("newest")).toEqual(["newest"]);
  expect(await older("older")).toEqual(["newest"]);
});

test("the device's favourites are a feed of their own", async () => {
  const { load } = createStore();
  await setAsFavorite({ id: "a", title: "Film" });
  const callback = vi.fn();
  const record = await load("FAVOURITES", { loadLocalFavorites: true, callback });
  expect(record?.data).toEqual({
    id: "FAVOURITES",
    title: "Favorites",
    type: { value: "feed" },
    entry: [{ id: "a", title: "Film" }],
  });
  expect(callback).toHaveBeenCalledTimes(1);
});

test("a layout of the first version cannot post", async () => {
  const { load } = createStore({ layoutVersion: "v1" });
  expect(await load(EPISODES, { method: "POST" })).toMatchObject({
    error: { message: "pipesV1 does not support POST request" },
  });
});
