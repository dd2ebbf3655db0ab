import { createOrvoStore } from "@sunvale/foundation/createStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { playerManager } from "../player/core/playerManager";
import { Manager } from "./Manager";
import { playerHook } from "./playerHook";
import { continueWatching } from "./plugin";

/** Milliseconds after which a film starts without the hooks that have not answered. */
const LIMIT = 10_000;

vi.mock("../player/loadFilm", () => ({
  loadFilm: () => new Promise((done) => setTimeout(done, LIMIT + 1000, { playerHook })),
}));

test.each([
  ["keeps its place", 3000, 3000],
  ["gets a place if it has none", undefined, 41],
])(
  "a film that starts before the code that tracks it has arrived %s",
  async (_, left, expected) => {
    vi.useFakeTimers();
    installHost(createMemoryHost({ os: "android", isTV: true }));
    createOrvoStore();
    const manager = Manager.getInstance();
    const film = { id: `left-at-${left}`, title: "A film" };
    if (left) {
      await manager.setItem({ ...film, extensions: { resumeTime: left, resumeLastUpdate: 1 } });
    }
    void continueWatching.run(film, vi.fn());
    await vi.advanceTimersByTimeAsync(2 * LIMIT);
    for (let currentTime = 1; currentTime <= 41; currentTime += 2) {
      const times = { currentTime, duration: 6000, seekableDuration: 6000, isLive: false };
      playerManager.invokeHandler("timeupdate", { ...times, item: film });
    }
    playerManager.invokeHandler("player_did_close", { playerId: "a", item: film });
    await vi.advanceTimersByTimeAsync(0);
    expect(manager.getItem(film)?.extensions?.resumeTime).toBe(expected);
    vi.useRealTimers();
  },
);
