/*
 * Plays real streams in a browser through `PlayerController` and `DefaultPlayer`, and steers them
 * through `playerManager` as the app would. `play` gathers the positions told to a listener, and
 * the tests poll these to see where playback really is. The later tests render `DefaultPlayer`
 * directly to check registration and the state of the app.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { Profiler } from "react";
import { expect, inject, test } from "vitest";
import { userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { PlayerController } from "../core/controller/PlayerController";
import type { PlayerInstanceListener } from "../core/model";
import { playerManager } from "../core/playerManager";
import { DefaultPlayer } from "./DefaultPlayer";
import { PLAYED } from "./testing/scriptedFilm";

/**
 * Loading and seeking in a real stream take time, so these polls get up to 30 seconds.
 */
const PATIENT = { timeout: 30_000 };
const contentOf = (name: string) => ({
  src: `${inject("demoService")}/media/${name}/master.m3u8`,
  type: "video/hls",
});
const FILM = { id: "film", content: contentOf("film"), extensions: { resumeTime: 12 } };
const CHANNEL = { id: "channel", content: contentOf("live"), type: { value: "channel" } };

/** Plays an entry, and records the positions that the app gets. */
async function play(item: FeedEntry) {
  // Browsers play sound only after a key press, which a viewer has always made by then.
  await userEvent.keyboard("{Enter}");
  const { Stage } = createStage({ navigator: { resetPlayNextItem() {} } });
  // The Profiler calls back at each commit below it. `play` returns a function for the count,
  // since a plain number would stay at its value on return.
  let draws = 0;
  const { unmount } = await render(
    <Stage>
      <Profiler id="player" onRender={() => draws++}>
        <PlayerController
          isModal={false}
          item={item}
          Player={DefaultPlayer}
          style={{ width: 1920, height: 1080 }}
        />
      </Profiler>
    </Stage>,
  );
  const positions: number[] = [];
  const listener: PlayerInstanceListener = {
    onTimeUpdate: ({ currentTime }) => positions.push(Number(currentTime)),
  };
  playerManager.getActivePlayer()?.addListener({ id: "test", listener });
  return { positions, unmount, draws: () => draws };
}

test("a film starts where it was left, and obeys the player manager", async () => {
  const { positions, unmount, draws } = await play(FILM);
  // Passing 13 shows that the film runs on from 12, and the minimum below shows that no position
  // from its beginning was reported first.
  await expect.poll(() => positions.at(-1), PATIENT).toBeGreaterThan(13);
  expect(Math.min(...positions)).toBeGreaterThanOrEqual(12);

  // At least four more positions must arrive without a single draw.
  const [before, seen] = [draws(), positions.length];
  await expect.poll(() => positions.length - seen, PATIENT).toBeGreaterThan(3);
  expect(draws()).toBe(before);

  const tracks = () => playerManager.getTracksState(playerManager.activePlayerId) || undefined;
  // Takes the second track of each kind. If one is missing it is skipped here, and the check for
  // Spanish below fails instead.
  for (const track of [tracks()?.audioTracks[1], tracks()?.subtitles[1]]) {
    if (track) playerManager.setLanguage(track);
  }
  const spanish = expect.stringMatching(/^es/);
  await expect
    .poll(tracks, PATIENT)
    .toMatchObject({ audioTrackId: spanish, subtitlesTrackId: spanish });

  playerManager.seeking(30);
  // The seek completes later, so the position is polled and may already have moved past 30.
  await expect.poll(() => positions.at(-1), PATIENT).toBeGreaterThanOrEqual(30);
  playerManager.togglePlayPause();
  // Both the player's own state and the video element must pause; either could change without the
  // other.
  await expect.poll(() => playerManager.getActivePlayer()?.isPaused()).toBe(true);
  await expect.poll(() => document.querySelector("video")?.paused).toBe(true);

  await unmount();
  // Leaving must remove the video element and also the player's entry in the manager.
  expect([document.querySelector("video"), playerManager.playersMap.size]).toEqual([null, 0]);
});

test("a channel plays at its edge, goes back in its window, and returns", async () => {
  const { positions, unmount } = await play(CHANNEL);
  /** Seconds behind the edge, once the channel plays there. */
  const whereItPlays = async () => {
    const player = playerManager.getActivePlayer();
    await expect.poll(() => player?.isSeeking(), PATIENT).toBe(false);
    // Positions from before the jump may be last in the list, so this waits for at least four new
    // ones after seeking has ended.
    const heard = positions.length;
    await expect.poll(() => positions.length, PATIENT).toBeGreaterThan(heard + 3);
    return positions.at(-1);
  };
  expect(await whereItPlays()).toBeLessThan(10);
  // On a channel, positions count back from the edge: less than 10 plus 40 gives at least 40, and
  // the check leaves some room.
  playerManager.rewind(40);
  expect(await whereItPlays()).toBeGreaterThan(35);
  // 60 seconds reach beyond the edge from there, so the player has to stop at the edge.
  playerManager.forward(60);
  expect(await whereItPlays()).toBeLessThan(10);
  await unmount();
});

test("a second player with the id of the first leaves that registered", async () => {
  const { Stage } = createStage();
  const draw = (hasSecond: boolean) => (
    <Stage>
      <DefaultPlayer {...PLAYED} pluginConfiguration={{ from: "elsewhere" }} />
      {hasSecond && <DefaultPlayer {...PLAYED} />}
    </Stage>
  );
  const { rerender, unmount } = await render(draw(true));
  const first = playerManager.getActivePlayer();
  // Removing the second player must not take away the entry that the first one holds under the
  // same id.
  await rerender(draw(false));
  expect(playerManager.getActivePlayer()).toBe(first);
  // The plugin's own configuration counts, not the one that the controller passed.
  expect(first?.getPluginConfiguration()).toMatchObject({ audio_player_rtl: false });
  expect(first?.getPluginConfiguration()).not.toHaveProperty("from");
  await unmount();
  expect(playerManager.isRegistered()).toBe(false);
});

test("a film that opens after the viewer has left the app waits until they are back", async () => {
  const { Stage, host } = createStage();
  // The app must be in the background before the player mounts, since this tests a film that opens
  // there, not one that is interrupted.
  host.moveTo("background");
  const { unmount } = await render(<DefaultPlayer {...PLAYED} />, { wrapper: Stage });
  expect(playerManager.getActivePlayer()?.isPaused()).toBe(true);
  playerManager.appStateChange("active", "background");
  expect(playerManager.getActivePlayer()?.isPaused()).toBe(false);
  await unmount();
});
