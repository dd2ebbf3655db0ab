import { pipesEndpoints } from "@sunvale/config/service/endpoints";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { entryFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumber } from "@sunvale/foundation/values/numbers";
import type { AppStateName } from "@sunvale/host/contract";
import { afterAll, vi } from "vitest";
import { signedToken } from "../../login/testing/signIn";
import type { DrivenPlayer } from "../../player/core/instance/PlayerNative";

/** The length of a film, in seconds. */
export const LENGTH = 1000;
/** The last seconds of a film: who has reached them has watched it. */
export const CREDITS = 3;

export const SERVICE = "http://service.example";
const CONFIG = {
  minimum_auto_resume_content_duration: 3,
  auto_resume_completion_threshold: CREDITS,
  enable_server_sync: true,
  user_identifier_storage_key: "kiteframe-login-flow.access_token",
  synced_feed: { source: `${SERVICE}/lists/begun` },
  server_sync_feed: { source: `${SERVICE}/lists/events` },
};

/** Episodes of one series: each is followed by the next one. */
export const FILMS: FeedEntry[] = [1, 2, 3].map((number) => {
  const id = `neighbours-from-elsewhere-1-${number}`;
  return { id, title: id };
});
export const after = ({ id }: FeedEntry) => FILMS[FILMS.findIndex((film) => film.id === id) + 1];

// Time: whatever a timer starts is done before the next one.

vi.useFakeTimers({
  toFake: ["Date", "performance", "setTimeout", "clearTimeout", "setInterval", "clearInterval"],
  now: Date.UTC(2027, 0, 1),
});
afterAll(() => {
  vi.useRealTimers();
});

const settle = () => new Promise((resolve) => setImmediate(resolve));
export const wait = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

export async function pass(seconds: number): Promise<void> {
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

/** Who has signed in with a token, and whether their device has a network. */
export const signedIn = new Map<unknown, { viewer: string; isOnline: () => boolean }>();

// Devices

export interface Viewer {
  /** Called when a film starts. */
  begins(film: FeedEntry, place: number): void;
  /** Called after each second of a film, with its new place. */
  sees(film: FeedEntry, place: number): void;
}
export type Device = Awaited<ReturnType<typeof createDevice>>;

/** Makes a device with modules of its own. */
export async function createDevice(isTV: boolean) {
  vi.resetModules();
  let viewer = "";
  /** The date on which the token ends, and the seconds for which a new one is valid. */
  let end = 0;
  let life = 0;
  let movedAt = 0;

  async function renew() {
    end = Date.now() + life * 1000;
    const token = signedToken({ sub: viewer, exp: Math.floor(end / 1000) + 5 });
    const { appState } = getHost();
    // Televisions lose their network soon after their picture, and get it back late.
    const isOnline = () => {
      const moved = Date.now() - movedAt;
      return appState.current === "active" ? moved >= 2000 : moved < 1000;
    };
    signedIn.set(token, { viewer, isOnline });
    await sessionStorage.setItem("access_token", token, "kiteframe-login-flow");
  }
  vi.doMock("../../login/plugin", () => ({
    endOfToken: async () => end,
    async renewTokens() {
      if (Date.now() < end) return true;
      if (getHost().appState.current !== "active") return false;
      await wait(200);
      await renew();
      return true;
    },
  }));
  vi.doMock("../../player/loadFilm", async () => {
    const code = await import("../playerHook");
    return { loadFilm: async () => code };
  });
  const { getHost, installHost } = await import("@sunvale/host/current");
  const { createMemoryHost } = await import("@sunvale/host/memory");
  const { createOrvoStore } = await import("@sunvale/foundation/createStore");
  const { loadAppContextData } = await import("@sunvale/foundation/store/configuration");
  const { sessionStorage } = await import("@sunvale/foundation/storage/storage");
  const { networkReturn } = await import("@sunvale/foundation/network/connection");
  const { PlayerNative } = await import("../../player/core/instance/PlayerNative");
  const { playerManager } = await import("../../player/core/playerManager");
  const { Manager } = await import("../Manager");
  const { initializeConfig } = await import("../manifest");
  const { continueWatching } = await import("../plugin");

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
