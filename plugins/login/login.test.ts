import { setImmediate, setTimeout as wait } from "node:timers/promises";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { setAppReady } from "@sunvale/foundation/store/appState";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { createUUID } from "@sunvale/foundation/values/uuid";
import { getHost, installHost } from "@sunvale/host/current";
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { Manager } from "../continue-watching/Manager";
import { initializeConfig } from "../continue-watching/manifest";
import { TrackedItem } from "../continue-watching/TrackedItem";
import { FavouritesManager } from "../favourites/FavouritesManager";
import { Player } from "../player/core/instance/Player";
import { playerManager } from "../player/core/playerManager";
import { createPlayNext } from "../player/core/playNext/playNext";
import { beforeSignOut } from "../plugin-utils/signOutPort";
import { backgroundRefresh, runInBackground } from "./background";
import { saveLoginDataToStorage, saveOverrideNamespaceToOriginalNamespace } from "./loginStorage";
import { getDeviceToken } from "./oauth/service";
import { getLoginProtocol, logout, staysSignedIn } from "./protocol";
import {
  after,
  createModel,
  refusal,
  signedToken,
  signIn,
  startTelevision,
} from "./testing/signIn";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const NAMESPACE = "kiteframe-login-flow";
const MIRROR = "orvo_login_plugin_oauth_tv_2_0";
const RENEWED = { access_token: "second", refresh_token: "b", expires_in: 3600 };
const parameters = { auth_provider: "oauth2" };

test("tokens are renewed only when they are due, and once for all who ask", async () => {
  const { answer, requests } = startTelevision();
  await signIn();
  answer("refresh", RENEWED);
  const protocols = await Promise.all([1, 2, 3].map(() => getLoginProtocol(parameters)));
  expect(await Promise.all(protocols.map(({ refresh }) => refresh()))).toEqual([true, true, true]);
  await protocols[0]?.refresh();
  const body = { grant_type: "refresh_token", refresh_token: "a", client_id: "sunvale-tv" };
  expect(requests).toEqual([{ name: "refresh", body }]);
  expect(await localStorage.getItem("access_token", NAMESPACE)).toBe("second");
});

test("tokens that were stored while the clock was years ahead are renewed, and kept where that is impossible", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  const { answer, requests } = startTelevision();
  const now = Date.now();
  const refresh_date_unix_timestamp = now / 1000 + 1e8;
  await signIn({ refresh_token: undefined, expires_in: 3600, refresh_date_unix_timestamp });
  expect(await (await getLoginProtocol(parameters)).refresh()).toBe(true);

  vi.setSystemTime(now + 1e11);
  answer("token", { access_token: "first", refresh_token: "a", expires_in: 3600 });
  await getDeviceToken(await createModel(), "code");
  vi.setSystemTime(now);
  requests.length = 0;
  // Without a lifetime, the token's own end counts, which is further away than the first lifetime.
  const access_token = signedToken({ exp: now / 1000 + 9000 });
  answer("refresh", { access_token, refresh_token: "b" });
  const { refresh } = await getLoginProtocol(parameters);
  await refresh();
  await refresh();
  expect(requests).toHaveLength(1);
  expect(await localStorage.getItem("access_token", NAMESPACE)).toBe(access_token);
});

const SYNC = {
  enable_server_sync: true,
  user_identifier_storage_key: "kiteframe-login-flow.access_token",
};
const WATCHED = { id: "film", extensions: { resumeTime: 20, progress: 0.5, resumeLastUpdate: 1 } };

test("a token that ends during a film is renewed while the viewer watches on, without a hurry after a failure", async () => {
  const { answer, requests } = startTelevision();
  await signIn();
  answer("refresh", RENEWED);
  Manager.getInstance().setConfiguration(initializeConfig(SYNC), "en");
  const film = new TrackedItem(WATCHED, { minimum_auto_resume_content_duration: 3 });
  film.track();
  onTestFinished(() => film.removeListeners());
  const times = { duration: 5400, seekableDuration: 5400, isLive: false };
  const watch = (from: number, to: number) => {
    for (let currentTime = from; currentTime <= to; currentTime++) {
      playerManager.invokeHandler("timeupdate", { ...times, currentTime, item: WATCHED });
    }
  };
  watch(21, 22);
  await expect.poll(() => localStorage.getItem("access_token", NAMESPACE)).toBe("second");

  await signIn();
  requests.splice(0);
  answer("refresh", refusal("server_error"), RENEWED);
  watch(32, 42);
  await expect.poll(() => requests.map(({ name }) => name)).toEqual(["refresh"]);
  await wait(300);
  watch(43, 53);
  await wait(50);
  expect(requests).toHaveLength(1);
});

test("tokens that have ended when they arrive are not renewed again with each second of a film", async () => {
  const { answer, requests } = startTelevision();
  await signIn();
  const ended = { ...RENEWED, expires_in: -1 };
  answer("refresh", ended, ended);
  const films = new Manager();
  films.setConfiguration(initializeConfig(SYNC), "en");
  films.keepTokenValid();
  await expect.poll(() => localStorage.getItem("access_token", NAMESPACE)).toBe("second");
  await wait(50);
  films.keepTokenValid();
  await wait(50);
  expect(requests).toHaveLength(1);
});

/** Opens a film, as a phone's video modal does; returns how often it was closed. */
function openFilm() {
  const id = createUUID();
  const close = vi.fn();
  playerManager.on("close", close);
  playerManager.registerPlayer({ id, playerController: new Player({ listener: {} }) });
  onTestFinished(() => {
    playerManager.removeHandler("close", close);
    playerManager.unregisterPlayer(id);
  });
  return () => close.mock.calls.length;
}

/** Begins an episode, which `dismiss` leaves for the next one. */
function beginEpisode(id: string) {
  const navigator = {
    videoModalState: {
      visible: false,
      mode: "MAXIMIZED",
      item: null,
      playNextItem: null,
      playNextItemUrl: null,
    },
    resetPlayNextItem() {},
    replaceTop() {},
  } as const;
  const { mode } = navigator.videoModalState;
  const others = { navigator, mode, feedUrl: undefined, totalDuration: 15, onChange() {} };
  const episode = createPlayNext(() => ({ ...others, entry: { id } }));
  episode.restart();
  return episode;
}

/** Returns the ids of the films that count as watched from now on. */
function listWatched() {
  const ids: FeedEntry["id"][] = [];
  const add = ({ item }: { item: FeedEntry }) => void ids.push(item.id);
  playerManager.on("watched", add);
  onTestFinished(() => void playerManager.removeHandler("watched", add));
  return ids;
}

test.each([
  ["the same viewer", "anna", "anna", true],
  ["the same, whom a number names", 7, 7, true],
  ["another one", "anna", "berta", false],
  ["somebody without a name", undefined, undefined, false],
])(
  "a film that plays on after a sign-out stays for its viewer alone, and counts as watched for them: %s signs in",
  async (_, last, next, isOfLastViewer) => {
    startTelevision();
    const timesClosed = openFilm();
    const watched = listWatched();
    const episode = beginEpisode("1");
    await logout(await signIn({ sub: last }));
    // The next episode asks for the sign-in.
    episode.dismiss({ id: "2" });
    expect(await signIn({ sub: next })).toMatchObject({ isOfLastViewer });
    expect(timesClosed()).toBe(isOfLastViewer ? 0 : 1);
    beginEpisode("2");
    expect(watched).toEqual(isOfLastViewer ? ["1"] : []);
  },
);

test("an episode that a guest has watched counts for whoever signs in for the next one", async () => {
  startTelevision();
  await logout(await signIn({ sub: "anna" }));
  const watched = listWatched();
  beginEpisode("1").dismiss({ id: "2" });
  await signIn({ sub: "berta" });
  beginEpisode("2");
  expect(watched).toEqual(["1"]);
});

test("whoever signs in over a viewer without a name gets none of their films and hearts", async () => {
  const { answer, requests } = startTelevision();
  await signIn();
  const films = new Manager();
  const hearts = new FavouritesManager();
  films.setConfiguration(initializeConfig(SYNC), "en");
  await hearts.configure(SYNC, {}, Object(null), Object({ getStack: () => [] }));
  const lists = async () => {
    await Promise.all([films.getInitialState(), hearts.refresh()]);
    return [films.state.length, hearts.state.length];
  };
  await Promise.all([films.setItem(WATCHED), hearts.addFavourite(WATCHED)]);
  expect(await lists()).toEqual([1, 1]);

  // On a slow device the new token may be stored before the lists have noticed that the last one is gone.
  const { localStorage: store } = getHost();
  const read = store.getItem.bind(store);
  vi.spyOn(store, "getItem").mockImplementation(async (key, namespace) => {
    if (key === "access_token") await wait(20);
    return read(key, namespace);
  });
  answer("token", { access_token: "mine", refresh_token: "z", expires_in: 3600 });
  await getDeviceToken(await createModel(), "code");
  expect(await lists()).toEqual([0, 0]);
  expect(requests).toContainEqual({
    name: "logout",
    body: expect.objectContaining({ access_token: "first" }),
  });
  expect(await localStorage.getItem("access_token", NAMESPACE)).toBe("mine");
});

test("a guest's film plays on when somebody signs in, and their film when their tokens are renewed", async () => {
  const { answer } = startTelevision();
  await logout(await signIn({ sub: "anna" }));
  const timesClosed = openFilm();
  await logout(await signIn({ sub: "berta" }));
  await signIn({ sub: "berta" });
  answer("refresh", RENEWED);
  await (await getLoginProtocol(parameters)).refresh();
  expect(timesClosed()).toBe(0);
});

const withStatus = (status: number, text = "") => new Response(text, { status });

test.each<[string, Response | object, boolean]>([
  ["refuses", refusal("invalid_grant"), false],
  ["refuses in an answer like any other", { error: "invalid_grant" }, false],
  ["refuses in words of its own", { error: { reason: "Session over" } }, false],
  ["refuses without a word", withStatus(401), false],
  ["refuses with a status of its own", refusal("session_over", 403), false],
  ["does not know the viewer any more", withStatus(410), false],
  ["is in trouble", refusal("invalid_grant", 503), true],
  ["is in trouble and blames the request", refusal("server_error"), true],
  ["is busy", { error: "temporarily_unavailable" }, true],
  ["is asked too often", refusal("too_many_requests", 429), true],
  ["gave up waiting for the request", withStatus(408), true],
  ["stands behind a gateway that refuses", withStatus(403, "Forbidden"), true],
  ["must not answer in this country", refusal("blocked", 451), true],
  ["is stopped behind a proxy", withStatus(404, "404 page not found"), true],
  ["does not find its own address", refusal("Not Found", 404), true],
  ["is not found by its gateway", refusal("not_found", 404), true],
  ["has a gateway that forbids everything", refusal("forbidden", 403), true],
  ["does not find the viewer", refusal("unknown_viewer", 404), false],
  ["stands behind a hotel's page", withStatus(401, "\n<!doctype html>"), true],
  ["stands behind a page that says all is well", withStatus(200, "<html>"), true],
  ["says nothing", {}, true],
  ["cannot be reached", new TypeError("Failed to fetch"), true],
])("a server that %s: who stays signed in", async (_, reply, isStillSignedIn) => {
  const { answer, requests } = startTelevision();
  await signIn();
  answer("refresh", reply);
  const protocol = await getLoginProtocol(parameters);
  const outcomes = await Promise.allSettled([protocol.refresh(), protocol.refresh()]);
  expect(outcomes.map(({ status }) => status)).toEqual(["rejected", "rejected"]);
  expect(await protocol.isLoggedIn()).toBe(isStillSignedIn);
  const names = requests.map(({ name }) => name);
  expect(names).toEqual(isStillSignedIn ? ["refresh"] : ["refresh", "logout"]);
});

test.each([
  ["a gateway's page refuses them in this country", withStatus(451, "<html>Not here"), false],
  ["the server is in trouble", withStatus(503), "fails"],
])("whether a viewer goes on without a new sign-in while %s", async (_, reply, expected) => {
  const { answer } = startTelevision();
  const model = await signIn();
  answer("refresh", reply);
  expect(await staysSignedIn(model).catch(() => "fails")).toBe(expected);
  expect(await model.getAccessToken()).toBe("first");
});

test.each([
  ["may take most of a minute, and nobody starts another one meanwhile", 50_000, true, 1],
  ["without an answer holds nobody up for more than a minute", 300_000, "gives up", 2],
])("a refresh %s", async (_, time, answered, count) => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const { answer, requests } = startTelevision();
  await signIn();
  answer("refresh", after(time, RENEWED), RENEWED);
  const protocol = await getLoginProtocol(parameters);
  const ask = () => protocol.refresh().catch(() => "gives up");
  const early = ask();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await early).toBe("gives up");
  await vi.advanceTimersByTimeAsync(15_000);
  const late = ask();
  await vi.advanceTimersByTimeAsync(15_000);
  expect([await late, await ask()]).toEqual([answered, true]);
  expect(requests).toHaveLength(count);
  expect(await localStorage.getItem("access_token", NAMESPACE)).toBe("second");
});

test.each([
  ["new tokens", RENEWED],
  ["a refusal", { error: "invalid_grant" }],
])(
  "signing out waits for no refresh, and %s from before touch no later sign-in",
  async (_, reply) => {
    const { answer, requests } = startTelevision();
    await signIn();
    let reach = (_reply: object) => {};
    answer(
      "refresh",
      new Promise((resolve) => {
        reach = resolve;
      }),
    );
    const protocol = await getLoginProtocol(parameters);
    const refreshing = expect(protocol.refresh()).rejects.toThrow("signed out");
    await vi.waitFor(() => expect(requests).toHaveLength(1));
    await protocol.logout();
    expect(await protocol.isLoggedIn()).toBe(false);

    // The new tokens are renewed while the old refresh is still running.
    await signIn({ access_token: "mine", refresh_token: "z" });
    answer("refresh", { ...RENEWED, access_token: "renewed" });
    await (await getLoginProtocol(parameters)).refresh();
    reach(reply);
    await refreshing;
    expect(await localStorage.getItem("access_token", NAMESPACE)).toBe("renewed");
  },
);

test.each([
  ["refresh token", { refresh_token: undefined }, {}],
  ["address to renew it at", {}, { refresh: "" }],
])("an expired token without a %s ends the sign-in", async (_, data, addresses) => {
  startTelevision();
  await signIn(data, addresses);
  const protocol = await getLoginProtocol(parameters);
  await expect(protocol.refresh()).rejects.toThrow("no way to renew");
  expect(await protocol.isLoggedIn()).toBe(false);
});

test("a sign-out waits a second at most for work that needs the viewer's tokens", async () => {
  startTelevision();
  const model = await signIn();
  const tokens: unknown[] = [];
  const unregister = beforeSignOut(async () => {
    tokens.push(await model.getAccessToken());
    await new Promise(() => {});
  });
  vi.useFakeTimers();
  const signingOut = logout(model);
  await vi.advanceTimersByTimeAsync(1000);
  await signingOut;
  tokens.push(await model.getAccessToken());
  expect(tokens).toEqual(["first", undefined]);
  unregister();
});

test("a sign-in counts for its own provider only", async () => {
  startTelevision();
  const early = await getLoginProtocol(parameters);
  expect([await early.isLoggedIn(), early.canDeleteAccount()]).toEqual([false, false]);
  await signIn();
  expect(await early.isLoggedIn()).toBe(true);
  const other = await getLoginProtocol({ auth_provider: "adobe_primetime" });
  expect(await other.isLoggedIn()).toBe(false);
});

test("tokens are renewed when the viewer comes back, with the fresh configuration", async () => {
  const { requests } = startTelevision();
  await signIn();
  const store = createOrvoStore();
  const refreshing = backgroundRefresh();
  // By then everything has run that does not wait for the configuration.
  await setImmediate();
  expect(requests).toEqual([]);
  loadAppContextData(store.dispatch, {
    pipesEndpoints: {
      endpoints: {
        "https://accounts.example/refresh": {
          method: "post",
          context_obj: [{ key: "sunvale.key", type: "bodyParam", mapper: "api" }],
        },
      },
    },
  });
  await localStorage.setItem("key", "tv", "sunvale");
  store.dispatch(setAppReady());
  await refreshing;
  expect(requests[0]).toMatchObject({ name: "refresh", body: { refresh_token: "a", api: "tv" } });
});

test("a viewer of an earlier version stays signed in, whatever fails, until they sign out", async () => {
  const { host } = startTelevision();
  const legacy = {
    access_token: "old",
    id_token: "old-id",
    end_point_data: { clientId: "sunvale-tv" },
    auth_provider: "oauth2",
    user_code: "WDJB",
  };
  for (const [key, value] of Object.entries(legacy)) await localStorage.setItem(key, value, MIRROR);

  const setItem = async () => Promise.reject(new Error("disk full"));
  installHost({ ...getHost(), localStorage: { ...host.localStorage, setItem } });
  await expect(getLoginProtocol(parameters)).rejects.toThrow("disk full");
  expect(await localStorage.getItem("access_token", MIRROR)).toBe("old");
  installHost(host);

  const protocol = await getLoginProtocol(parameters);
  expect(await protocol.isLoggedIn()).toBe(true);
  expect(await localStorage.getItem("access_token", NAMESPACE)).toBe("old");
  expect(await localStorage.getItem("user_code", MIRROR)).toBeNull();
  await localStorage.setItem("theme", "dark", NAMESPACE);
  await protocol.logout();
  expect(await localStorage.getAllItems(MIRROR)).toEqual({});
  expect(await localStorage.getAllItems(NAMESPACE)).toEqual({ theme: "dark" });
});

test("whoever signs out leaves no token where an earlier version has stored it", async () => {
  startTelevision();
  const place = "another-login-flow";
  await saveOverrideNamespaceToOriginalNamespace(place);
  await saveLoginDataToStorage({ access_token: "old" }, "oauth2", {}, place);
  const model = await createModel();
  expect(await model.getAccessToken()).toBe("old");
  await logout(model);
  expect(await localStorage.getAllItems(place)).toEqual({});
});

const FILM = { id: "film", extensions: { requires_authentication: true } };
const SCREEN = { screen_id: "sign-in", data: parameters };

test.each<
  [string, { isSignedIn: boolean; screen?: object; refused?: boolean; film?: object }, string]
>([
  ["who is signed in goes on", { isSignedIn: true }, "opens"],
  ["who is not is asked to sign in", { isSignedIn: false }, "asks"],
  ["whom the server refuses is asked again", { isSignedIn: true, refused: true }, "asks"],
  ["a screen without a provider asks", { isSignedIn: true, screen: { data: {} } }, "asks"],
  ["a screen without data asks", { isSignedIn: true, screen: {} }, "asks"],
  ["a film that says nothing opens", { isSignedIn: false, film: { id: "film" } }, "opens"],
  [
    "a film that says nothing asks where all films do",
    {
      isSignedIn: false,
      film: { id: "film" },
      screen: { data: { ...parameters, force_authentication_on_all: "on" } },
    },
    "asks",
  ],
])(
  "before a film: %s",
  async (_, { isSignedIn, screen = SCREEN, refused, film = FILM }, expected) => {
    const { answer } = startTelevision();
    if (isSignedIn) await signIn();
    answer("refresh", refused ? refusal("invalid_grant") : RENEWED);
    const outcome = await new Promise((resolve) => {
      const callback = ({ success, payload }: { success: boolean; payload?: unknown }) =>
        resolve(success && payload === film && "opens");
      runInBackground(film, callback, screen, () => resolve("asks"));
    });
    expect(outcome).toBe(expected);
  },
);
