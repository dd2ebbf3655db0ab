import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { playerManager } from "../player/core/playerManager";
import { Manager } from "./Manager";
import { playerHook } from "./playerHook";
import { continueWatching } from "./plugin";

let arrive = (_code: object) => {};
const code = new Promise<object>((resolve) => {
  arrive = resolve;
});
vi.mock("../player/loadFilm", () => ({ loadFilm: () => code }));

test("a film starts where it was left also before the code has arrived that tracks it, and is tracked from there", async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const manager = Manager.getInstance();
  const film = { id: "a", title: "A film" };
  await manager.setItem({ ...film, extensions: { resumeTime: 3000, resumeLastUpdate: 1 } });
  const start = await new Promise<HookResult>((answer) => continueWatching.run(film, answer));
  expect(start).toMatchObject({ success: true, payload: { extensions: { resumeTime: 3000 } } });

  arrive({ playerHook });
  await code;
  playerManager.invokeHandler("load", { currentTime: 0, duration: 6000 });
  for (const currentTime of [3000, 3002]) {
    const times = { currentTime, duration: 6000, seekableDuration: 6000, isLive: false };
    playerManager.invokeHandler("timeupdate", { ...times, item: film });
  }
  playerManager.invokeHandler("player_did_close", { playerId: "a", item: film });
  await expect.poll(() => manager.getItem(film)?.extensions?.resumeTime).toBe(3002);
});
