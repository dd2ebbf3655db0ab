/*
 * Checks the order in which a load gate lets components draw, using fake timers so that frames and
 * time limits pass only when a test advances the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createLoadGate } from "./loadGate";

/** Enough milliseconds for a drawing to be painted. */
const FRAME = 20;

beforeEach(() => {
  vi.useFakeTimers();
  // A frame becomes a fake timeout of 16 ms, which advancing by FRAME covers.
  vi.stubGlobal("requestAnimationFrame", (draw: () => void) => setTimeout(draw, 16));
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const open = (count: number) => {
  const gate = createLoadGate(true, count);
  gate.watch();
  const states = () => Array.from({ length: count }, (_, index) => gate.stateOf(index));
  return { gate, states };
};

test("components show one after the other, also when some load early", () => {
  const { gate, states } = open(4);
  expect(states()).toEqual(["drawing", "waiting", "waiting", "waiting"]);
  // An early finish is remembered but stays hidden: 1 counts as loaded only once 0 has finished,
  // and 2 starts a frame later.
  gate.finish(1);
  expect(states()[1]).toBe("waiting");
  gate.finish(0);
  expect(states()).toEqual(["loaded", "loaded", "waiting", "waiting"]);
  vi.advanceTimersByTime(FRAME);
  expect(states()).toEqual(["loaded", "loaded", "drawing", "waiting"]);
  expect(gate.isAllLoaded()).toBe(false);
  gate.finish(2);
  gate.finish(3);
  expect(gate.isAllLoaded()).toBe(true);
});

test("a component that reports nothing delays the others for two seconds at most", () => {
  const { gate, states } = open(3);
  // The two seconds count anew for each turn: 3998 ms pass in all, but only 1999 since component 0
  // finished.
  vi.advanceTimersByTime(1999);
  gate.finish(0);
  vi.advanceTimersByTime(1999);
  expect(states()[2]).toBe("waiting");
  vi.advanceTimersByTime(1 + FRAME);
  expect(states()).toEqual(["loaded", "loaded", "drawing"]);
});

test("components that come later wait for their turn, too", () => {
  const { gate } = open(1);
  gate.finish(0);
  gate.setCount(3);
  vi.advanceTimersByTime(FRAME);
  expect([gate.isAllLoaded(), gate.stateOf(1), gate.stateOf(2)]).toEqual([
    false,
    "drawing",
    "waiting",
  ]);
  // Component 1 never finishes, so its time limit hands the turn to 2.
  vi.advanceTimersByTime(2000 + FRAME);
  expect(gate.stateOf(2)).toBe("drawing");
});
