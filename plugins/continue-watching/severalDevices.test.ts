import { pipesEndpoints } from "@sunvale/config/service/endpoints";
import { type Viewers, viewerLists } from "@sunvale/demo/lists";
import { createSignIns } from "@sunvale/demo/signIn/server";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { entryFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { valueAt } from "@sunvale/foundation/values/path";
import type { AppStateName } from "@sunvale/host/contract";
import { afterAll, expect, test, vi } from "vitest";
import { signedToken } from "../login/testing/signIn";
import type { DrivenPlayer } from "../player/core/instance/PlayerNative";

/** The stories that are lived, each invented from its number. After larger changes, try some thousand others. */
const FIRST = 240;
const COUNT = 200;

/** Seconds, also in all steps. */
const LENGTH = 1000;
const TOLERANCE = 11;

const SERVICE = "http://service.example";
const CONFIG = {
  minimum_auto_resume_content_duration: 3,
  auto_resume_completion_threshold: 3,
  enable_server_sync: true,
  user_identifier_storage_key: "kiteframe-login-flow.access_token",
  synced_feed: { source: `${SERVICE}/lists/begun` },
  server_sync_feed: { source: `${SERVICE}/lists/events` },
};
/** Episodes of one series: each is followed by the next one. */
const FILMS: FeedEntry[] = [1, 2, 3].map((number) => {
  const id = `neighbours-from-elsewhere-1-${number}`;
  return { id, title: id };
});
const after = ({ id }: FeedEntry) => FILMS[FILMS.findIndex((film) => film.id === id) + 1];

/** Chooses the same values for the same seed. */
function createChance(seed: number) {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const of = <Value>(...values: [Value, ...Value[]]): Value =>
    values[Math.floor(next() * values.length)] ?? values[0];
  return { next, of };
}

// Time: whatever a timer starts is done before the next one.

vi.useFakeTimers({
  toFake: ["Date", "performance", "setTimeout", "clearTimeout", "setInterval", "clearInterval"],
  now: Date.UTC(2027, 0, 1),
});
let random = createChance(0);
vi.spyOn(Math, "random").mockImplementation(() => random.next());
afterAll(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const settle = () => new Promise((resolve) => setImmediate(resolve));
const wait = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

async function pass(seconds: number): Promise<void> {
  let isOver = false;
  setTimeout(() => {
    isOver = true;
  }, seconds * 1000);
  await settle();
  while (!isOver) {
    vi.advanceTimersToNextTimer();
    await settle();
  }
}

// The service

const signIns = createSignIns();
const viewers: Viewers = new Map();
/** Milliseconds after which the service answers with its list. */
let listDelay = 0;
let requests = 0;
/** Whether the device with a token has a network. */
const networks = new Map<unknown, () => boolean>();

vi.stubGlobal("fetch", async (url: string, { method = "", headers, body, signal }: RequestInit) => {
  requests++;
  const event: unknown = body && JSON.parse(String(body));
  const { authorization = "" } = Object(headers);
  const token = event ? valueAt(event, "data.userIdentifier") : authorization.slice(7);
  const givenUp = new Promise<never>((_, reject) => {
    signal?.addEventListener("abort", () => reject(new Error("Given up")));
  });
  await Promise.race([wait(event ? 50 : listDelay + 50), givenUp]);
  if (!networks.get(token)?.()) throw new Error("Offline");
  const path = new URL(url).pathname;
  const request = { method, origin: SERVICE, path, query: {}, headers: Object(headers) };
  const answer = viewerLists({ ...request, context: {}, body: event }, viewers, signIns);
  return {
    status: answer?.status,
    headers: new Headers(),
    text: async () => String(answer?.body),
  };
});

// Devices

interface Viewer {
  /** Called when a film starts. */
  begins(film: FeedEntry, place: number): void;
  /** Called after each second of a film, with its new place. */
  sees(film: FeedEntry, place: number): void;
}
type Device = Awaited<ReturnType<typeof createDevice>>;

/** Makes a device with modules of its own. */
async function createDevice(isTV: boolean) {
  vi.resetModules();
  let viewer = "";
  /** The date on which the token ends, and the seconds for which a new one is valid. */
  let end = 0;
  let life = 0;
  let movedAt = 0;

  async function renew() {
    end = Date.now() + life * 1000;
    const token = signedToken({ sub: viewer, exp: Math.floor(end / 1000) + 5 });
    signIns.accessTokens.set(token, viewer);
    const { appState } = getHost();
    // Televisions lose their network soon after their picture, and get it back late.
    networks.set(token, () => {
      const moved = Date.now() - movedAt;
      return appState.current === "active" ? moved >= 2000 : moved < 1000;
    });
    await sessionStorage.setItem("access_token", token, "kiteframe-login-flow");
  }
  vi.doMock("../login/plugin", () => ({
    endOfToken: async () => end,
    async renewTokens() {
      if (Date.now() < end) return true;
      if (getHost().appState.current !== "active") return false;
      await wait(200);
      await renew();
      return true;
    },
  }));
  vi.doMock("../player/loadFilm", async () => {
    const code = await import("./playerHook");
    return { loadFilm: async () => code };
  });
  const { getHost, installHost } = await import("@sunvale/host/current");
  const { createMemoryHost } = await import("@sunvale/host/memory");
  const { createOrvoStore } = await import("@sunvale/foundation/createStore");
  const { loadAppContextData } = await import("@sunvale/foundation/store/configuration");
  const { sessionStorage } = await import("@sunvale/foundation/storage/storage");
  const { networkReturn } = await import("@sunvale/foundation/network/connection");
  const { PlayerNative } = await import("../player/core/instance/PlayerNative");
  const { playerManager } = await import("../player/core/playerManager");
  const { Manager } = await import("./Manager");
  const { initializeConfig } = await import("./manifest");
  const { continueWatching } = await import("./plugin");

  const manager = Manager.getInstance();
  let host = createMemoryHost({ os: "android", isTV });
  installHost(host);
  loadAppContextData(createOrvoStore().dispatch, { pipesEndpoints: pipesEndpoints(SERVICE) });
  let person: Viewer | undefined;
  let film: ReturnType<typeof play> | undefined;

  /** The film that is about to open. */
  let next: FeedEntry | undefined;

  /** Opens a film, in place of the one that plays. The viewer has watched that one if they have gone on to this one. */
  async function open(item: FeedEntry, watched?: FeedEntry) {
    close();
    next = item;
    const { payload } = await new Promise<HookResult>((answer) => {
      void continueWatching.run(item, answer, CONFIG);
    });
    if (next === item) film = play(entryFrom(payload) ?? item, watched);
  }

  function close() {
    next = undefined;
    film?.close();
  }

  /** Plays a film, and reports that in the order of the app's own player. */
  function play(entry: FeedEntry, watched?: FeedEntry) {
    const id = "film";
    let position = 0;
    let [isPaused, isLoaded, isClosed] = [false, false, false];
    let ticker: ReturnType<typeof setInterval> | undefined;
    const times = () => ({
      currentTime: position,
      duration: LENGTH,
      seekableDuration: LENGTH,
      isLive: false,
    });
    const later = (milliseconds: number, run: () => void) =>
      setTimeout(() => {
        if (!isClosed) run();
      }, milliseconds);
    const start = () => {
      if (isPaused || !isLoaded) return;
      clearInterval(ticker);
      ticker = setInterval(goOn, 1000);
      player.onPlay({ nativeEvent: null });
    };
    const goOn = () => {
      position = Math.min(position + 1, LENGTH);
      player.onTimeUpdate(times());
      person?.sees(entry, position);
      if (position < LENGTH) return;
      player.onEnded({});
      const following = after(entry);
      if (following) void open(following, entry);
      else end();
    };
    const end = () => {
      playerManager.invokeHandler("player_did_close", { playerId: id, item: entry });
      isClosed = true;
      clearInterval(ticker);
      playerManager.unregisterPlayer(id);
      film = undefined;
    };
    const component: DrivenPlayer = {
      props: { entry },
      _root: {},
      getState: () => ({ paused: isPaused }),
      seeking(seekTime) {
        const before = times();
        position = seekTime;
        clearInterval(ticker);
        void Promise.resolve().then(() => {
          // Native players still report where they were.
          player.onTimeUpdate(before);
          player.onSeekStart({ ...times(), seekTime });
        });
        later(1500, () => {
          player.onTimeUpdate(times());
          player.onSeekComplete({ ...times(), seekTime });
          clearInterval(ticker);
          if (!isPaused) ticker = setInterval(goOn, 1000);
        });
      },
      play() {
        isPaused = false;
        later(100, start);
      },
      pause() {
        if (isPaused) return;
        isPaused = true;
        clearInterval(ticker);
        later(0, () => player.onPause(null));
      },
      appStateChange(next, previous) {
        if (next !== previous) (next === "active" ? component.play : component.pause)?.();
      },
    };
    const tell = (name: string) => (event: unknown) => playerManager.invokeHandler(name, event);
    const listener = {
      entry,
      onLoad: tell("load"),
      onPlay: tell("play"),
      onPause: tell("pause"),
      onTimeUpdate: tell("timeupdate"),
      onEnded: tell("ended"),
    };
    const player = new PlayerNative({ player: { current: component }, listener });
    playerManager.registerPlayer({ id, playerController: player });
    if (watched) playerManager.invokeHandler("watched", { item: watched });
    playerManager.invokeHandler("source_changed", { item: entry });
    person?.begins(entry, toNumber(entry.extensions?.resumeTime) ?? 0);
    later(500, () => {
      player.onVideoLoad(times());
      player.onLoad(times());
      isLoaded = true;
      later(100, start);
    });
    return { entry, close: end, getPosition: () => position, isPaused: () => isPaused };
  }

  return {
    getFilm: () => film,
    /** Starts the app on a device that knows nothing of the viewer yet. */
    async start(name: string, who?: Viewer) {
      close();
      [viewer, person, life, movedAt] = [name, who, 20_000, 0];
      host = createMemoryHost({ os: "android", isTV });
      let previous: AppStateName = "active";
      host.appState.subscribe((state) => {
        if (state !== previous) movedAt = Date.now();
        playerManager.appStateChange(state, previous);
        previous = state;
        if (state !== "active") return;
        manager.renew();
        setTimeout(networkReturn.send, 2000);
      });
      installHost(host);
      await renew();
      manager.setConfiguration(initializeConfig(CONFIG), "en");
      await manager.getInitialState();
    },
    /** Lets this device's tokens end after so many seconds. */
    async shortenTokens(seconds: number) {
      life = seconds;
      await renew();
    },
    open,
    close,
    jump: playerManager.seeking,
    pause: () => playerManager.pause(),
    sleep: () => host.moveTo("background"),
    wake() {
      if (host.appState.current !== "active") host.moveTo("active");
    },
    play() {
      if (film?.isPaused()) playerManager.play();
    },
    placeOf: (item: FeedEntry) => toNumber(manager.getItem(item)?.extensions?.resumeTime),
  };
}

// The viewer

type Name =
  "open" | "watch" | "jump" | "pause" | "sleep" | "back" | "end" | "up" | "next" | "list" | "token";
/** With a film's number, a place, or seconds. "next" names the next device, and how the viewer leaves this one. */
type Step = readonly [Name, number];

function invent(seed: number): Step[] {
  const { next, of } = createChance(seed);
  const steps: Step[] = [];
  const isOpen = [false, false, false];
  let device = 0;
  /** The episode that the viewer watched last. */
  let latest = 0;
  const goOn = () => {
    latest++;
    if (latest < FILMS.length) return true;
    latest = 0;
    return false;
  };
  const length = of(4, 5, 6, 7, 8, 9, 10, 11, 12);
  while (steps.length < length) {
    if (next() < 0.15) steps.push(["list", of(0, 3, 86_400)]);
    if (next() < 0.05) steps.push(["token", of(60, 600)]);
    if (!isOpen[device] || next() < 0.05) {
      if (next() < 0.1) latest = of(0, 1, 2);
      steps.push(["open", latest]);
    }
    isOpen[device] = true;
    for (let act = of(0, 1, 2); act > 0; act--) {
      const watch = ["watch", of(1, 3, 5, 8, 12, 20, 40, 70, 150, 600)] as const;
      const jump = ["jump", of(30, 50, 300, 600, 900)] as const;
      const sleep = ["sleep", of(5, 60, 3600)] as const;
      steps.push(of<Step>(watch, watch, watch, jump, sleep, ["pause", of(2, 8, 15, 60, 3600)]));
    }
    if (next() < 0.2 && latest + 1 < FILMS.length) {
      steps.push(["up", of(1, 5, 12)]);
      latest++;
    }
    const isEnd = next() < 0.15;
    if (isEnd) steps.push(["end", of(5, 20)]);
    const isOver = isEnd && !goOn();
    if (next() < 0.7) {
      const how = of(0, 1, 1, 2);
      const to = next() < 0.1 ? 2 : device === 0 ? 1 : 0;
      isOpen[device] = !isOver && how > 0;
      steps.push(["next", 10 * to + how]);
      device = to;
    } else if (isOver || next() < 0.4) {
      steps.push(["back", 0]);
      isOpen[device] = false;
    }
  }
  return steps;
}

/** A place in a film: undefined once it was watched to its end. */
type Place = number | undefined;

/** Where a viewer expects a film: where they last watched it, or have looked into it for a moment since. */
interface Expected {
  watched: Place;
  seen: Place[];
}

const fits = ({ watched, seen }: Expected, place: Place) =>
  [watched, ...seen].some((each = 0) => !(Math.abs((place ?? 0) - each) > TOLERANCE));

let count = 0;

/** Lives these steps as a new viewer. Returns what is wrong afterwards. */
async function live(steps: readonly Step[], [witness, ...devices]: Device[]): Promise<string[]> {
  const name = `viewer-${count++}`;
  const faults: string[] = [];
  const expected = new Map(
    FILMS.map(({ id }): [unknown, Expected] => [id, { watched: 0, seen: [] }]),
  );
  const of = ({ id }: FeedEntry) => expected.get(id) ?? { watched: 0, seen: [] };
  random = createChance(0);
  listDelay = 0;
  let device = devices[0];
  /** The seconds for which the viewer has watched since they came to the film, or jumped. */
  let seconds = 0;
  /** False while a film plays elsewhere than its viewer expects. */
  let isExpected = true;

  const come = () => {
    const film = device?.getFilm();
    seconds = 0;
    isExpected = !film || fits(of(film.entry), film.getPosition());
    device?.wake();
  };
  const viewer: Viewer = {
    begins(film, place) {
      const known = of(film);
      seconds = 0;
      isExpected = fits(known, place);
      // The service cannot tell a film that begins anew from one that was opened where its place is unknown.
      const isAnew = known.watched === undefined || known.seen.includes(undefined);
      if (place === 0) known.seen.push(isAnew ? Number.NaN : 0);
    },
    sees(film, second) {
      const known = of(film);
      seconds++;
      const isOver = second >= LENGTH - CONFIG.auto_resume_completion_threshold;
      const place = isOver ? undefined : second;
      if (seconds >= 12 || (isExpected && isOver)) {
        known.watched = place;
        known.seen = [];
      } else if (isExpected || isOver || seconds >= 8) known.seen.push(place);
    },
  };
  const check = (each: Device | undefined, when: string) => {
    for (const film of FILMS) {
      const place = each?.placeOf(film);
      if (!fits(of(film), place)) faults.push(`${film.id} is at ${place} ${when}`);
    }
  };
  const askWitness = async (when: string) => {
    await Promise.all([witness?.start(name), pass(2)]);
    check(witness, when);
  };

  const acts: Record<Name, (value: number) => unknown> = {
    async open(index) {
      const film = FILMS[index];
      if (film) await Promise.all([device?.open(film), pass(4.2)]);
    },
    async watch(time) {
      device?.play();
      await pass(time);
    },
    async jump(place) {
      const film = device?.getFilm();
      if (!film) return;
      device?.jump(place);
      const known = of(film.entry);
      known.seen.push(known.watched, place);
      seconds = 0;
      isExpected = true;
      await pass(1);
    },
    async pause(time) {
      device?.pause();
      await pass(time);
    },
    async sleep(time) {
      device?.sleep();
      await pass(time);
      come();
      device?.play();
    },
    back: () => device?.close(),
    async end(time) {
      await acts.jump(LENGTH - time);
      await acts.watch(time + 2);
    },
    /** Chooses the next episode so many seconds after it is offered. */
    async up(time) {
      await acts.jump(LENGTH - 16);
      await acts.watch(time);
      const film = device?.getFilm()?.entry;
      const next = film && after(film);
      if (!next) return;
      expected.set(film.id, { watched: undefined, seen: [] });
      await Promise.all([device?.open(next, film), pass(4.2)]);
    },
    async next(value) {
      const leave = [() => acts.back(0), device?.sleep, device?.pause][value % 10];
      leave?.();
      await pass(20);
      device = devices[Math.floor(value / 10)];
      come();
    },
    list(time) {
      listDelay = time * 1000;
    },
    token: (time) => device?.shortenTokens(time),
  };
  for (const each of devices) await Promise.all([each.start(name, viewer), pass(1)]);
  for (const [act, value] of steps) await acts[act](value);

  device?.sleep();
  listDelay = 0;
  await pass(60);
  requests = 0;
  await pass(120);
  // A paused film tells its place every ten seconds.
  if (requests > 20 * devices.length) faults.push(`${requests} requests in two minutes`);
  await askWitness("on another device");
  // The next day, the viewer looks at each device, and closes what is still open.
  for (device of devices) {
    // A television with a paused film may have stayed on.
    if (!device.getFilm()) device.sleep();
    come();
    await pass(1 + 4 * random.next());
    device.close();
    await pass(4);
    check(device, "once it is closed");
  }
  await askWitness("once all are closed");
  return faults;
}

/** Leaves out each step without which something is still wrong. */
async function shorten(steps: Step[], devices: Device[]): Promise<Step[]> {
  for (const step of steps) {
    const others = steps.filter((each) => each !== step);
    if ((await live(others, devices)).length > 0) return shorten(others, devices);
  }
  return steps;
}

test("a viewer of several devices finds each film where they last watched it, whatever they do", async () => {
  const devices: Device[] = [];
  for (const isTV of [true, true, false, true]) devices.push(await createDevice(isTV));
  for (let seed = FIRST; seed < FIRST + COUNT; seed++) {
    const steps = invent(seed);
    if ((await live(steps, devices)).length === 0) continue;
    const shortest = await shorten(steps, devices);
    expect.soft(await live(shortest, devices), JSON.stringify(shortest)).toEqual([]);
  }
}, 120_000);
