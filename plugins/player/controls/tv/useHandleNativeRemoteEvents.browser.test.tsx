/*
 * Drives the hook for the remote's media keys with key events from a memory host, and records what
 * reaches the player. Each test gets its own player, and fake timers make the length of a key
 * press exact.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { Player } from "../../core/instance/Player";
import type { PlayerState } from "../../core/model";
import { playerManager } from "../../core/playerManager";
import { useHandleNativeRemoteEvents } from "./useHandleNativeRemoteEvents";

const KEY = { play: 126, pause: 127, playPause: 85, forward: 90, rewind: 89, enter: 23 };

/**
 * Registers a player whose commands only note themselves in done: a forward jump as its seconds, a
 * rewind as negative seconds. The state is fixed, so pressing a key never changes it.
 */
async function listen(state: PlayerState = {}) {
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  const done: (string | number)[] = [];
  class Film extends Player {
    override getState = () => state;
    override play = () => void done.push("play");
    override pause = () => void done.push("pause");
    override forward = (seconds: number) => void done.push(seconds);
    override rewind = (seconds: number) => void done.push(-seconds);
  }
  playerManager.registerPlayer({ id: "film", playerController: new Film({ listener: {} }) });
  // Timers must be faked before the hook is rendered, so that the timing of a held key runs on
  // them.
  vi.useFakeTimers();
  // Drops anything that registering the player may have noted.
  done.length = 0;
  await renderHook(() => useHandleNativeRemoteEvents("film"));
  return {
    done,
    down: (key: keyof typeof KEY, repeat = 0) =>
      host.events.send("onTvKeyDown", { keyCode: KEY[key], repeat }),
    up: (key: keyof typeof KEY) => host.events.send("onTvKeyUp", { keyCode: KEY[key], repeat: 0 }),
  };
}

afterEach(() => {
  vi.useRealTimers();
  playerManager.unregisterPlayer("film");
});

// The repeated event and the enter key are sent as well and must add nothing, so exactly one
// command is expected.
test.each<[string, PlayerState, string]>([
  ["has told nothing yet", {}, "pause"],
  ["plays", { paused: false }, "pause"],
  ["is paused", { paused: true }, "play"],
])("one press of the key for both, while the film %s, leads to: %s", async (_, state, expected) => {
  const { done, down } = await listen(state);
  down("playPause");
  down("playPause", 1);
  down("enter");
  expect(done).toEqual([expected]);
});

test("a held key jumps further and further until it is released", async () => {
  const { done, down, up } = await listen();
  down("forward");
  // With the 100 ms after the loop, the key is held for 2000 ms. The first 10 comes from the press
  // itself, the other four jumps from holding; the 3000 ms after the release must add none.
  for (let repeat = 1; repeat < 20; repeat += 1) {
    vi.advanceTimersByTime(100);
    down("forward", repeat);
  }
  vi.advanceTimersByTime(100);
  up("forward");
  vi.advanceTimersByTime(3000);
  expect(done).toEqual([10, 10, 20, 30, 40]);
});

test("no jumps follow after two keys are released early", async () => {
  const { done, down, up } = await listen();
  down("forward");
  down("rewind");
  up("forward");
  up("rewind");
  vi.advanceTimersByTime(3000);
  expect(done).toEqual([10, -10]);
});
