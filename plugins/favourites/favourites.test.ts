import { pipesEndpoints } from "@sunvale/config/service/endpoints";
import { startDemoService } from "@sunvale/demo/service";
import type { HookModalState } from "@sunvale/foundation/contexts/hookModalContext";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import type { HookEventHandler } from "@sunvale/foundation/navigation/hookModel";
import { registerHookRunner } from "@sunvale/foundation/navigation/hookRunnerPort";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withPlaybackExtensions, withSignedStream } from "@sunvale/foundation/pipes/playbackValues";
import {
  followFavorites,
  getAllFavorites,
  getShownFavorites,
  removeFromFavorites,
  setAsFavorite,
} from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type { EntryActionState } from "@sunvale/rendering/actions/useActions";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { signedToken } from "../login/testing/signIn";
import { forgetAccount } from "../plugin-utils/signOutPort";
import { FavouritesManager } from "./FavouritesManager";
import { FAVOURITES_ACTION } from "./manifest";

const service = await startDemoService({ port: 0 });

const FILM = { id: "the-lighthouse-shift", title: "The Lighthouse Shift" };
const LIKED = { id: "snow-day-forever", title: "Snow Day Forever" };
const OTHER = { id: 7, title: "Seven" };
const TEXTS = { error_title: "Error", error_message: "Who are you?", cancel_message: "Cancel" };

const SYNC = {
  enable_server_sync: true,
  user_identifier_storage_key: "kiteframe-login-flow.access_token",
  user_token_storage_key: "kiteframe-login-flow.access_token",
  server_sync_feed: { source: `${service.url}/lists/events` },
  synced_feed: { source: `${service.url}/lists/favourites` },
};

let manager = new FavouritesManager();
let unfollow = () => {};
let host: ReturnType<typeof createMemoryHost>;

vi.useFakeTimers({ toFake: ["Date", "performance"] });

beforeEach(() => {
  host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  loadAppContextData(createOrvoStore().dispatch, { pipesEndpoints: pipesEndpoints(service.url) });
  service.requests.length = 0;
  service.faults.length = 0;
  openApp();
});

/** Replaces the manager. The last one may still wait to load a list, which it would store in the new app. */
function openApp() {
  vi.spyOn(manager, "initializeState").mockResolvedValue();
  unfollow();
  manager = new FavouritesManager();
  unfollow = followFavorites(manager.refresh);
}

/** Configures the plugin on a screen that this entry has opened. */
const configure = (config: object, opener?: FeedEntry, modal = {}) => {
  const getStack = () => [{ state: { entry: opener } }];
  const navigator = { getStack } as unknown as Navigator;
  return manager.configure({ ...config }, TEXTS, modal as HookModalState, navigator);
};

const signIn = (token: string) =>
  sessionStorage.setItem("access_token", token, "kiteframe-login-flow");

/** Presses an entry's heart, long after the last press, and returns the states of its button. */
async function press(entry: FeedEntry, times = 1) {
  vi.advanceTimersByTime(1000);
  const states: EntryActionState["state"][] = [];
  const updateState = ({ state }: EntryActionState) => void states.push(state);
  const presses = Array.from({ length: times }, () => manager.invokeAction(entry, { updateState }));
  await Promise.all(presses);
  return states;
}

const ids = () => manager.resolveContext("ids");
const storedIds = async () => (await getAllFavorites()).map(({ id }) => id);
const storedOnService = async (token: string) => {
  const headers = { authorization: `Bearer ${token}` };
  const answer = await fetch(SYNC.synced_feed.source, { headers });
  return entriesFrom((await answer.json()).entry).map(({ id }) => id);
};

test("a heart changes at once, and all listeners are notified", async () => {
  await configure({});
  const heard = vi.fn();
  manager.addDataSourceListener(heard);
  expect(await press(FILM)).toEqual([1, 1]);
  expect(heard.mock.calls).toMatchObject([[{ entry: FILM, entryState: { state: 1 } }]]);
  await press(OTHER);
  expect([await ids(), await storedIds()]).toEqual(["the-lighthouse-shift,7", [FILM.id, 7]]);
  expect(manager.isInFavourites({ id: "7" })).toBe(false);
  // The viewer sets the clock back.
  vi.setSystemTime(0);
  expect(await press(FILM)).toEqual([0, 0]);
  expect(await storedIds()).toEqual([7]);
});

test.each(["android", "tvos"] as const)("a double press does one thing, on %s", async (os) => {
  host = createMemoryHost({ os, isTV: true });
  installHost(host);
  await configure({});
  await manager.initializeState();
  expect((await press(FILM, 2)).at(-1)).toBe(1);
  // The first press may have ended before the second.
  await manager.invokeAction(FILM);
  expect(await ids()).toBe(FILM.id);
  expect(await storedIds()).toEqual(os === "tvos" ? [] : [FILM.id]);
});

test("hearts do not wait for a slow service, which gets the changes in their order", async () => {
  await signIn("ilse");
  await configure(SYNC);
  service.faults.push({ path: "/lists/events", delay: 300, times: 1 });
  await Promise.all([press(FILM), press(LIKED)]);
  expect([FILM, LIKED].map(manager.isInFavourites)).toEqual([true, true]);
  expect(await press(FILM)).toEqual([0, 0]);
  expect(await storedOnService("ilse")).not.toContain(LIKED.id);
  await expect.poll(() => storedOnService("ilse")).toEqual([LIKED.id]);
});

test("each change is sent to the service, and its list is shown on another device", async () => {
  await startApp("anna");
  // Some hosts put their texts in quotes.
  await host.sessionStorage.setItem("bundleIdentifier", '"com.sunvale.tv"', "kestova.v2");
  await press(FILM);
  const event = () => service.requests.find(({ path }) => path === "/lists/events")?.body;
  await expect.poll(event).toMatchObject({
    specversion: "1.0",
    data: { userIdentifier: "anna", entryId: FILM.id },
    source: expect.stringMatching(/^sunvale:\/\/com\.sunvale\.tv\/versions\//),
    type: "com.kestova.favorites.added.v1",
  });
  expect(event()).not.toHaveProperty("subject");

  installHost(createMemoryHost({ os: "ios", isTV: false }));
  await startApp("anna");
  const heard = vi.fn();
  manager.addDataSourceListener(heard);
  await manager.initializeState();
  expect(heard).not.toHaveBeenCalled();
  const headers = { "content-type": "application/json" };
  const type = "com.kestova.favorites.added.v1";
  const data = { userIdentifier: "anna", entryId: LIKED.id };
  const body = JSON.stringify({ type, data });
  await fetch(SYNC.server_sync_feed.source, { method: "POST", headers, body });
  await manager.initializeState();
  expect(await storedIds()).toEqual([FILM.id, LIKED.id]);
  expect(heard.mock.calls).toMatchObject([[{ entry: LIKED, entryState: { state: 1 } }]]);
});

test("hearts from before the service kept the list are guests' until a viewer signs in, whose list they join", async () => {
  await startApp("edda");
  await press(LIKED);
  await expect.poll(() => storedOnService("edda")).toEqual([LIKED.id]);
  installHost(createMemoryHost({ os: "android", isTV: true }));
  await startApp("", {});
  await press(FILM);
  await press(OTHER);

  await startApp("");
  expect(await press(OTHER)).toEqual([0, 0]);
  expect(await ids()).toBe(FILM.id);
  await startApp("edda");
  expect(await ids()).toBe(`${LIKED.id},${FILM.id}`);
  await expect.poll(() => storedOnService("edda")).toEqual([LIKED.id, FILM.id]);
});

test("the heart on a series' own screen keeps what opens that screen, not what plays there", async () => {
  await configure({}, { ...FILM, type: { value: "series" } });
  for (const entry of [FILM, LIKED]) await press({ ...entry, type: { value: "video" } });
  expect((await getAllFavorites()).map(({ type }) => type)).toEqual([
    { value: "series" },
    { value: "video" },
  ]);
});

test.each([
  ["the device", {}],
  ["a service", SYNC],
])(
  "a viewer's hearts leave the device together with their account, where %s keeps them",
  async (_, config) => {
    await startApp("wilma", config);
    await press(FILM);
    await manager.initializeState();
    await forgetAccount();
    expect(manager.state).toEqual([]);
    const stored = ["local_favourites", FAVOURITES_ACTION].map((name) =>
      localStorage.getAllItems(name),
    );
    expect(JSON.stringify(await Promise.all(stored))).not.toContain(FILM.id);
  },
);

test("a heart that another page of the browser has stored shows at once, and stays beside the next one", async () => {
  await configure({});
  const heart = vi.fn();
  manager.addListener(FILM.id, heart);
  await host.localStorage.setItem("favourites", JSON.stringify([FILM]), "local_favourites");
  await expect.poll(() => heart.mock.calls).toMatchObject([[{ state: 1 }]]);
  await press(LIKED);
  expect([await ids(), await storedIds()]).toEqual([`${FILM.id},${LIKED.id}`, [FILM.id, LIKED.id]]);
  expect(heart).toHaveBeenCalledOnce();
});

const readUnsent = () => localStorage.getItem("unsent_changes", FAVOURITES_ACTION);

const startApp = async (token: string, config: object = SYNC) => {
  await signIn(token);
  openApp();
  await configure(config);
  await manager.initializeState();
};

test.each(["error", "refused", "cut", "html"] as const)(
  "hearts that the service did not hear of outlive a restart, and are told later: %s",
  async (answer) => {
    const viewer = `berta-${answer}`;
    await startApp(viewer);
    await press(LIKED);
    await expect.poll(() => storedOnService(viewer)).toEqual([LIKED.id]);

    service.faults.push({ path: "/lists/events", answer });
    expect(await press(FILM)).toEqual([1, 1]);
    expect(await press(LIKED)).toEqual([0, 0]);
    await startApp(viewer);
    expect(manager.state).toEqual([FILM]);
    expect(await storedOnService(viewer)).toEqual([LIKED.id]);

    service.faults.length = 0;
    await startApp(viewer);
    await expect.poll(() => storedOnService(viewer)).toEqual([FILM.id]);
  },
);

test.each([
  ["android", {}],
  ["android", SYNC],
  ["tvos", {}],
] as const)("what another package adds or removes shows at once: %s %o", async (os, config) => {
  installHost(createMemoryHost({ os, isTV: true }));
  await startApp(`sonja-${os}`, config);
  await press(LIKED);
  if (config === SYNC) {
    await expect.poll(() => storedOnService(`sonja-${os}`)).toEqual([LIKED.id]);
    // From now on the device has only the entry's id.
    await manager.initializeState();
    expect(await getAllFavorites()).toEqual([{ id: LIKED.id }]);
  }
  const heart = vi.fn();
  manager.addListener(FILM.id, heart);
  for (const [change, list] of [
    [setAsFavorite, [LIKED, FILM]],
    [removeFromFavorites, [LIKED]],
  ] as const) {
    await change(FILM);
    await expect.poll(getShownFavorites).toMatchObject(list);
    expect(manager.state).toMatchObject(list);
  }
  expect(heart.mock.calls).toMatchObject([[{ state: 1 }], [{ state: 0 }]]);
});

test("on an Apple TV another package's heart does not bring back those from before the start", async () => {
  installHost(createMemoryHost({ os: "tvos", isTV: true }));
  await setAsFavorite(LIKED);
  openApp();
  await configure({});
  await manager.start();
  await setAsFavorite(FILM);
  await expect.poll(() => manager.state).toEqual([FILM]);
});

test("a heart that the service can never accept is sent once", async () => {
  await startApp("nora");
  service.faults.push({ path: "/lists/events", answer: "invalid" });
  await press(FILM);
  await expect.poll(readUnsent).toEqual([]);
  await startApp("nora");
  expect(await ids()).toBe("");
  expect(service.requests.filter(({ path }) => path === "/lists/events")).toHaveLength(1);
});

test("an unsent heart is not given to the next viewer", async () => {
  await startApp("iris");
  service.faults.push({ path: "/lists/events", answer: "error" });
  await press(FILM);
  await signIn("");
  await expect.poll(readUnsent).toEqual([]);
  service.faults.length = 0;
  await startApp("jutta");
  expect([await ids(), await storedOnService("jutta")]).toEqual(["", []]);
});

test("a viewer's hearts are gone once they sign out, also while a list is loading and the next one fails", async () => {
  await startApp("olga");
  await press(FILM);
  await expect.poll(() => storedOnService("olga")).toEqual([FILM.id]);
  service.faults.push({ path: "/lists/favourites", delay: 100, times: 1 });
  const loading = manager.initializeState();
  await expect.poll(() => service.requests.at(-1)?.method).toBe("GET");
  await signIn("");
  expect(await ids()).toBe("");
  await loading;
  service.faults.push({ path: "/lists/favourites", answer: "busy" });
  await signIn("paula");
  await manager.initializeState();
  expect([await ids(), await getShownFavorites()]).toEqual(["", []]);
});

/** Opens another page of the browser, or reloads it: both have the stored list, but not the sign-in. */
function openPage() {
  const page = {
    ...createMemoryHost({ os: "android", isTV: true }),
    localStorage: host.localStorage,
  };
  installHost(page);
  return page;
}

test("a reloaded page shows hearts only to their viewer, and to them also while the service fails", async () => {
  const tilda = signedToken({ sub: "tilda" });
  await startApp(tilda);
  await press(FILM);
  await expect.poll(() => storedOnService(tilda)).toEqual([FILM.id]);
  openPage();
  await startApp("");
  expect([await ids(), await getShownFavorites()]).toEqual(["", []]);
  service.faults.push({ path: "/lists/favourites", answer: "busy" });
  await signIn(tilda);
  await manager.initializeState();
  expect([await ids(), await getShownFavorites()]).toEqual([FILM.id, [FILM]]);
});

test("viewers who are signed in on two pages of one browser never see or lose each other's hearts", async () => {
  const [petra = "", quirin = ""] = ["petra", "quirin"].map((sub) => signedToken({ sub }));
  await startApp(petra);
  await press(FILM);
  await expect.poll(() => storedOnService(petra)).toEqual([FILM.id]);
  const ofPetra = manager;

  const other = openPage();
  service.faults.push({ path: "/lists/favourites", answer: "busy" });
  await startApp(quirin);
  expect([await ids(), await getShownFavorites()]).toEqual(["", []]);
  await press(LIKED);
  expect([await ids(), await storedIds()]).toEqual([LIKED.id, [LIKED.id]]);

  installHost(host);
  await ofPetra.refresh();
  expect(ofPetra.state).toMatchObject([FILM]);
  await ofPetra.invokeAction(OTHER);

  installHost(other);
  await signIn("");
  await expect.poll(() => manager.state).toEqual([]);
  installHost(host);
  await ofPetra.refresh();
  expect(ofPetra.state).toMatchObject([FILM, OTHER]);
});

test.each(["server_sync_feed", "user_token_storage_key"])(
  "a heart that cannot be sent without %s outlives a restart",
  async (field) => {
    await startApp("rita", { ...SYNC, [field]: "" });
    await press(FILM);
    await startApp("rita", { ...SYNC, [field]: "" });
    expect(await ids()).toBe(FILM.id);
  },
);

test("an unsent heart is kept until its viewer has signed in again", async () => {
  const [before = "", between = "", after = ""] = ["karl", "lena", "karl"].map((sub, session) =>
    signedToken({ sub, session }),
  );
  await startApp(before);
  service.faults.push({ path: "/lists/events", answer: "error" });
  await press(FILM);
  await expect.poll(() => service.requests.at(-1)?.path).toBe("/lists/events");
  await signIn("");
  service.faults.length = 0;
  await startApp(between);
  expect([await ids(), await storedOnService(between)]).toEqual(["", []]);
  await forgetAccount();
  await startApp(after);
  expect(await ids()).toBe(FILM.id);
  await expect.poll(() => storedOnService(after)).toEqual([FILM.id]);
});

test("a list that failed to load is loaded again by itself", async () => {
  await startApp("mara");
  await press(LIKED);
  await expect.poll(() => storedOnService("mara")).toEqual([LIKED.id]);
  installHost(createMemoryHost({ os: "android", isTV: true }));
  service.faults.push({ path: "/lists/favourites", answer: "busy", times: 1 });
  await startApp("mara");
  expect(manager.state).toEqual([]);
  await expect.poll(() => manager.state).toMatchObject([LIKED]);
});

test("a heart keeps the film as it was before it was watched", async () => {
  await configure({});
  const film = {
    ...FILM,
    content: { src: "/film", type: "video/hls" },
    extensions: { genre: "crime" },
  };
  const watched = { ...film.extensions, resumeTime: 20, progress: 0.5, resumeLastUpdate: 1 };
  const signed = withSignedStream({ ...film, extensions: watched }, "/film?signature=1");
  await manager.invokeAction(withPlaybackExtensions(signed, { video_ads: "//ads/all" }));
  expect(await getAllFavorites()).toEqual([film]);
});

test("without the service the device's list is shown, in the first start as in a later load", async () => {
  await configure({});
  await press(FILM);
  openApp();
  await signIn("clara");
  await configure(SYNC);
  const heart = vi.fn();
  manager.addListener(FILM.id, heart);
  service.faults.push({ path: "/lists/", answer: "error", delay: 200 });
  const loading = manager.initializeState();
  await expect.poll(() => heart.mock.calls).toMatchObject([[{ state: 1 }]]);
  expect(manager.isInitialized).toBe(false);
  await loading;
  expect(await ids()).toBe(FILM.id);
  await manager.initializeState();
  expect(await ids()).toBe(FILM.id);
});

test("while the service is silent, the app starts with whole entries, also where the list has only their ids", async () => {
  await startApp("ulla");
  await press(FILM);
  await expect.poll(() => storedOnService("ulla")).toEqual([FILM.id]);
  await manager.initializeState();
  expect(await getAllFavorites()).toEqual([{ id: FILM.id }]);
  openApp();
  await configure(SYNC);
  service.faults.push({ path: "/lists/favourites", answer: "silent" });
  await manager.start();
  expect(await getShownFavorites()).toMatchObject([FILM]);
});

test("a slow answer undoes neither a heart pressed meanwhile nor the next viewer's list", async () => {
  await signIn("greta");
  await configure(SYNC);
  service.faults.push({ path: "/lists/favourites", delay: 200, times: 1 });
  const loading = manager.initializeState();
  await press(FILM);
  await loading;
  expect([await ids(), await storedIds()]).toEqual([FILM.id, [FILM.id]]);

  service.faults.push({ path: "/lists/favourites", delay: 300, times: 1 });
  const old = manager.initializeState();
  await signIn("hilde");
  await manager.initializeState();
  await old;
  expect([await ids(), await storedIds()]).toEqual(["", []]);
});

test("a viewer whose number is 0 is signed in, and finds their hearts again", async () => {
  const config = { ...SYNC, user_identifier_storage_key: "accounts.viewer" };
  const signInAs = async (viewer: number | "", token: string) => {
    await sessionStorage.setItem("viewer", viewer, "accounts");
    await startApp(token, config);
  };
  await signInAs(0, "zoe");
  expect(await press(FILM)).toEqual([1, 1]);
  await expect.poll(() => storedOnService("zoe")).toEqual([FILM.id]);
  service.faults.push({ path: "/lists/favourites", answer: "busy" });
  await signInAs("", "");
  expect(await ids()).toBe("");
  await signInAs(0, "zoe again");
  expect(await ids()).toBe(FILM.id);
});

test("a viewer who is not signed in gets a message, and nothing is added", async () => {
  await configure(SYNC);
  expect(await press(FILM)).toEqual([1, 0]);
  expect(host.alerts).toMatchObject([{ title: "Error", message: "Who are you?" }]);
  expect(await storedIds()).toEqual([]);
});

test("no message covers the screen of a link that has ended a guest's sign-in", async () => {
  host = createMemoryHost({ os: "android", isTV: false });
  installHost(host);
  createOrvoStore({ initialState: { appData: { layoutVersion: "v2" } } });
  let present: HookEventHandler = () => {};
  registerHookRunner(() => ({
    on(name, handler) {
      if (name === "presentScreenHook") present = handler;
    },
    handleHooks: () => present({}, () => {}),
  }));
  const modal: Partial<HookModalState> = {
    resetState() {},
    setIsHooksExecutionInProgress() {},
    setIsPresentingFullScreen() {},
    setState: ({ abandon }) => abandon?.(),
  };
  await configure(SYNC, undefined, modal);
  expect(await press(FILM)).toEqual([1, 0]);
  expect(host.alerts).toEqual([]);
});

test("a button that offers to sign in has a text, also where the viewer's language lacks one", async () => {
  loadAppContextData(createOrvoStore().dispatch, {
    rivers: { screens: [{ id: "sign-in", type: "login" }] },
  });
  await configure({ ...SYNC, login_screen: "sign-in" });
  await press(FILM);
  const texts = host.alerts.map(({ buttons }) => buttons.map(({ text }) => text));
  expect(texts).toEqual([["Cancel", "Log in"]]);
});

test("another viewer's list is loaded once, after the sign-in has stored all its values", async () => {
  await signIn("dora");
  await configure(SYNC);
  await configure(SYNC);
  await signIn("emil");
  await signIn("fritz");
  expect(manager.userId).toBe("fritz");
  const reads = () => service.requests.filter(({ path }) => path === "/lists/favourites").length;
  await expect.poll(reads).toBe(1);
  // The same viewer's values may be stored again.
  await signIn("fritz");
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(reads()).toBe(1);
});

test("the first feed after a slow start gets the ids of the list that a renewed sign-in requests", async () => {
  await startApp("xenia");
  await press(LIKED);
  await expect.poll(() => storedOnService("xenia")).toEqual([LIKED.id]);
  installHost(createMemoryHost({ os: "android", isTV: true }));
  await signIn("xenia");
  openApp();
  await configure(SYNC);
  service.requests.length = 0;
  service.faults.push({ path: "/lists/favourites", answer: "silent", times: 1 });
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useFakeTimers({ toFake: ["Date", "performance"] }));
  const starting = manager.start();
  await expect.poll(() => service.requests).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1000);
  await starting;
  const waiting = ids();
  void manager.initializeState();
  expect(await waiting).toBe(LIKED.id);
});

test("the list is requested once at the start, also on a device that reports its own writes late", async () => {
  const { localStorage: store } = host;
  const subscribe: typeof store.subscribe = (listener) =>
    store.subscribe((change) => void setTimeout(listener, 50, change));
  installHost({ ...host, localStorage: { ...store, subscribe } });
  service.faults.push({ path: "/lists/favourites", delay: 100 });
  await startApp("vera");
  expect(service.requests.map(({ path }) => path)).toEqual(["/lists/favourites"]);
});

test("a device without any room shows and changes the service's list, also after the viewer's return", async () => {
  await startApp("wanda");
  await press(LIKED);
  await expect.poll(() => storedOnService("wanda")).toEqual([LIKED.id]);
  const full = createMemoryHost({ os: "android", isTV: true });
  const setItem = () => Promise.reject(new Error("The quota is exceeded"));
  installHost({ ...full, localStorage: { ...full.localStorage, setItem } });
  await startApp("wanda");
  await manager.refresh();
  expect(await getShownFavorites()).toMatchObject([LIKED]);
  await press(FILM);
  await manager.refresh();
  expect(await getShownFavorites()).toMatchObject([LIKED, FILM]);
  await expect.poll(() => storedOnService("wanda")).toEqual([LIKED.id, FILM.id]);

  // Another device removes a heart.
  const type = "com.kestova.favorites.removed.v1";
  const body = JSON.stringify({ type, data: { userIdentifier: "wanda", entryId: LIKED.id } });
  const headers = { "content-type": "application/json" };
  await fetch(SYNC.server_sync_feed.source, { method: "POST", headers, body });
  await manager.initializeState();
  expect(await ids()).toBe(FILM.id);
});
