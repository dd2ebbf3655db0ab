/*
 * Drives the handlers of `useSeek` under a fake clock and checks the seconds that reach the
 * player. A `Film` registered with the shared `playerManager` notes each jump in `jumps`, forward
 * as positive and back as negative, so one list shows distance, direction and order.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { Player } from "../instance/Player";
import { playerManager } from "../playerManager";
import { useSeek } from "./useSeek";

let jumps: number[];

class Film extends Player {
  override forward = (seconds: number) => void jumps.push(seconds);
  override rewind = (seconds: number) => void jumps.push(-seconds);
}

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  jumps = [];
  playerManager.registerPlayer({ id: "a", playerController: new Film({ listener: {} }) });
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  playerManager.unregisterPlayer("a");
});

const use = async (onSeek?: () => void) => {
  const { result, unmount } = await renderHook(() => useSeek(onSeek));
  return { ...result.current, unmount };
};

test("quick taps jump further and further", async () => {
  const { onForwardPress, onRewindPress } = await use();
  // The steps are 1, 2, 3, then 1 because 2500 exceeds the 2000 ms limit, then 1 and 2. The final
  // rewind changes direction, so it starts at 1 too.
  const waits = [0, 1000, 1500, 2500, 100, 100];
  for (const wait of waits) {
    vi.advanceTimersByTime(wait);
    onForwardPress();
  }
  onRewindPress();
  expect(jumps).toEqual([10, 20, 30, 10, 10, 20, -10]);
});

test("no step is longer than ten minutes", async () => {
  const { onForwardPress } = await use();
  // Taps 59 to 61 ask for 590, 600 and 610 seconds; the last is cut to 600.
  for (let tap = 0; tap < 61; tap += 1) onForwardPress();
  expect(jumps.slice(-3)).toEqual([590, 600, 600]);
});

test("a held button jumps further and further until it is released", async () => {
  const onSeek = vi.fn();
  const { onForwardLongPress, onForwardPressOut, onRewindPressIn, unmount } = await use(onSeek);
  onForwardLongPress();
  vi.advanceTimersByTime(1200);
  // One jump comes at once, the others at 500 and 1000 ms. `splice(0)` also empties the list for
  // the next check.
  expect(jumps.splice(0)).toEqual([10, 20, 30]);
  expect(onSeek).toHaveBeenCalledTimes(3);
  onForwardPressOut();
  vi.advanceTimersByTime(1200);
  onRewindPressIn();
  expect(jumps.splice(0)).toEqual([-10]);
  // The rewind is still held, so its timer must be stopped by the cleanup on unmount.
  await unmount();
  vi.advanceTimersByTime(1200);
  expect(jumps).toEqual([]);
});

test("another start while a button is held ends the series", async () => {
  const { onForwardPressIn, onForwardLongPress, onRewindPressIn } = await use();
  onForwardPressIn();
  // Same direction, still at step 1: this stops the timer without a jump. The rewind then jumps
  // once and starts no timer.
  onForwardLongPress();
  onRewindPressIn();
  vi.advanceTimersByTime(1200);
  expect(jumps).toEqual([10, -10]);
});
