import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { Profiler } from "react";
import { expect, inject, test } from "vitest";
import { userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { PlayerController } from "../core/controller/PlayerController";
import { playerManager } from "../core/playerManager";
import { DefaultPlayer } from "./DefaultPlayer";
import { PLAYED } from "./testing/scriptedFilm";

const PATIENT = { timeout: 12_000 };
const FILM = {
  id: "film",
  title: "A film",
  content: { src: `${inject("demoService")}/media/film/master.m3u8`, type: "video/hls" },
  extensions: { resumeTime: 12 },
};

test("a film starts where it was left, and follows who asks the player manager", async () => {
  // A viewer has always pressed a key before a film starts.
  await userEvent.keyboard("{Enter}");
  const { Stage } = createStage({ navigator: { resetPlayNextItem() {} } });
  let draws = 0;
  const { unmount } = await render(
    <Stage>
      <Profiler id="player" onRender={() => draws++}>
        <PlayerController
          isModal={false}
          item={FILM}
          Player={DefaultPlayer}
          style={{ width: 1920, height: 1080 }}
        />
      </Profiler>
    </Stage>,
  );
  const positions: (number | null)[] = [];
  const listener = {
    onTimeUpdate: ({ currentTime }: { currentTime: number | null }) => positions.push(currentTime),
  };
  playerManager.getActivePlayer()?.addListener({ id: "test", listener });
  await expect.poll(() => positions.at(-1), PATIENT).toBeGreaterThan(13);
  expect(Math.min(...positions.map(Number))).toBeGreaterThanOrEqual(12);

  const [before, seen] = [draws, positions.length];
  await expect.poll(() => positions.length, PATIENT).toBeGreaterThan(seen + 4);
  expect(draws).toBe(before);

  const tracks = () => playerManager.getTracksState(playerManager.activePlayerId) || undefined;
  for (const track of [tracks()?.audioTracks[1], tracks()?.subtitles[1]]) {
    if (track) playerManager.setLanguage(track);
  }
  const spanish = expect.stringMatching(/^es/);
  await expect
    .poll(tracks, PATIENT)
    .toMatchObject({ audioTrackId: spanish, subtitlesTrackId: spanish });

  playerManager.seeking(30);
  await expect.poll(() => positions.at(-1), PATIENT).toBeGreaterThanOrEqual(30);
  playerManager.togglePlayPause();
  await expect.poll(() => playerManager.getActivePlayer()?.isPaused()).toBe(true);
  await expect.poll(() => document.querySelector("video")?.paused).toBe(true);

  await unmount();
  expect([document.querySelector("video"), playerManager.playersMap.size]).toEqual([null, 0]);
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
  await rerender(draw(false));
  expect(playerManager.getActivePlayer()).toBe(first);
  // What is configured for this plugin counts, whatever the controller took for it.
  expect(first?.getPluginConfiguration()).toMatchObject({ audio_player_rtl: false });
  expect(first?.getPluginConfiguration()).not.toHaveProperty("from");
  await unmount();
  expect(playerManager.isRegistered()).toBe(false);
});

test("a film that opens after the viewer has left the app waits until they are back", async () => {
  const { Stage, host } = createStage();
  host.moveTo("background");
  const { unmount } = await render(<DefaultPlayer {...PLAYED} />, { wrapper: Stage });
  expect(playerManager.getActivePlayer()?.isPaused()).toBe(true);
  playerManager.appStateChange("active", "background");
  expect(playerManager.getActivePlayer()?.isPaused()).toBe(false);
  await unmount();
});
