/*
 * Checks that `useLanguageData` goes from null to the tracks of the player named by the context,
 * and that it hands out a new object only when the content differs. The test changes `tracks`,
 * then fires `tracksChanged` to make the hook read again.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type { ReactNode } from "react";
import { expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { Player } from "./instance/Player";
import type { TracksState } from "./model";
import { PlayerStateContext } from "./PlayerStateContext";
import { playerManager } from "./playerManager";
import { useLanguageData } from "./useLanguageData";

test("the languages of the player around are known, and stay the same until they change", async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  let tracks: TracksState = { subtitles: [], audioTracks: [], subtitlesTrackId: null };
  class Film extends Player {
    /**
     * Each call returns fresh copies, so the `toBe(first)` below can hold only if the hook
     * compares by content and keeps its old object.
     */
    override getState = () => ({ ...structuredClone(tracks), paused: false });
  }
  const { result, act } = await renderHook(useLanguageData, {
    wrapper: ({ children }: { children?: ReactNode }) => (
      <PlayerStateContext value={{ playerId: "a" }}>{children}</PlayerStateContext>
    ),
  });
  expect(result.current).toBeNull();

  const report = () => act(() => playerManager.invokeHandler("tracksChanged", {}));
  // Registering comes after the hook has mounted, so the hook learns of the player through the
  // event that `report` fires.
  playerManager.registerPlayer({ id: "a", playerController: new Film({ listener: {} }) });
  await report();
  const first = result.current;
  expect(first).toEqual(tracks);
  await report();
  expect(result.current).toBe(first);
  tracks = {
    ...tracks,
    audioTracks: [{ id: 0, language: "en", trackType: "audio" }],
    audioTrackId: 0,
  };
  await report();
  expect(result.current).toEqual(tracks);
  playerManager.unregisterPlayer("a");
});
