import { addSink, removeSink } from "@sunvale/foundation/logging/glintCore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Player } from "./instance/Player";
import { PlayerManager } from "./playerManager";

let manager: PlayerManager;
let told: string[];

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  manager = new PlayerManager();
  told = [];
});
afterEach(() => removeSink("test"));

/** Records its commands, as in "a plays". */
class Film extends Player {
  constructor(
    readonly id: string,
    readonly isInCell = false,
  ) {
    super({ listener: {} });
  }
  override isCellPlayer = () => this.isInCell;
  private paused = true;
  override getState = () => ({ paused: this.paused });
  override play = () => {
    this.paused = false;
    told.push(`${this.id} plays`);
  };
  override pause = () => {
    this.paused = true;
    told.push(`${this.id} pauses`);
  };
  override closeNativePlayer = () => void told.push(`${this.id} closes`);
  override seekTo = (position: number) => void told.push(`${this.id} at ${position}`);
  override forward = (seconds: number) => void told.push(`${this.id} +${seconds}`);
}

const open = (id: string, isInCell = false) => {
  const film = new Film(id, isInCell);
  manager.registerPlayer({ id, playerController: film });
  return film;
};

/** The commands since the last look. */
const news = () => told.splice(0);

test("the first film plays, later ones wait until it closes", () => {
  const a = open("a");
  const b = open("b");
  const c = open("c");
  expect(news()).toEqual(["a plays"]);
  expect([manager.getActivePlayer(), manager.getInstanceController()]).toEqual([a, c]);

  manager.unregisterPlayer("a");
  expect(news()).toEqual(["a closes", "a pauses", "c pauses", "b plays"]);
  expect(manager.getInstanceController()).toBe(b);

  manager.unregisterPlayer("c");
  expect(news()).toEqual(["c closes"]);
  expect([manager.getActivePlayer(), manager.getInstanceController()]).toEqual([b, b]);

  manager.unregisterPlayer("b");
  expect([manager.isRegistered(), manager.getInstanceController()]).toEqual([false, null]);
});

test("a plugin's player that is built without the app's class plays, too", () => {
  const player = Object.assign(open("a"), { subscribe: undefined });
  manager.unregisterPlayer("a");
  news();
  expect(manager.registerPlayer({ id: "b", playerController: player })).toBe(manager.manager);
  expect(news()).toEqual(["a plays"]);
});

test("a film plays although the one that was active before is gone", () => {
  manager.play("gone");
  open("a");
  expect(news()).toEqual(["a plays"]);
});

test("a player within a cell pauses for a film, and plays only while it is visible", () => {
  open("cell", true);
  expect(news()).toEqual([]);
  manager.setPlayerInViewport(true);
  manager.playActiveCellPlayer();
  open("film");
  expect(news()).toEqual(["cell plays", "cell pauses", "film plays"]);
  manager.pauseActiveCellPlayer();
  expect(news()).toEqual([]);
});

test("a second registration under one id changes nothing, and is logged", () => {
  const log = vi.fn();
  const a = open("a");
  addSink("test", log);
  open("a");
  expect(manager.getInstanceController()).toBe(a);
  expect(log.mock.calls.map(([record]) => record.event.message)).toEqual([
    "registerPlayer: Player with a has already registered",
  ]);
});

test("each command that players take themselves is reported once", () => {
  const log = vi.fn();
  addSink("test", log);
  manager.getTracksState("a");
  manager.getState("a");
  expect(log.mock.calls.map(([record]) => record.event.message)).toEqual([
    "getStateis being deprecated. Please use playerInstanceController.getState instead.",
  ]);
});

test("while a film is cast, the receiver gets the commands", () => {
  open("a");
  news();
  const onClose = vi.fn();
  manager.on("close", onClose);
  const tracks = { subtitles: [], audioTracks: [] };
  manager.registerCastingReceiver({
    play: () => told.push("receiver plays"),
    pause: () => told.push("receiver pauses"),
    rewind: () => {},
    forward: (seconds) => told.push(`receiver +${seconds}`),
    seekTo: (position) => told.push(`receiver at ${position}`),
    closeNativePlayer: () => told.push("receiver closes"),
    getTracksState: () => tracks,
  });
  manager.play();
  manager.seeking(30);
  manager.forward(10);
  manager.close();
  expect(news()).toEqual([
    ...["receiver plays", "a plays", "receiver at 30", "receiver +10", "a +10"],
    "receiver closes",
  ]);
  expect(manager.getTracksState("a")).toBe(tracks);
  expect(onClose).not.toHaveBeenCalled();

  manager.unregisterCastingReceiver();
  manager.seeking(40);
  manager.close();
  expect(news()).toEqual(["a at 40"]);
  expect(onClose).toHaveBeenCalledOnce();
});

test("on a Samsung TV the film pauses while the connection is lost", () => {
  const listeners = new Map<number, (state: unknown) => void>();
  const report = (state: number) => {
    for (const listener of listeners.values()) listener(state);
  };
  installHost({
    ...createMemoryHost({ os: "samsung_tv", isTV: true }),
    tizenNetwork: {
      NetworkState: { GATEWAY_DISCONNECTED: 1, GATEWAY_CONNECTED: 2, LAN_CABLE_DETACHED: 3 },
      addNetworkStateChangeListener(listener) {
        const id = listeners.size + 1;
        listeners.set(id, listener);
        return id;
      },
      removeNetworkStateChangeListener: (id) => void listeners.delete(id),
    },
  });
  open("a");
  open("b");
  manager.unregisterPlayer("b");
  news();
  expect(listeners.size).toBe(1);

  for (const state of [2, 1, 1, 2, 3]) report(state);
  expect(news()).toEqual(["a pauses", "a plays", "a pauses"]);

  manager.unregisterPlayer("a");
  expect(listeners.size).toBe(0);
});
