import { setTimeout as wait } from "node:timers/promises";
import { pipesEndpoints } from "@sunvale/config/service/endpoints";
import { startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { networkReturn } from "@sunvale/foundation/network/connection";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { valueAt } from "@sunvale/foundation/values/path";
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { withInitialPlayerState } from "@sunvale/rendering/links/openLink";
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { signedToken } from "../login/testing/signIn";
import { Player } from "../player/core/instance/Player";
import { PlayerNative } from "../player/core/instance/PlayerNative";
import { playerManager } from "../player/core/playerManager";
import { advertising } from "../player/hooks/advertising/plugin";
import { finishWork, forgetAccount } from "../plugin-utils/signOutPort";
import { PATIENCE } from "../shared/sync/places";
import { Manager } from "./Manager";
import { initializeConfig } from "./manifest";
import { playerHook } from "./playerHook";
import { NAMESPACE, withoutResume } from "./records";
import { mergeLocalAndRemoteEntries } from "./remoteList";
import { getExtraProgressData, loadItemsFromStorage, removeExtraProgressData } from "./storage";
import { whenIdle } from "./unsentEvents";

const service = await startDemoService({ port: 0 });

const CONFIG = { minimum_auto_resume_content_duration: 3, auto_resume_completion_threshold: 3 };
const SYNC = {
  ...CONFIG,
  enable_server_sync: true,
  user_identifier_storage_key: "kiteframe-login-flow.access_token",
  synced_feed: { source: `${service.url}/lists/begun` },
  server_sync_feed: { source: `${service.url}/lists/events` },
};

const film = (id: string, extensions: Record<string, unknown> = {}): FeedEntry => ({
  id,
  title: id,
  extensions,
});
const watched = (id: string, resumeLastUpdate: unknown, more: object = {}) =>
  film(id, { resumeTime: 20, progress: 0.5, resumeLastUpdate, ...more });

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  loadAppContextData(createOrvoStore().dispatch, { pipesEndpoints: pipesEndpoints(service.url) });
  service.requests.length = 0;
  service.faults.length = 0;
});

test.each([
  ["the newer record of a film", [watched("a", 5)], [watched("a", 9)], ["a@9"]],
  [
    "dates as texts too",
    [watched("a", "2026-12-24T10:00:00Z")],
    [watched("a", 9)],
    ["a@2026-12-24T10:00:00Z"],
  ],
  [
    "milliseconds as texts too",
    [watched("a", 5)],
    [watched("a", "1767225600000")],
    ["a@1767225600000"],
  ],
  ["no date that cannot be one", [watched("a", 5)], [watched("a", 1767225600000000000)], ["a@5"]],
  ["what only one side knows", [watched("a", 5)], [watched("b", 9)], ["a@5", "b@9"]],
  [
    "no film that was watched to its end",
    [watched("a", 5)],
    [watched("a", 9, { resumeCompleted: true }), watched("b", 1, { resumeCompleted: "true" })],
    [],
  ],
  [
    "a film that was not watched to its end, said as a text",
    [watched("a", 5)],
    [watched("a", 9, { resumeCompleted: "false" }), watched("b", 1, { resumeCompleted: "false" })],
    ["a@9", "b@1"],
  ],
  [
    "the newest record of a film that the service lists twice",
    [watched("a", 5)],
    [watched("a", 3), watched("a", 9), watched("b", 1), watched("b", 2)],
    ["a@9", "b@2"],
  ],
  [
    "how far a film was watched, though it was opened since",
    [watched("a", 9, { resumeTime: 0 })],
    [watched("a", 5)],
    ["a@5"],
  ],
])("device and service together know %s", (_, local, remote, expected) => {
  const merged = mergeLocalAndRemoteEntries(local, remote);
  expect(merged.map(({ id, extensions }) => `${id}@${extensions?.resumeLastUpdate}`)).toEqual(
    expected,
  );
});

describe("in step with the service", () => {
  const newHost = () => createMemoryHost({ os: "android", isTV: true });
  const startDevice = async (token: unknown, config: object = SYNC, host = newHost()) => {
    installHost(host);
    await sessionStorage.setItem("access_token", token, "kiteframe-login-flow");
    const manager = new Manager();
    manager.setConfiguration(initializeConfig(config), "en");
    return manager;
  };
  const record = (id: string) =>
    watched(id, Date.now(), {
      remoteEventType: "com.kestova.video.progress.v1",
      hearbeatSessionStartAt: 0,
    });
  const extend = ({ extensions, ...film }: FeedEntry) => ({
    ...film,
    extensions: { ...extensions, "continue-watching": { series: "harbour" } },
  });
  const ids = (list: readonly FeedEntry[]) => list.map(({ id }) => id);
  /** The number of events about a film: those of the last test's film may still arrive. */
  const eventCount = (videoId = "the-lighthouse-shift") =>
    service.requests.filter(
      ({ path, body }) => path === "/lists/events" && valueAt(body, "data.videoId") === videoId,
    ).length;

  /** The app tries at once what has failed, not only after a pause. */
  const afterNetworkReturn =
    <Value>(read: () => Value) =>
    () => {
      networkReturn.send();
      return read();
    };

  /** Signs a viewer in, and returns a new token for each device. */
  const signIn = async (email: string): Promise<string> => {
    const post = (path: string, content: object) => {
      const headers = { "content-type": "application/json" };
      const body = JSON.stringify(content);
      return fetch(`${service.url}/api/app/${path}`, { method: "POST", headers, body });
    };
    const { device_code, user_code } = await (await post("device", {})).json();
    await post("link", { code: user_code, email });
    return (await (await post("token", { device_code })).json()).access_token;
  };

  const writeSlowly = () => {
    const { localStorage: store } = getHost();
    const write = store.setItem;
    vi.spyOn(store, "setItem").mockImplementation(async (...item) => {
      await wait(50);
      return write(...item);
    });
  };

  test("a film that was begun on one device is offered on the other until it was watched", async () => {
    const email = "gerda@sunvale.example";
    const first = await startDevice(await signIn(email));
    await first.setItem(record("the-lighthouse-shift"), "pause");
    const second = await startDevice(await signIn(email));
    const host = getHost();
    const offered = async () => ids(await second.getInitialState());
    await expect.poll(offered).toEqual(["the-lighthouse-shift"]);
    await (await startDevice(await signIn(email))).removeItem(record("the-lighthouse-shift"));
    await expect.poll(eventCount).toBe(2);
    expect(service.requests.at(-1)?.body).toMatchObject({
      type: "com.kestova.video.stopped.v1",
      data: { status: "COMPLETED" },
    });
    installHost(host);
    await expect.poll(offered).toEqual([]);
    expect(await loadItemsFromStorage()).toEqual([]);
  });

  test("two films that are stored at the same moment, or before the first load, are both kept", async () => {
    const first = await startDevice("jana", CONFIG);
    await first.setItem(record("the-lighthouse-shift"), "pause");
    const later = new Manager();
    later.setConfiguration(initializeConfig(CONFIG), "en");
    const saved = later.setItem(record("snow-day-forever"), "pause");
    const loaded = later.getInitialState();
    await Promise.all([saved, loaded]);
    expect(ids(await loadItemsFromStorage()).toSorted()).toEqual([
      "snow-day-forever",
      "the-lighthouse-shift",
    ]);
    expect(ids(later.state)).toHaveLength(2);
  });

  test("two pages of a browser share the list, and each shows what the other one stores", async () => {
    const pages = [await startDevice("jana", CONFIG), new Manager()] as const;
    const [one, other] = pages;
    other.setConfiguration(initializeConfig(CONFIG), "en");
    const heard = vi.fn();
    one.addDataSourceListener(heard);
    const positions = () =>
      pages.map(({ state }) => state.map(({ id, extensions }) => [id, extensions?.resumeTime]));
    const both = (...list: unknown[]) => expect.poll(positions).toEqual([list, list]);
    const lighthouse = record("the-lighthouse-shift");
    await one.setItem(lighthouse, "pause");
    await both(["the-lighthouse-shift", 20]);
    heard.mockClear();
    const extensions = { ...lighthouse.extensions, resumeTime: 30 };
    await other.setItem({ ...lighthouse, extensions }, "pause");
    await both(["the-lighthouse-shift", 30]);
    expect(heard).toHaveBeenCalledOnce();
    await one.setItem(watched("snow-day-forever", 1), "pause");
    await both(["the-lighthouse-shift", 30], ["snow-day-forever", 20]);
    await other.removeItem(lighthouse);
    await both(["snow-day-forever", 20]);
  });

  test.each(["error", "refused", "cut"] as const)(
    "how far a film was watched outlives events that fail, and a restart: %s",
    async (answer) => {
      const manager = await startDevice("hanna");
      service.faults.push({ path: "/lists/events", answer });
      await manager.setItem(record("the-lighthouse-shift"), "pause");
      const later = new Manager();
      later.setConfiguration(initializeConfig(SYNC), "en");
      expect(ids(await later.getInitialState())).toEqual(["the-lighthouse-shift"]);
    },
  );

  test("a film that is only opened keeps the place that the viewer reached on another device", async () => {
    const email = "karla@sunvale.example";
    const first = await startDevice(await signIn(email));
    const host = getHost();
    await first.getInitialState();
    const second = await startDevice(await signIn(email));
    await second.setItem(record("snow-day-forever"), "pause");
    await expect.poll(() => eventCount("snow-day-forever")).toBe(1);

    installHost(host);
    const opened = record("snow-day-forever");
    const remoteEventType = "com.kestova.video.started.v1";
    const extensions = { ...opened.extensions, resumeTime: 0, progress: 0, remoteEventType };
    await first.setItem({ ...opened, extensions }, "play", false);
    const heard = vi.fn();
    first.addDataSourceListener(heard);
    first.renew();
    const place = () => first.getItem(opened)?.extensions?.resumeTime;
    await expect.poll(place).toBe(20);
    expect(heard).toHaveBeenCalledOnce();
    expect(eventCount("snow-day-forever")).toBe(1);
  });

  test.each(["error", "refused", "cut", "html"] as const)(
    "a film that was watched to its end does not come back when the service missed that: %s",
    async (answer) => {
      const viewer = `lotte-${answer}`;
      const manager = await startDevice(viewer);
      await manager.setItem(record("the-lighthouse-shift"), "pause");
      await expect.poll(eventCount).toBe(1);
      service.faults.push({ path: "/lists/events", answer });
      await manager.removeItem(record("the-lighthouse-shift"));
      await expect.poll(eventCount).toBe(2);

      const restart = async () => {
        const later = new Manager();
        later.setConfiguration(initializeConfig(SYNC), "en");
        return ids(await later.getInitialState());
      };
      expect(await restart()).toEqual([]);
      await expect.poll(eventCount).toBeGreaterThan(2);
      service.faults.length = 0;
      expect(await restart()).toEqual([]);
      // The viewer's other devices do not list the film either.
      const other = await startDevice(viewer);
      await expect.poll(async () => ids(await other.getInitialState())).toEqual([]);
    },
  );

  test("a viewer whom the sign-in has stored as a record is named in events", async () => {
    const manager = await startDevice({ id: 7 });
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    await expect.poll(eventCount).toBe(1);
    expect(service.requests.at(-1)).toMatchObject({
      body: { data: { userIdentifier: '{"id":7}' } },
    });
  });

  test("what the service wants to get back is in later events, also in one that is sent after the film closed", async () => {
    const manager = await startDevice("sven");
    const begun = record("the-lighthouse-shift");
    const extensions = { ...begun.extensions, "continue-watching": { series: "harbour" } };
    const keep = (event: string) => manager.setItem({ ...begun, extensions }, event);
    service.faults.push({
      path: "/lists/events",
      set: { "continue-watching.ticket": 7 },
      times: 1,
    });
    await keep("play");
    await expect.poll(getExtraProgressData).toEqual({ ticket: 7 });
    service.faults.push({ path: "/lists/events", answer: "busy", times: 1 });
    const closed = keep("close");
    await removeExtraProgressData();
    await closed;
    await expect.poll(afterNetworkReturn(eventCount)).toBe(3);
    expect(service.requests.at(-1)).toMatchObject({
      headers: { authorization: "Bearer sven" },
      body: { data: { userIdentifier: "sven", series: "harbour", ticket: 7 } },
    });
  });

  test("what the service wants to get back for a film that has closed is in no event of the next one", async () => {
    const manager = await startDevice("tine");
    service.faults.push({
      path: "/lists/events",
      set: { "continue-watching.ticket": 7 },
      delay: 50,
      times: 1,
    });
    const closed = manager.setItem(extend(record("the-lighthouse-shift")), "close");
    await removeExtraProgressData();
    await closed;
    await expect.poll(() => localStorage.getItem("unsent_changes", NAMESPACE)).toEqual([]);
    await manager.setItem(extend(record("snow-day-forever")), "play");
    await expect.poll(() => eventCount("snow-day-forever")).toBe(1);
    expect(service.requests.at(-1)?.body).not.toHaveProperty("data.ticket");
  });

  test("what the service wants to get back for a film is in no late event of the one before, nor after a reload of the page", async () => {
    const manager = await startDevice("uwe");
    service.faults.push({ path: "/lists/events", set: { "continue-watching.ticket": 8 } });
    service.faults.push({ path: "/lists/events", answer: "busy", times: 2 });
    await manager.setItem(extend(record("the-lighthouse-shift")), "close");
    await removeExtraProgressData();
    await expect.poll(eventCount).toBe(1);
    // A page that is loaded again still has what the last viewer's film needed.
    await sessionStorage.setItem("progress-event-data", { ticket: 7 }, NAMESPACE);
    await manager.setItem(extend(record("snow-day-forever")), "play");
    await expect.poll(getExtraProgressData).toEqual({ ticket: 8 });
    await expect.poll(afterNetworkReturn(eventCount)).toBe(3);
    expect(JSON.stringify(service.requests)).not.toContain("ticket");
  });

  test("a film that is watched to its end while the service answers with its list stays away", async () => {
    const manager = await startDevice("pia");
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    await expect.poll(eventCount).toBe(1);
    service.faults.push({ path: "/lists/begun", delay: 300, times: 1 });
    const loading = manager.getInitialState();
    await expect.poll(() => service.requests.map(({ path }) => path)).toContain("/lists/begun");
    await manager.removeItem(record("the-lighthouse-shift"));
    await expect.poll(loadItemsFromStorage).toEqual([]);
    expect(ids(await loading)).toEqual([]);
  });

  test("a film that ends just before the service's list is requested does not come back", async () => {
    const manager = await startDevice("ruth");
    const begun = record("snow-day-forever");
    await manager.setItem(begun, "pause");
    await expect.poll(() => eventCount("snow-day-forever")).toBe(1);
    service.faults.push({ path: "/lists/events", answer: "refused" });
    service.faults.push({ path: "/lists/begun", delay: 300 });
    writeSlowly();
    void manager.removeItem(begun);
    expect(ids(await manager.getInitialState())).toEqual([]);
  });

  test("a film that is opened again after its end begins anew, though the service missed both", async () => {
    const manager = await startDevice("nora");
    const begun = record("the-lighthouse-shift");
    await manager.setItem(begun, "pause");
    await expect.poll(eventCount).toBe(1);
    service.faults.push({ path: "/lists/events", answer: "refused" });
    await manager.removeItem(begun);
    await expect.poll(eventCount).toBe(2);
    const opened = { resumeTime: 0, progress: 0, remoteEventType: "com.kestova.video.started.v1" };
    await manager.setItem(watched("the-lighthouse-shift", Date.now(), opened), "play");
    await expect.poll(eventCount).toBe(3);
    service.faults.length = 0;
    const [film] = await manager.getInitialState();
    expect(film?.extensions?.resumeTime).toBe(0);
  });

  test("a full device lists the service's films, and tells it of those that are watched there", async () => {
    await (await startDevice("olga")).setItem(record("snow-day-forever"), "pause");
    await expect.poll(() => eventCount("snow-day-forever")).toBe(1);
    const manager = await startDevice("olga");
    const write = vi.spyOn(getHost().localStorage, "setItem").mockRejectedValue(new Error("Full"));
    await manager.getInitialState();
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    const offered = async () => ids(await manager.getInitialState());
    await expect.poll(offered).toEqual(["the-lighthouse-shift", "snow-day-forever"]);
    expect(await manager.resolveContext("ids")).toBe("the-lighthouse-shift,snow-day-forever");
    write.mockRestore();
    await manager.removeItem(record("snow-day-forever"));
    await expect
      .poll(async () => ids(await loadItemsFromStorage()))
      .toEqual(["the-lighthouse-shift"]);
  });

  test("a film's end that the service hears of while it answers with its list stays", async () => {
    const manager = await startDevice("paul");
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    await expect.poll(eventCount).toBe(1);
    service.faults.push({ path: "/lists/events", answer: "busy", times: 1 });
    await manager.removeItem(record("the-lighthouse-shift"));
    await expect.poll(eventCount).toBe(2);
    service.faults.push({ path: "/lists/begun", delay: 300, times: 1 });
    const loading = manager.getInitialState();
    await expect.poll(() => service.requests.map(({ path }) => path)).toContain("/lists/begun");
    await expect.poll(afterNetworkReturn(eventCount)).toBe(3);
    expect(ids(await loading)).toEqual([]);
  });

  /** Stops the time that the app waits for the service, which a busy machine could exceed. */
  const holdPatience = () => vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  afterEach(() => vi.useRealTimers());

  /** Opens a film, and returns where it starts. */
  const openFilm = async (item: FeedEntry) => {
    const isCaughtUp = await Manager.getInstance().catchUp(item);
    const { payload } = await new Promise<HookResult>((resolve) =>
      playerHook(item, resolve, CONFIG, isCaughtUp),
    );
    const start = Number(valueAt(payload, "extensions.resumeTime") ?? 0);
    playerManager.invokeHandler("load", { currentTime: start, duration: 60 });
    return start;
  };
  const watchFilm = (item: FeedEntry, currentTime: number) => {
    const times = { currentTime, duration: 60, seekableDuration: 60, isLive: false };
    playerManager.invokeHandler("timeupdate", { ...times, item });
  };
  const closeFilm = (item: FeedEntry, currentTime: number) => {
    watchFilm(item, currentTime);
    playerManager.invokeHandler("player_did_close", { playerId: "a", item });
  };
  const lighthouse = film("the-lighthouse-shift");

  /** Waits until the device has stored the positions that follow from an action, and told them to the service. */
  const whenStored = async (act: () => unknown) => {
    const save = vi.spyOn(Manager.getInstance(), "setItem");
    await act();
    await Promise.all(save.mock.results.map(({ value }) => value));
    save.mockRestore();
    await whenIdle();
  };

  /** Starts a device whose stored position is 20, while the viewer has reached 40 on another one. */
  const startOldDevice = async (viewer: string) => {
    const manager = Manager.getInstance();
    await startDevice(viewer);
    manager.setConfiguration(initializeConfig(SYNC), "en");
    const begun = record("the-lighthouse-shift");
    await manager.setItem(begun, "pause");
    await expect.poll(eventCount).toBe(1);
    const host = getHost();
    const extensions = { ...begun.extensions, resumeTime: 40, resumeLastUpdate: Date.now() + 1 };
    await (await startDevice(viewer)).setItem({ ...begun, extensions }, "pause");
    await expect.poll(eventCount).toBe(2);
    installHost(host);
    return manager;
  };

  test("a film goes on where it was left on another device meanwhile, and the service hears of each start", async () => {
    await startOldDevice("quentin");
    holdPatience();
    for (const [item, position] of [
      [lighthouse, 40],
      [film("snow-day-forever"), 0],
    ] as const) {
      expect(await openFilm(item)).toBe(position);
      await expect
        .poll(() => service.requests.at(-1)?.body)
        .toMatchObject({
          data: { videoId: item.id, secondsFromStart: `${position}`, status: "VIDEO_STARTED" },
        });
      closeFilm(item, 0);
    }
  });

  test("a film that was only opened at an old position, since the service is silent, leaves the newer one", async () => {
    const manager = await startOldDevice("rike");
    service.faults.push({ path: "/lists/begun", answer: "silent" });
    holdPatience();
    const opening = openFilm(lighthouse);
    await vi.advanceTimersByTimeAsync(PATIENCE);
    expect(await opening).toBe(20);
    closeFilm(lighthouse, 20.5);
    service.faults.length = 0;
    for (const device of [manager, await startDevice("rike")]) {
      const [film] = await device.getInitialState();
      expect(film?.extensions?.resumeTime).toBe(40);
    }
    expect(eventCount()).toBe(2);
  });

  test.each([
    ["the device", {}],
    ["a service", SYNC],
  ])(
    "begun films leave the device together with their viewer's account, where %s keeps them",
    async (_, config) => {
      const manager = await startDevice("hilde", config);
      await manager.setItem(record("morning-shift"), "pause");
      const changed = vi.fn();
      manager.addDataSourceListener(changed);
      await forgetAccount();
      expect(manager.state).toEqual([]);
      expect(changed).toHaveBeenCalled();
      await sessionStorage.setItem("access_token", "", "kiteframe-login-flow");
      expect(await manager.getInitialState()).toEqual([]);
      const stored = await localStorage.getAllItems("continue-watching");
      expect(JSON.stringify(stored)).not.toContain("morning-shift");
    },
  );

  test.each(["loads", "plays"])(
    "a film that begins at an old position goes on at the newer one if the service tells it while it %s",
    async (stage) => {
      const manager = await startOldDevice(`tessa-${stage}`);
      service.faults.push({ path: "/lists/begun", answer: "silent" });
      holdPatience();
      const opening = openFilm(lighthouse);
      await vi.advanceTimersByTimeAsync(PATIENCE);
      expect(await opening).toBe(20);
      if (stage === "plays") watchFilm(lighthouse, 20.5);
      service.faults.length = 0;
      await manager.getInitialState();
      expect(await jumpOf()).toEqual([40]);
      closeFilm(lighthouse, 41);
    },
  );

  test("a film that was only opened near its end, since the service is silent, keeps its newer place when it ends", async () => {
    const manager = await startOldDevice("silke");
    service.faults.push({ path: "/lists/begun", answer: "silent" });
    holdPatience();
    await manager.removeAllItems();
    const opening = openFilm(film("the-lighthouse-shift", { resumeTime: 58 }));
    await vi.advanceTimersByTimeAsync(PATIENCE);
    expect(await opening).toBe(58);
    watchFilm(lighthouse, 59);
    playerManager.invokeHandler("ended");
    closeFilm(lighthouse, 60);
    service.faults.length = 0;
    for (const device of [manager, await startDevice("silke")]) {
      const [film] = await device.getInitialState();
      expect(film?.extensions?.resumeTime).toBe(40);
    }
  });

  /** Opens a film on a device, and leaves it paused at second 20. */
  const pauseFilm = async (config: object, viewer = "ulla", left?: ReturnType<typeof newHost>) => {
    await startDevice(viewer, SYNC, left);
    Manager.getInstance().setConfiguration(initializeConfig(config), "en");
    await Manager.getInstance().getInitialState();
    vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
    await whenStored(() => openFilm(lighthouse));
    for (let time = 1; time <= 20; time++) watchFilm(lighthouse, time);
    left?.moveTo("background");
    await whenStored(() => playerManager.invokeHandler("pause"));
  };

  /** The record of a film that the viewer leaves at second 40 on another device, a second later. */
  const leftElsewhere = () => {
    const begun = record("the-lighthouse-shift");
    const later = { resumeTime: 40, resumeLastUpdate: Date.now() + 1000 };
    return { ...begun, extensions: { ...begun.extensions, ...later } };
  };
  const watchElsewhere = async (viewer: string) => {
    const host = getHost();
    await (await startDevice(viewer)).setItem(leftElsewhere(), "close");
    await whenIdle();
    installHost(host);
  };

  /** Plays a film from this second until it has jumped, and returns where to. */
  const jumpOf = async (second = 20) => {
    const jump = vi.spyOn(playerManager, "seeking").mockImplementation(() => {});
    onTestFinished(() => jump.mockRestore());
    jump.mockClear();
    await expect
      .poll(() => {
        watchFilm(lighthouse, second + 0.5);
        return jump.mock.calls.length;
      })
      .toBeGreaterThan(0);
    watchFilm(lighthouse, second + 1);
    return jump.mock.calls.flat();
  };

  test.each(["left the app", "paused it for a minute"])(
    "a film goes on where it was left on another device since the viewer %s",
    async (how) => {
      const host = newHost();
      const isLeft = how === "left the app";
      await pauseFilm(SYNC, how, isLeft ? host : undefined);
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
      await watchElsewhere(how);
      if (isLeft) host.moveTo("active");
      playerManager.invokeHandler("play");
      expect(await jumpOf()).toEqual([40]);
      await whenStored(() => closeFilm(lighthouse, 52));
      const [left] = await (await startDevice(how)).getInitialState();
      expect(left?.extensions?.resumeTime).toBe(52);
    },
  );

  test("a film goes on where it was left on another device also if it has jumped to that place before", async () => {
    await pauseFilm(SYNC, "alma");
    for (const second of [20, 55]) {
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
      await watchElsewhere("alma");
      playerManager.invokeHandler("play");
      expect(await jumpOf(second)).toEqual([40]);
      for (let time = 40; time <= 55; time++) watchFilm(lighthouse, time);
      await whenStored(() => playerManager.invokeHandler("pause"));
    }
    closeFilm(lighthouse, 55);
  });

  test("a film that is closed just after a return to the app leaves the newer place of another device", async () => {
    const host = newHost();
    await pauseFilm(SYNC, "vera", host);
    await watchElsewhere("vera");
    host.moveTo("active");
    playerManager.invokeHandler("play");
    await whenStored(() => closeFilm(lighthouse, 25));
    const [left] = await (await startDevice("vera")).getInitialState();
    expect(left?.extensions?.resumeTime).toBe(40);
  });

  test("a film that was watched to its end elsewhere stays away if it is closed just after a return to the app", async () => {
    const host = newHost();
    await pauseFilm(SYNC, "yvonne", host);
    await (await startDevice("yvonne")).removeItem(leftElsewhere());
    await whenIdle();
    installHost(host);
    host.moveTo("active");
    playerManager.invokeHandler("play");
    await Manager.getInstance().catchUp(lighthouse);
    await whenStored(() => closeFilm(lighthouse, 25));
    expect(await (await startDevice("yvonne")).getInitialState()).toEqual([]);
  });

  test("a film that was watched to its end elsewhere stays away if it is closed from its pause", async () => {
    await pauseFilm(SYNC, "zita");
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
    const host = getHost();
    await (await startDevice("zita")).removeItem(leftElsewhere());
    await expect.poll(eventCount).toBe(3);
    installHost(host);
    await whenStored(() => closeFilm(lighthouse, 20));
    await expect.poll(() => Manager.getInstance().state).toEqual([]);
  });

  test.each(["before", "after"])(
    "a film in which the viewer jumped during a pause, %s they watched on elsewhere, leaves the newer place",
    async (when) => {
      await pauseFilm(SYNC, when);
      if (when === "before") watchFilm(lighthouse, 50);
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
      await watchElsewhere(when);
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
      if (when === "after") watchFilm(lighthouse, 50);
      playerManager.invokeHandler("play");
      await whenStored(() => closeFilm(lighthouse, 52));
      const [left] = await (await startDevice(when)).getInitialState();
      expect(left?.extensions?.resumeTime).toBe(40);
    },
  );

  const showAdvert = () => {
    const player = new Player({ listener: {} });
    player.isAd = () => true;
    const active = vi.spyOn(playerManager, "getInstanceController").mockReturnValue(player);
    watchFilm(lighthouse, 15);
    active.mockRestore();
  };

  test.each([
    ["a long advert, also if somebody else has watched it meanwhile", watchElsewhere, showAdvert],
    [
      "a wait for the network, also if that fails again",
      async () => {},
      () => void service.faults.push({ path: "/lists/begun", answer: "busy", times: 1 }),
    ],
  ])(
    "a film keeps its place if it is closed just after %s",
    async (viewer, elsewhere, interrupt) => {
      await startDevice(viewer);
      Manager.getInstance().setConfiguration(initializeConfig(SYNC), "en");
      await whenStored(() => openFilm(lighthouse));
      for (let time = 1; time <= 20; time++) watchFilm(lighthouse, time);
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
      await elsewhere(viewer);
      interrupt();
      playerManager.invokeHandler("play");
      await Manager.getInstance().catchUp(lighthouse);
      await whenStored(() => closeFilm(lighthouse, 22));
      const [left] = await (await startDevice(viewer)).getInitialState();
      expect([20, 22]).toContain(left?.extensions?.resumeTime);
    },
  );

  test("a film that is moved during a long pause keeps its new place also while the service's list cannot be had", async () => {
    await pauseFilm(SYNC, "carla");
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
    watchFilm(lighthouse, 50);
    service.faults.push({ path: "/lists/begun", answer: "busy", times: 1 });
    playerManager.invokeHandler("play");
    await Manager.getInstance().catchUp(lighthouse);
    await whenStored(() => closeFilm(lighthouse, 52));
    expect(Manager.getInstance().getItem(lighthouse)?.extensions?.resumeTime).toBe(50);
  });

  test("a film that is moved during a long pause and closed there is at its new place on all devices", async () => {
    await pauseFilm(SYNC, "bruno");
    const host = getHost();
    const other = await startDevice("bruno");
    await other.getInitialState();
    const otherHost = getHost();
    installHost(host);
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
    await whenStored(() => closeFilm(lighthouse, 50));
    installHost(otherHost);
    const [left] = await other.getInitialState();
    expect(left?.extensions?.resumeTime).toBe(50);
  });

  test("a film that ends just after a return to the app leaves the list", async () => {
    const host = newHost();
    await pauseFilm(SYNC, "wanda", host);
    playerManager.invokeHandler("play");
    for (let time = 21; time <= 55; time++) watchFilm(lighthouse, time);
    playerManager.invokeHandler("pause");
    const place = () => Manager.getInstance().getItem(lighthouse)?.extensions?.resumeTime;
    await expect.poll(place).toBe(55);
    host.moveTo("active");
    playerManager.invokeHandler("play");
    watchFilm(lighthouse, 56);
    playerManager.invokeHandler("ended");
    expect(Manager.getInstance().state).toEqual([]);
    closeFilm(lighthouse, 60);
  });

  test("a film that is watched to its end just after a pause leaves the list, though another device has opened it meanwhile", async () => {
    await pauseFilm(SYNC, "xenia");
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
    const host = getHost();
    await (await startDevice("xenia")).setItem(record("the-lighthouse-shift"), "play");
    await whenIdle();
    installHost(host);
    playerManager.invokeHandler("play");
    await whenStored(() => playerManager.invokeHandler("watched", { item: lighthouse }));
    closeFilm(lighthouse, 20);
    const offered = async () => ids(await (await startDevice("xenia")).getInitialState());
    await expect.poll(offered).toEqual([]);
  });

  test("a film that has just been paused goes on from there on another device", async () => {
    await pauseFilm(SYNC, "yara");
    const [left] = await (await startDevice("yara")).getInitialState();
    expect(left?.extensions?.resumeTime).toBe(20);
  });

  test("a film that stays paused does not replace the place that the viewer reaches on another device", async () => {
    await pauseFilm(SYNC);
    await watchElsewhere("ulla");
    await whenStored(() => vi.advanceTimersByTimeAsync(10_000));
    await whenStored(() => closeFilm(lighthouse, 20));
    const [left] = await (await startDevice("ulla")).getInitialState();
    expect(left?.extensions?.resumeTime).toBe(40);
  });

  test("a film that stays paused does not replace the place that the viewer reaches on another page", async () => {
    await pauseFilm(CONFIG);
    const page = new Manager();
    page.setConfiguration(initializeConfig(CONFIG), "en");
    const place = async () => (await loadItemsFromStorage())[0]?.extensions?.resumeTime;
    await expect.poll(place).toBe(20);
    await page.setItem(leftElsewhere(), "close");
    await whenStored(() => vi.advanceTimersByTimeAsync(10_000));
    expect(await place()).toBe(40);
    await whenStored(() => closeFilm(lighthouse, 20));
    expect(await place()).toBe(40);
  });

  test("a place that follows one from a clock that was a day ahead replaces it on all devices", async () => {
    const ahead = record("the-lighthouse-shift");
    const extensions = { ...ahead.extensions, resumeLastUpdate: Date.now() + 86_400_000 };
    const other = await startDevice("thea");
    const host = getHost();
    await other.setItem({ ...ahead, extensions }, "pause");
    await expect.poll(eventCount).toBe(1);

    const manager = Manager.getInstance();
    await startDevice("thea");
    manager.setConfiguration(initializeConfig(SYNC), "en");
    expect(await openFilm(lighthouse)).toBe(20);
    closeFilm(lighthouse, 40);
    const told = () => valueAt(service.requests.at(-1)?.body, "data.secondsFromStart");
    await expect.poll(told).toBe("40");
    const places = [];
    for (const device of [manager, other]) {
      places.push((await device.getInitialState())[0]?.extensions?.resumeTime);
      installHost(host);
    }
    expect(places).toEqual([40, 40]);
  });

  describe("on a device of several viewers", () => {
    const [anna, annaLater, berta] = ["anna", "anna", "berta"].map((sub, session) =>
      signedToken({ sub, session }),
    );
    const [zero, zeroLater] = [0, 0].map((sub, session) => signedToken({ sub, session }));
    const signIn = (token = "") =>
      sessionStorage.setItem("access_token", token, "kiteframe-login-flow");

    test.each([
      ["whose tokens name them", anna, berta, annaLater, ["the-lighthouse-shift"]],
      ["without names", "one", "two", "three", []],
      ["whose numbers name them", "4711", "4712", "4711", ["the-lighthouse-shift"]],
      ["the first of whom has the number 0", "0", "4712", "0", ["the-lighthouse-shift"]],
      ["whose tokens name the number 0", zero, berta, zeroLater, ["the-lighthouse-shift"]],
    ])(
      "nobody gets the last one's films, also while the service is silent: viewers %s",
      async (_, first, second, third, expected) => {
        const manager = await startDevice(first ?? "");
        service.faults.push({ path: "/lists/", answer: "cut" });
        await manager.setItem(record("the-lighthouse-shift"), "pause");
        const seen = async () => valueAt(await manager.getLocalDataSource(), "data.entry");
        // Whoever signs in before a film starts would start it at a position that its entry names.
        expect(await seen()).toEqual([lighthouse]);
        expect(manager.getDecoratedItem(lighthouse).extensions?.progress).toBe(0.5);
        await signIn();
        await expect.poll(seen).toEqual([lighthouse]);
        await signIn(second);
        expect(await manager.resolveContext("ids")).toBe("");
        expect(await seen()).toEqual([]);
        await signIn();
        await expect.poll(seen).toEqual([lighthouse]);
        await signIn(third);
        expect(ids(await manager.getInitialState())).toEqual(expected);

        service.faults.length = 0;
        await signIn(second);
        expect(await manager.getInitialState()).toEqual([]);
        expect(ids(await (await startDevice(second ?? "")).getInitialState())).toEqual([]);
      },
    );

    const guest = "";

    test.each([
      ["its viewer is back", anna, [guest, annaLater], 40],
      ["another viewer signs in", anna, [guest, berta], undefined],
      ["another nameless viewer signs in", "one", [guest, "two"], undefined],
      ["another number takes the place of the viewer's", "4711", ["4712"], undefined],
      ["its guest signs in", guest, [anna], 40],
      ["a second viewer signs in after its guest", guest, [anna, guest, berta], undefined],
      ["a guest goes on with their own film, and signs in", [anna, guest], [annaLater], 40],
      ["a guest goes on with another one's film, and signs in", [anna, guest], [berta], undefined],
    ])("a film that plays on while %s", async (_, before, during, expected) => {
      const manager = Manager.getInstance();
      await startDevice(guest);
      manager.setConfiguration(initializeConfig(SYNC), "en");
      // Viewers are told apart by the device alone.
      service.faults.push({ path: "/lists/", answer: "refused" });
      const [first, ...others] = [before].flat();
      const changeViewer = async (viewer: string | undefined) => {
        await signIn(viewer);
        await manager.getInitialState();
      };
      await changeViewer(first);
      if (others.length > 0) await manager.setItem(record("the-lighthouse-shift"), "pause");
      for (const viewer of others) await changeViewer(viewer);
      await openFilm(lighthouse);
      for (const viewer of during) await changeViewer(viewer);
      await whenStored(() => closeFilm(lighthouse, 40));
      expect(manager.getItem(lighthouse)?.extensions?.resumeTime).toBe(expected);
    });

    test.each([
      ["is behind it", 40, "at once", 16, 40],
      ["has passed it", 40, "at once", 50, 50],
      ["finds none", undefined, "at once", 16, 16],
      ["closes before it is known", 40, "late", 50, 40],
      ["closes before none is known", undefined, "late", 16, 16],
    ])(
      "a guest's film replaces the place of whoever signs in only once it has passed it: one that %s",
      async (name, known, answer, position, expected) => {
        const viewer = signedToken({ sub: name });
        const begun = record("the-lighthouse-shift");
        if (known) {
          const extensions = { ...begun.extensions, resumeTime: known };
          await (await startDevice(viewer)).setItem({ ...begun, extensions }, "pause");
          await expect.poll(eventCount).toBe(1);
        }
        const manager = Manager.getInstance();
        await startDevice(guest);
        manager.setConfiguration(initializeConfig(SYNC), "en");
        await openFilm(lighthouse);
        if (answer === "late") service.faults.push({ path: "/lists/begun", answer: "silent" });
        await signIn(viewer);
        if (answer === "late") await expect.poll(() => manager.viewer.name).toBe(name);
        else await manager.getInitialState();
        await whenStored(() => closeFilm(lighthouse, position));
        service.faults.length = 0;
        const places = async () =>
          (await manager.getInitialState()).map(({ extensions }) => extensions?.resumeTime);
        await expect.poll(places).toEqual([expected]);
      },
    );

    test("a guest's film is kept also if it closes just after a long pause in which they have signed in", async () => {
      const manager = Manager.getInstance();
      await startDevice(guest);
      manager.setConfiguration(initializeConfig(SYNC), "en");
      await openFilm(lighthouse);
      for (let time = 1; time <= 20; time++) watchFilm(lighthouse, time);
      playerManager.invokeHandler("pause");
      vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 });
      await signIn(signedToken({ sub: "dora" }));
      await manager.getInitialState();
      playerManager.invokeHandler("play");
      await manager.catchUp(lighthouse);
      await whenStored(() => closeFilm(lighthouse, 25));
      expect(manager.getItem(lighthouse)?.extensions?.resumeTime).toBe(25);
    });

    test.each([
      ["hears of it", undefined],
      ["does not answer", "cut"],
    ] as const)(
      "a film that still plays at a sign-out keeps its place for its viewer: the service %s",
      async (_, answer) => {
        const manager = Manager.getInstance();
        const viewer = signedToken({ sub: "clara", answer });
        await startDevice(viewer);
        manager.setConfiguration(initializeConfig(SYNC), "en");
        await openFilm(lighthouse);
        watchFilm(lighthouse, 40);
        if (answer) service.faults.push({ path: "/lists/events", answer });
        await finishWork();
        const told = service.requests.map(({ body }) => valueAt(body, "data.secondsFromStart"));
        expect(told).toContain("40");
        const offered = [];
        for (const next of [guest, berta, guest, viewer]) {
          await signIn(next);
          offered.push(await manager.getInitialState());
        }
        const places = offered.map(([film]) => film?.extensions?.resumeTime);
        expect(places).toEqual([40, undefined, undefined, 40]);
        closeFilm(lighthouse, 41);
      },
    );

    test("a film opened by a sign-in never starts at the last viewer's place, however slow the device", async () => {
      const manager = Manager.getInstance();
      await startDevice(anna ?? "");
      manager.setConfiguration(initializeConfig(SYNC), "en");
      await manager.setItem(record("the-lighthouse-shift"), "pause");
      await signIn(guest);
      await manager.getInitialState();
      holdPatience();
      const { sessionStorage: store } = getHost();
      const read = store.getItem.bind(store);
      vi.spyOn(store, "getItem").mockImplementation(async (...place) => {
        await new Promise((resolve) => setTimeout(resolve, 2 * PATIENCE));
        return read(...place);
      });
      await signIn(berta);
      const opening = openFilm(lighthouse);
      await vi.advanceTimersByTimeAsync(20 * PATIENCE);
      expect(await opening).toBe(0);
    });

    test("a place that is still being stored when another viewer signs in does not become theirs", async () => {
      const manager = await startDevice(anna ?? "");
      await manager.getInitialState();
      service.faults.push({ path: "/lists/", answer: "refused" });
      writeSlowly();
      const storing = manager.setItem(record("the-lighthouse-shift"), "pause");
      await signIn(berta);
      await storing;
      expect(await manager.getInitialState()).toEqual([]);
    });

    test("the list of an earlier version goes to the first one who signs in", async () => {
      const manager = await startDevice("", CONFIG);
      await manager.setItem(record("the-lighthouse-shift"), "pause");
      service.faults.push({ path: "/lists/", answer: "cut" });
      manager.setConfiguration(initializeConfig(SYNC), "en");
      const offered = [];
      for (const viewer of [anna, "", berta]) {
        await signIn(viewer);
        offered.push(ids(await manager.getInitialState()));
      }
      expect(offered).toEqual([["the-lighthouse-shift"], ["the-lighthouse-shift"], []]);
    });
  });

  test("a list that could not be read at first is not replaced", async () => {
    await (await startDevice("rosa", CONFIG)).setItem(record("the-lighthouse-shift"), "pause");
    const { localStorage: store } = getHost();
    installHost({ ...getHost(), localStorage: { ...store } });
    vi.spyOn(getHost().localStorage, "getItem").mockRejectedValueOnce(new Error("Locked"));
    const later = new Manager();
    later.setConfiguration(initializeConfig(CONFIG), "en");
    await later.setItem(record("snow-day-forever"), "pause");
    expect(ids(await loadItemsFromStorage())).toEqual(["snow-day-forever", "the-lighthouse-shift"]);
  });

  test("a place that the service can never accept is sent once, and kept on the device", async () => {
    const manager = await startDevice("otto");
    service.faults.push({ path: "/lists/events", answer: "invalid" });
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    await expect.poll(() => localStorage.getItem("unsent_changes", NAMESPACE)).toEqual([]);
    for (let start = 0; start < 2; start++) {
      const later = new Manager();
      later.setConfiguration(initializeConfig(SYNC), "en");
      expect(ids(await later.getInitialState())).toEqual(["the-lighthouse-shift"]);
    }
    expect(eventCount()).toBe(1);
  });

  test("a list that failed to load is loaded again by itself", async () => {
    await (await startDevice("mona")).setItem(record("the-lighthouse-shift"), "pause");
    await expect.poll(eventCount).toBe(1);
    const other = await startDevice("mona");
    service.faults.push({ path: "/lists/begun", answer: "busy", times: 1 });
    expect(await other.getInitialState()).toEqual([]);
    await expect.poll(afterNetworkReturn(() => ids(other.state))).toEqual(["the-lighthouse-shift"]);
  });

  test("nothing is stored while nobody is signed in", async () => {
    const manager = await startDevice("");
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    expect([manager.state, await loadItemsFromStorage()]).toEqual([[], []]);
  });

  test("while the service fails, or has not answered yet, the stored list is used", async () => {
    const manager = await startDevice("ida", CONFIG);
    await manager.setItem(record("the-lighthouse-shift"), "pause");
    manager.setConfiguration(initializeConfig(SYNC), "en");
    service.faults.push({ path: "/lists/begun", answer: "error", delay: 100 });
    const loading = manager.getInitialState();
    expect(await manager.resolveContext("ids")).toBe("the-lighthouse-shift");
    expect(ids(await loading)).toEqual(["the-lighthouse-shift"]);
    service.faults.push({ path: "/lists/begun", answer: "silent" });
    expect(ids(await manager.start())).toEqual(["the-lighthouse-shift"]);
  });
});

describe("a film that plays", () => {
  const manager = Manager.getInstance();
  beforeEach(async () => {
    vi.useFakeTimers();
    manager.setConfiguration(initializeConfig(CONFIG), "en");
    await manager.removeAllItems();
  });
  afterEach(() => vi.useRealTimers());

  const begin = (entry: FeedEntry) => {
    const proceed = vi.fn<(result: HookResult) => void>();
    playerHook(entry, proceed, CONFIG);
    playerManager.invokeHandler("load", { currentTime: 0, duration: 60 });
    return proceed.mock.lastCall?.[0].payload as FeedEntry;
  };
  const playFrom = async (start: number, end: number, item = film("a")) => {
    for (let currentTime = start; currentTime <= end; currentTime++) {
      playerManager.invokeHandler("timeupdate", {
        currentTime,
        duration: 60,
        seekableDuration: 60,
        isLive: false,
        item,
      });
    }
    await vi.advanceTimersByTimeAsync(0);
  };
  const close = (item = film("a")) =>
    playerManager.invokeHandler("player_did_close", { playerId: "a", item });
  const goOn = () => playerManager.invokeHandler("watched", { item: film("a") });
  const kept = () =>
    manager.state.map(({ id, extensions }) => [id, Math.round(Number(extensions?.resumeTime))]);

  test("goes on where it was left", async () => {
    begin(film("a"));
    await playFrom(1, 25);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()).toEqual([["a", 25]]);
    expect(begin(film("a")).extensions?.resumeTime).toBeCloseTo(25);
    close();
  });

  test("keeps its place also if it closes a few seconds after a long pause", async () => {
    begin(film("a"));
    await playFrom(1, 25);
    playerManager.invokeHandler("pause");
    await vi.advanceTimersByTimeAsync(60_000);
    playerManager.invokeHandler("play");
    // The list is read again meanwhile.
    await playFrom(26, 26);
    await playFrom(27, 33);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()).toEqual([["a", 33]]);
  });

  test("goes on where it was left also on a device without room for its place", async () => {
    vi.spyOn(getHost().localStorage, "setItem").mockResolvedValue(false);
    begin(film("a"));
    await playFrom(1, 25);
    close();
    await vi.advanceTimersByTimeAsync(0);
    await manager.getInitialState();
    expect(begin(film("a")).extensions?.resumeTime).toBeCloseTo(25);
    close();
  });

  test.each([
    ["inline", "//ads/own"],
    [undefined, undefined],
  ])("is kept on a phone with its own values only", async (initial_player_state, video_ads) => {
    installHost(createMemoryHost({ os: "android", isTV: false }));
    const own = { genre: "crime", initial_player_state, video_ads };
    const linked = withInitialPlayerState(film("a", own), {});
    advertising.run(linked, () => {}, { tag_preroll_url: "//ads/before" });
    expect(begin(linked).extensions).toMatchObject({
      initial_player_state: "fullscreen",
      video_ads: video_ads ?? [{ ad_url: "//ads/before" }],
    });
    await playFrom(1, 25);
    close();
    await vi.advanceTimersByTimeAsync(0);
    const [stored = {}] = await loadItemsFromStorage();
    expect(withoutResume(stored)).toEqual(film("a", own));
  });

  test("does not come back once it has ended, also not from a pause", async () => {
    begin(film("a"));
    await playFrom(1, 25);
    playerManager.invokeHandler("pause");
    await playFrom(58, 58);
    playerManager.invokeHandler("ended");
    await vi.advanceTimersByTimeAsync(60_000);
    expect(kept()).toEqual([]);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()).toEqual([]);
  });

  test("leaves the list at once if it is opened in its last seconds", async () => {
    await manager.setItem(watched("a", 5, { resumeTime: 58 }));
    begin(film("a"));
    await playFrom(58, 58);
    expect(kept()).toEqual([]);
    close();
  });

  test.each([
    ["closed before", [() => close(), goOn]],
    ["closed afterwards", [goOn, () => close()]],
  ])("leaves the list once its viewer has gone on to the next one: %s", async (_, steps) => {
    begin(film("a"));
    await playFrom(1, 40);
    begin(film("b"));
    for (const step of steps) {
      step();
      await vi.advanceTimersByTimeAsync(0);
    }
    close(film("b"));
    expect(kept()).toEqual([["b", 0]]);
  });

  const playIn = (player: Player) => {
    playerManager.registerPlayer({ id: "a", playerController: player });
    onTestFinished(() => void playerManager.unregisterPlayer("a"));
  };

  test("keeps its place if it closes before it has jumped there", async () => {
    await manager.setItem(watched("a", 5, { resumeTime: 40 }));
    const entry = film("a", { resumeTime: 40 });
    const player = new PlayerNative({ player: { current: null }, listener: { entry } });
    playIn(player);
    player.onVideoLoad({ currentTime: 0, duration: 60 });
    begin(film("a"));
    await playFrom(1, 20);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()).toEqual([["a", 40]]);
  });

  test.each([
    ["is not kept if only its stream says that it is live", { duration: 0, isLive: true }, []],
    ["is kept if it was opened during a live stream", { duration: 60, isLive: false }, [["a", 0]]],
  ])("%s", async (_, times, expected) => {
    const player = new Player({ listener: {} });
    playIn(player);
    player.setPlaybackState({ currentTime: 0, duration: 0, isLive: true });
    playerHook(film("a"), () => {}, CONFIG);
    player.setPlaybackState({ currentTime: 0, ...times });
    playerManager.invokeHandler("load", { currentTime: 0, duration: times.duration });
    await vi.advanceTimersByTimeAsync(0);
    await manager.getInitialState();
    close();
    expect(kept()).toEqual(expected);
  });

  test("keeps its place if the service gives its length as a clock text", async () => {
    begin(film("a", { duration: "00:45:30" }));
    await playFrom(1, 25);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()).toEqual([["a", 25]]);
  });

  test("stays in a full list after the clock was set back", async () => {
    const ahead = Date.now() + 86_400_000;
    for (const id of "bcdef") await manager.setItem(watched(id, ahead));
    begin(film("a"));
    await playFrom(1, 25);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()[0]).toEqual(["a", 25]);
  });

  test("is followed once, however often it was tried, and by its own events", async () => {
    begin(film("a"));
    begin(film("a"));
    const save = vi.spyOn(manager, "setItem");
    await playFrom(1, 40, film("b"));
    expect(save).not.toHaveBeenCalled();
    await playFrom(1, 12);
    expect(save).toHaveBeenCalledTimes(1);
    close();
    save.mockRestore();
  });

  test.each([
    ["playing", ["pause"]],
    ["paused", ["pause", "pause"]],
  ])("is told to the service once when the viewer leaves the app: %s", async (state, labels) => {
    const host = createMemoryHost({ os: "android", isTV: true });
    installHost(host);
    begin(film("a"));
    await playFrom(1, 25);
    const save = vi.spyOn(manager, "setItem");
    if (state === "paused") playerManager.invokeHandler("pause");
    host.moveTo("background");
    playerManager.invokeHandler("pause");
    await vi.advanceTimersByTimeAsync(60_000);
    // Meanwhile they may have watched on elsewhere, so neither a sign-out nor the film's end may repeat the position.
    host.moveTo("active");
    await finishWork();
    close();
    expect(save.mock.calls.map(([, label]) => label)).toEqual(labels);
    save.mockRestore();
  });

  test("keeps its new place also where that is the one at which the viewer once left the app", async () => {
    const host = createMemoryHost({ os: "android", isTV: true });
    installHost(host);
    begin(film("a"));
    await playFrom(1, 25);
    host.moveTo("background");
    playerManager.invokeHandler("pause");
    host.moveTo("active");
    playerManager.invokeHandler("play");
    await playFrom(26, 45);
    await playFrom(25, 26);
    close();
    await vi.advanceTimersByTimeAsync(0);
    expect(kept()).toEqual([["a", 26]]);
  });
});
