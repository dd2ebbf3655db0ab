import { DisplayStateContext } from "@sunvale/foundation/contexts/sharedContexts";
import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { Player } from "../../core/instance/Player";
import type { LanguageTrack, PlayerState } from "../../core/model";
import { PlayerStateContext } from "../../core/PlayerStateContext";
import { playerManager } from "../../core/playerManager";
import { PLAYED } from "../../default-player/testing/scriptedFilm";
import { keepControlsShown } from "../testing/keepControlsShown";
import { PlayerControls } from "./PlayerControls";

const PLAY = "player-controls-list--togglePlayPause";

const tracks = (trackType: "text" | "audio", ...languages: string[]): LanguageTrack[] =>
  languages.map((language) => ({ id: language, language, title: `In ${language}`, trackType }));

const MODAL = { mode: "MAXIMIZED", item: null, playNextItem: null, playNextItemUrl: null } as const;

interface Options {
  state?: PlayerState;
  configuration?: Record<string, unknown>;
  isInModal?: boolean;
}

/** Draws the controls of a film that changes only as the test says. */
async function drawControls({ state = {}, configuration = {}, isInModal = false }: Options = {}) {
  const { Stage, host, navigator } = createStage({
    navigator: { videoModalState: { ...MODAL, visible: isInModal } },
  });
  const chosen: LanguageTrack[] = [];
  const now: PlayerState = { paused: false, audioTracks: [], subtitles: [], ...state };
  class Film extends Player {
    override getState = () => now;
    override setLanguage = (track: LanguageTrack) => void chosen.push(track);
  }
  const film = new Film({ listener: {} });
  playerManager.registerPlayer({ id: "film", playerController: film });
  const Display = DisplayStateContext.withProvider(() => (
    <PlayerStateContext value={{ playerId: "film" }}>
      <PlayerControls
        {...PLAYED}
        configuration={configuration}
        docked={false}
        isModal={isInModal}
        playerContent={PLAYED.entry}
        playerDimensions={{ width: 1920, height: 1080 }}
      />
    </PlayerStateContext>
  ));
  await render(
    <Stage>
      <Display />
    </Stage>,
  );
  await expect.poll(focusedId).toBe(PLAY);
  return {
    host,
    navigator,
    chosen,
    change(changes: PlayerState) {
      Object.assign(now, changes);
      film.onPlaybackChange();
    },
  };
}

beforeEach(keepControlsShown);
afterEach(() => {
  vi.restoreAllMocks();
  playerManager.unregisterPlayer("film");
});

test("an advert is paused or left, and the film's controls return after it", async () => {
  const { change } = await drawControls({ state: { subtitles: tracks("text", "en") } });
  await press("right");
  change({ isAd: true });
  await page.getByTestId("ads-transport-controls").findElement();
  await expect.poll(focusedId).toBe(PLAY);
  expect(await press("down")).toBe("player-controls-back");
  expect(await press("right")).toBe(PLAY);
  expect(await press("right")).toBe(PLAY);
  change({ isAd: false });
  await page.getByTestId("vod-transport-controls").findElement();
  await expect.poll(focusedId).toBe(PLAY);
});

test.each<[string[], string[], Record<string, unknown>, boolean]>([
  [["en"], ["en"], {}, true],
  [[], ["en", "es"], {}, true],
  [[], ["en"], {}, false],
  [["en"], ["en", "es"], { disable_captions: "false" }, false],
])("subtitles in %j and sounds in %j, configured with %j, offer a choice: %s", async (...row) => {
  const [subtitles, sounds, configuration, isOffered] = row;
  const state = {
    subtitles: tracks("text", ...subtitles),
    audioTracks: tracks("audio", ...sounds),
  };
  await drawControls({ state, configuration });
  const buttons = page.getByTestId("transport-button-player-controls-subtitles");
  expect(buttons.elements()).toHaveLength(isOffered ? 1 : 0);
});

test("the times of a long film stand on one line", async () => {
  const configuration = { android_tv_player_time_font_size: 26 };
  await drawControls({ configuration });
  playerManager.getActivePlayer()?.onTimeUpdate({ currentTime: 3723, duration: 7446 });
  const times = page.getByText("01:02:03");
  await expect.poll(() => times.elements().length).toBe(2);
  for (const time of times.elements()) {
    expect(time.getBoundingClientRect().height).toBeLessThan(52);
  }
});

test("the back button closes a film in the modal, not the screen below it", async () => {
  const close = vi.fn();
  playerManager.on("close", close);
  const { navigator } = await drawControls({ isInModal: true });
  await press("down", "enter");
  playerManager.removeHandler("close", close);
  expect([close.mock.calls.length, navigator.goBack.mock.calls.length]).toEqual([1, 0]);
});

test("a long list of languages scrolls to the focused one, and the choice is stored", async () => {
  const languages = Array.from({ length: 30 }, (_, index) => `l${index}`);
  const state = {
    subtitles: tracks("text", ...languages),
    audioTracks: tracks("audio", "l0", "und"),
    audioTrackId: "l0",
  };
  const { chosen, host } = await drawControls({ state });
  await press("right", "right", "enter");
  for (let step = 0; step < 25; step += 1) await press("down");
  expect(focusedId()).toBe("language-overlay-list--text-l24");
  const place = () => page.getByText("In l24").element().getBoundingClientRect();
  await expect.poll(() => place().bottom < 990 && place().top > 90).toBe(true);
  await press("enter");
  expect(chosen).toMatchObject([{ id: "l24", trackType: "text" }]);
  const noted = () => host.localStorage.getItem("preferred_text_language", "user_preferences");
  await expect.poll(noted).toBe("l24");
});

test.each<[string, number | null]>([
  ["the button that closes them", null],
  ["the key for playing", 126],
  ["the key for playing and pausing", 85],
  ["a return to the app", 0],
])("a film is paused behind its languages, which close with %s", async (_, keyCode) => {
  const { host, change } = await drawControls({ state: { subtitles: tracks("text", "en") } });
  const film = playerManager.getActivePlayer() ?? new Player({ listener: {} });
  const turn = (paused: boolean) => () => {
    change({ paused });
    setTimeout(() => playerManager.invokeHandler(paused ? "pause" : "play"));
  };
  vi.spyOn(film, "pause").mockImplementation(turn(true));
  vi.spyOn(film, "play").mockImplementation(turn(false));
  await press("right", "right", "enter");
  await expect.poll(film.isPaused).toBe(true);
  const languages = page.getByText("In en");
  await languages.findElement();
  if (keyCode === null) await press("left", "enter");
  else if (keyCode) host.events.send("onTvKeyDown", { keyCode, repeat: 0 });
  else film.play();
  await expect.poll(() => languages.elements()).toHaveLength(0);
  expect(film.isPaused()).toBe(false);
});
