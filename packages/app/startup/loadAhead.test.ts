/*
 * Checks with fake timers when loadAhead loads: after 2000 ms without input, then every 100 ms,
 * with each key press or touch starting the long wait again. The loaders only note their names, so
 * the list shows what has run by a given moment.
 */
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { onDemand } from "@sunvale/foundation/plugins/onDemand";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { loadAhead } from "./loadAhead";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it("loads one component after the other, and none while keys are pressed or the screen is touched", async () => {
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  const loaded: string[] = [];
  for (const name of ["a", "b", "c"]) {
    drawOnDemand(async () => {
      loaded.push(name);
      return () => null;
    });
  }
  loadAhead();
  const press = () => host.events.send("onTvKeyDown", { keyCode: 22, repeat: 0 });
  // Five rounds make 7500 ms, but input comes every 1500 ms, so the 2000 ms of quiet are never
  // reached.
  for (let pressed = 0; pressed < 5; pressed++) {
    await vi.advanceTimersByTimeAsync(1500);
    if (pressed % 2) press();
    else host.events.send("touch", null);
  }
  expect(loaded).toEqual([]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(loaded).toEqual(["a"]);
  await vi.advanceTimersByTimeAsync(100);
  expect(loaded).toEqual(["a", "b"]);
  // This key falls into the 100 ms pause: 1500 ms later nothing has loaded, after 2500 ms "c" has.
  press();
  await vi.advanceTimersByTimeAsync(1500);
  expect(loaded).toEqual(["a", "b"]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(loaded).toEqual(["a", "b", "c"]);
  // One more attempt after "c" finds nothing left and sets no new timer.
  expect(vi.getTimerCount()).toBe(0);
});

it("waits for quiet again after a key that was pressed while code was loading", async () => {
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  const loaded: string[] = [];
  for (const name of ["slow", "next"]) {
    onDemand(async () => {
      loaded.push(name);
      await new Promise((resolve) => setTimeout(resolve, 1000));
    });
  }
  loadAhead();
  // The slow load runs from 2000 to 3000 ms, so the key at 2900 falls within it and moves the next
  // load from 3100 to 4900.
  await vi.advanceTimersByTimeAsync(2900);
  host.events.send("onTvKeyDown", { keyCode: 22, repeat: 0 });
  await vi.advanceTimersByTimeAsync(1900);
  expect(loaded).toEqual(["slow"]);
  await vi.advanceTimersByTimeAsync(100);
  expect(loaded).toEqual(["slow", "next"]);
});
