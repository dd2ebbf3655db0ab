/*
 * Drives the countdown with fake timers and a film whose position, duration and pause state the
 * tests set by hand. The countdown finds its player through playerManager, so the film is
 * registered before each test and removed after it. The film and its state are shared, and
 * beforeEach puts their values back.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Player } from "../core/instance/Player";
import { playerManager } from "../core/playerManager";
import { createCountdown } from "./countdown";

/**
 * Tests change this object in place, since getState hands out the same one each time.
 */
const state = { paused: false };

class Film extends Player {
  override getState = () => state;
}

const film = new Film({ listener: {} });

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  vi.useFakeTimers();
  state.paused = false;
  Object.assign(film, { contentPosition: 600, contentDuration: 620 });
  playerManager.registerPlayer({ id: "film", playerController: film });
});

afterEach(() => {
  playerManager.unregisterPlayer("film");
  vi.useRealTimers();
});

function start(total: number) {
  const published: number[] = [];
  const end = vi.fn();
  const countdown = createCountdown({
    total,
    end,
    publish: (percents) => published.push(percents),
  });
  const stop = countdown.start();
  /** The remaining seconds and the passed percentage, a second after the film has reached a position. */
  const at = (position: number) => {
    // The position must be set before the clock moves, because the tick within this second reads
    // it.
    film.contentPosition = position;
    vi.advanceTimersByTime(1000);
    return [countdown.getRemaining(), published.at(-1)];
  };
  return { at, end, published, stop };
}

test("the countdown follows the film: it pauses and jumps with it, and ends once", () => {
  const { at, end, published } = start(15);
  expect(published).toEqual([0]);
  // The goal is min(600 + 15, 620) = 615, so 14 seconds remain at 601, and 1 of 15 rounds to 7
  // percent.
  expect(at(601)).toEqual([14, 7]);
  expect(at(601)).toEqual([14, 7]);
  state.paused = true;
  expect(at(602)).toEqual([14, 7]);
  state.paused = false;
  expect(at(610)).toEqual([5, 67]);
  // The jump back lowers the goal to 590 + 15 = 605, and the full 15 seconds remain. At 606 that
  // goal has passed.
  expect(at(590)).toEqual([15, 0]);
  expect(end).not.toHaveBeenCalled();
  at(606);
  at(607);
  expect(end).toHaveBeenCalledOnce();
});

test("a jump into the last seconds shortens the countdown", () => {
  film.contentPosition = 615;
  const { at } = start(15);
  expect(at(616)).toEqual([4, 73]);
});

// The first reading gives 1 or 0 seconds, shown as 1, and the goal is dropped. With the real
// duration it becomes 620, leaving 10 seconds at 610.
test.each([14, 15])(
  "a late time of an advert or of another film does not open the next film: %s of 15 seconds",
  (time) => {
    Object.assign(film, { contentPosition: time, contentDuration: 15 });
    const { at, end } = start(15);
    at(time);
    at(time);
    film.contentDuration = 620;
    expect(at(610)).toEqual([10, 33]);
    expect(end).not.toHaveBeenCalled();
  },
);

test("without a countdown the next film follows at once", () => {
  const { end } = start(0);
  expect(end).toHaveBeenCalledOnce();
});

test("a stopped countdown does not open the next film", () => {
  const { at, end, stop } = start(15);
  stop();
  at(620);
  expect(end).not.toHaveBeenCalled();
});
