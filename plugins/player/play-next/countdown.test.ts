import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Player } from "../core/instance/Player";
import { playerManager } from "../core/playerManager";
import { createCountdown } from "./countdown";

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
  /** What is left, and how much is over, a second after the film has reached a position. */
  const at = (position: number) => {
    film.contentPosition = position;
    vi.advanceTimersByTime(1000);
    return [countdown.getRemaining(), published.at(-1)];
  };
  return { at, end, published, stop };
}

test("the seconds are the film's own: they wait with it, jump with it, and end once", () => {
  const { at, end, published } = start(15);
  expect(published).toEqual([0]);
  expect(at(601)).toEqual([14, 7]);
  expect(at(601)).toEqual([14, 7]);
  state.paused = true;
  expect(at(602)).toEqual([14, 7]);
  state.paused = false;
  expect(at(610)).toEqual([5, 67]);
  expect(at(590)).toEqual([15, 0]);
  expect(end).not.toHaveBeenCalled();
  at(606);
  at(607);
  expect(end).toHaveBeenCalledOnce();
});

test("whoever jumps to the last seconds is told how many there are", () => {
  film.contentPosition = 615;
  const { at } = start(15);
  expect(at(616)).toEqual([4, 73]);
});

test("without a countdown the next film follows at once", () => {
  const { end } = start(0);
  expect(end).toHaveBeenCalledOnce();
});

test("an offer that is gone leads nowhere", () => {
  const { at, end, stop } = start(15);
  stop();
  at(620);
  expect(end).not.toHaveBeenCalled();
});
