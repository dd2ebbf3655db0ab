import { HOOKS_EVENTS, type HookEventHandler } from "@sunvale/foundation/navigation/hookModel";
import { registerHookRunner } from "@sunvale/foundation/navigation/hookRunnerPort";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { Player } from "./core/instance/Player";
import { playerManager } from "./core/playerManager";
import { forgetLeft } from "./core/playNext/playNext";
import { useFilmAsLeft } from "./useFilmAsLeft";

test("a film goes on where its viewer left it, but closes for the next one", async () => {
  registerHookRunner(() => {
    const handlers = new Map<string, HookEventHandler>();
    return {
      on: (name, handler) => handlers.set(name, handler),
      handleHooks: (payload) => handlers.get(HOOKS_EVENTS.COMPLETE)?.({ payload }, () => {}),
    };
  });
  const player = new Player({ listener: {} });
  vi.spyOn(playerManager, "getInstanceController").mockReturnValue(player);
  const { Stage, navigator } = createStage();
  Object.assign(navigator.data, { entry: {} });
  const film = { id: "film", extensions: { resumeTime: 100, resumeLastUpdate: 5 } };
  const watchUntil = async (position: number) => {
    const { result, unmount } = await renderHook(() => useFilmAsLeft(film), { wrapper: Stage });
    const { extensions } = result.current ?? {};
    player.contentPosition = position;
    await unmount();
    return extensions;
  };
  expect(await watchUntil(0)).toMatchObject({ resumeTime: 100 });
  // The viewer has left the film during the advert before it.
  expect(await watchUntil(1000)).toMatchObject({ resumeTime: 100 });
  expect(await watchUntil(1100)).toMatchObject({ resumeTime: 1000 });
  expect(navigator.goBack).not.toHaveBeenCalled();
  forgetLeft(performance.now());
  expect(await watchUntil(0)).toBeUndefined();
  expect(navigator.goBack).toHaveBeenCalledOnce();
  vi.restoreAllMocks();
});
