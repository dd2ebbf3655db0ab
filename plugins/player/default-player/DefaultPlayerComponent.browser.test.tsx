/*
 * Feeds scripted view events to a film from `drawFilm` and checks what comes out: the events told
 * to the app, the player's state and the props that reach the view. `tell` plays a script in
 * order, `heard` gives what was told since its last call, and `view` shows the current props. No
 * real stream is needed, so rare orders of events can be replayed exactly.
 */
import { expect, test } from "vitest";
import { drawFilm, FILM, type Script } from "./testing/scriptedFilm";

/**
 * A position in a film of 300 seconds that can be sought throughout; `more` overrides these
 * values, for example for a live window.
 */
const at = (currentTime: number, more: object = {}) => ({
  ...{ currentTime, duration: 300, seekableDuration: 300, isLive: false },
  ...more,
});
/**
 * `load(15)` serves as an advert. `load(-1)` has no usable length, and the table expects nothing
 * to be told for it.
 */
const load = (duration = 300) => ({ onVideoLoad: at(0, { duration }) });
const progress = { onVideoProgress: at(1) };

// Each row holds a title, the events in order and all that the app must hear. Repeats matter most:
// a second load of the same film gives only `onVideoLoad`, and a second resume gives `onPlay` but
// no `player_play` until progress comes between. An advert's load gives `onLoad` but leaves
// `player_loaded_video` for the film. A wait that begins while paused is not told, yet one that
// began before the pause still gets its end.
test.each<[string, Script, string[]]>([
  [
    "a film that loads twice",
    [load(), load()],
    ["onVideoLoad", "onLoad", "player_loaded_video", "onVideoLoad"],
  ],
  ["a film that has no length yet", [load(-1)], []],
  [
    "an advert that loads before the film",
    ["onAdBegin", load(15), "onAdEnd", load()],
    [
      ...["player_ad_start", "onVideoLoad", "onLoad", "player_ad_complete"],
      ...["onVideoLoad", "player_loaded_video"],
    ],
  ],
  [
    "an end that is told twice",
    [progress, "onVideoEnd", progress, "onVideoEnd"],
    ["onTimeUpdate", "player_complete", "onEnded", "onTimeUpdate"],
  ],
  [
    "a film that ends, and ends again",
    [load(), { onVideoProgress: at(300) }, "onVideoEnd", progress, "onVideoEnd"],
    [
      ...["onVideoLoad", "onLoad", "player_loaded_video", "onTimeUpdate"],
      ...["player_complete", "onEnded", "onTimeUpdate", "player_complete", "onEnded"],
    ],
  ],
  [
    "a film that goes on several times",
    ["onPlayerResume", "onPlayerResume", progress, "onPlayerResume"],
    ["onPlay", "player_play", "onPlay", "onTimeUpdate", "onPlay", "player_play"],
  ],
  [
    "speeds",
    [1, 0, 2].map((playbackRate) => ({ onPlaybackRateChange: { playbackRate } })),
    ["onPlaybackRateChange", "onPlaybackRateChange", "onPlay"],
  ],
  [
    "a film that waits for pictures, unless it is paused",
    [
      { onVideoBuffer: { isBuffering: true } },
      { onVideoBuffer: { isBuffering: false } },
      { onPlayerPause: null },
      { onVideoBuffer: { isBuffering: true } },
    ],
    [
      ...["onBufferStart", "player_buffer_start", "state loadstart"],
      ...["onBufferComplete", "player_buffer_complete", "state playing"],
      ...["onPause", "player_pause"],
    ],
  ],
  [
    "a film that is loaded while it waits for pictures",
    ["onBufferStart", load(), "onBufferStart", "onBufferComplete", "onBufferStart"],
    [
      ...["onBufferStart", "player_buffer_start", "onVideoLoad", "onLoad", "player_loaded_video"],
      ...["onBufferStart", "onBufferComplete", "player_buffer_complete"],
      ...["onBufferStart", "player_buffer_start"],
    ],
  ],
  [
    "a film that waits again after a wait that ended while it was paused",
    [
      { onVideoBuffer: { isBuffering: true } },
      "onPlayerPause",
      { onVideoBuffer: { isBuffering: false } },
      "onPlayerResume",
      progress,
      { onVideoBuffer: { isBuffering: true } },
    ],
    [
      ...["onBufferStart", "player_buffer_start", "state loadstart"],
      ...["onPause", "player_pause", "onBufferComplete", "player_buffer_complete"],
      ...["onPlay", "player_play", "onTimeUpdate"],
      ...["onBufferStart", "player_buffer_start", "state loadstart"],
    ],
  ],
  ["a film that fails", [{ onVideoError: { message: "Gone" } }], ["player_error", "onError"]],
  ["an advert that is clicked", ["onAdClicked"], ["player_ad_clicked", "ad-clicked"]],
])("tells the app of %s", async (_, script, told) => {
  const { heard, tell } = await drawFilm();
  // This call also clears the list, so the check after the script sees only what the script
  // caused.
  expect(heard()).toEqual(["player_presented"]);
  tell(...script);
  expect(heard()).toEqual(told);
});

test("times draw nothing again, and are known all the same", async () => {
  const { film, draws, tell } = await drawFilm();
  const before = draws();
  tell(load(), progress, { onVideoProgress: at(2) });
  expect(film.getState()).toMatchObject(at(2));
  // Progress comes all through a film, so it must update the state without drawing the view again.
  expect(draws()).toBe(before);
});

test("adverts last until their break ends, and never into another film", async () => {
  const { player, tell, change } = await drawFilm();
  let wasTold = false;
  // Stores the answer at each notification, so the checks below fail if the state changes but
  // subscribers are not told.
  player.subscribe(() => {
    wasTold = player.isAd();
  });
  const isAd = (...script: Script) => {
    tell(...script);
    return wasTold;
  };
  // The advert has ended but its break has not, so another may follow and this still counts as
  // advert time.
  expect(isAd("onAdBreakBegin", "onAdBegin", "onAdEnd")).toBe(true);
  expect(isAd("onAdBegin", "onAdEnd", "onAdBreakEnd")).toBe(false);
  // An error closes the break as well, without an `onAdBreakEnd`.
  expect(isAd("onAdBreakBegin", "onAdError")).toBe(false);
  expect(isAd("onAdBreakBegin")).toBe(true);
  // The break opened above never ends; the new source must clear it.
  await change({ entry: { ...FILM, content: { src: "next.m3u8" } } });
  expect(isAd()).toBe(false);
});

test("a film that is paused while it still loads says so at once", async () => {
  const { film, player } = await drawFilm();
  let isShownPaused = false;
  player.subscribe(() => {
    isShownPaused = player.isPaused();
  });
  // The view has reported nothing yet, so the notification has to come from the call itself.
  film.pause();
  expect(isShownPaused).toBe(true);
  film.play();
  expect(isShownPaused).toBe(false);
});

test("a film goes on where it was before an advert, and starts where it was left after one", async () => {
  const entry = { ...FILM, extensions: { resumeTime: 120 } };
  const { player, view, tell } = await drawFilm({ entry });
  tell("onAdBreakBegin", "onAdBegin", load(15), { onVideoProgress: at(14, { duration: 15 }) });
  // During the break the position is the advert's, and the resume time is held back: a jump to 120
  // makes no sense in 15 seconds.
  expect([player.getPosition(), view().seek]).toEqual([14, {}]);
  tell("onAdEnd", "onAdBreakEnd", load());
  expect(view().seek).toEqual({ time: 120, tolerance: 1 });

  // The advert's 3 and the 0 reported before the break ends must not overwrite the film's 200.
  tell({ onVideoProgress: at(200) }, "onAdBreakBegin", "onAdBegin", { onVideoProgress: at(3) });
  tell("onAdEnd", { onVideoProgress: at(0) }, "onAdBreakEnd");
  expect(player.getPosition()).toBe(200);
});

test("another source is another film, and no source is none yet", async () => {
  const { heard, tell, change, draws } = await drawFilm();
  tell(load(), "onVideoEnd");
  heard();
  const before = draws();
  // Content without a source must not count as a change, so nothing is drawn.
  await change({ entry: { ...FILM, content: {} } });
  expect(draws()).toBe(before);
  await change({ entry: { ...FILM, content: { src: "next.m3u8" } } });
  tell(load(), "onVideoEnd");
  // `onLoad` comes again because this is a new film, unlike a second load of the same one;
  // `player_loaded_video` does not.
  expect(heard()).toEqual(["onVideoLoad", "onLoad", "player_complete", "onEnded"]);
});

test("a jump to the same place is a jump again", async () => {
  const { film, view, draws } = await drawFilm();
  film.seeking(30);
  await expect.poll(() => view().seek).toEqual({ time: 30, tolerance: 1 });
  const first = view().seek;
  const before = draws();
  film.seeking(30);
  // An equal seek alone looks like the last one, so the two further draws are the sign that the
  // repeat reached the view.
  await expect.poll(() => draws()).toBe(before + 2);
  expect(view().seek).toEqual(first);
  // Of two jumps in a row, the view must end at the later one.
  film.seeking(30);
  film.seeking(40);
  await expect.poll(() => view().seek?.time).toBe(40);
  // A target that is not a number is ignored, and the last one stays.
  film.seeking(Number.NaN);
  expect(film.getState().seek.time).toBe(40);
});

test.each([
  [at(5), "forward", 15],
  [at(5), "rewind", 0],
  [at(295), "forward", 300],
  [at(5, { isLive: true, duration: 0, seekableDuration: 100 }), "forward", 0],
  [at(95, { isLive: true, duration: 0, seekableDuration: 100 }), "rewind", 100],
] as const)("from %j, %s leads to %d", async (onVideoProgress, direction, target) => {
  const { film, tell } = await drawFilm();
  tell({ onVideoProgress });
  film[direction]();
  // The default jump is 10 seconds, kept within the bounds: 295 + 10 stops at 300. Live positions
  // count back from the edge, so forward subtracts (5 - 10 stops at 0) and rewind adds (95 + 10
  // stops at 100).
  expect(film.getState().seek.time).toBe(target);
});

test("the viewer's languages reach the view", async () => {
  const { film, view, tell } = await drawFilm();
  const chosen = () => [view().audioTrackId, view().subtitlesTrackId];
  const tracks = [
    { id: 0, language: "en" },
    { id: 1, language: "es" },
  ];
  tell({
    onTracksChanged: { audioTracks: tracks, textTracks: tracks, selectedAudioTrack: 1 },
  });
  // The audio track follows the view's own selection, while subtitles stay undefined until someone
  // chooses.
  expect(chosen()).toEqual([1, undefined]);
  film.setLanguage({ id: 0, language: "en", trackType: "audio" });
  film.setLanguage({ id: 0, language: "en", trackType: "text" });
  await expect.poll(chosen).toEqual([0, 0]);
  // The id "off" turns subtitles off, which the view gets as null. The audio track below is only
  // labelled "Off" and is chosen by its id, 1. A null language changes nothing.
  film.setLanguage({ id: "off", language: "Off", trackType: "text" });
  film.setLanguage({ id: 1, language: "Off", trackType: "audio" });
  film.setLanguage(null);
  await expect.poll(chosen).toEqual([1, null]);
});

test.each([
  [true, true, true],
  [false, true, false],
  [false, undefined, true],
])("leaving the app (on a television: %s, configured to go on: %s) pauses: %s", async (...row) => {
  const [isTV, nowPlayingEnabled, isPaused] = row;
  const { film } = await drawFilm({ isTV, pluginConfiguration: { nowPlayingEnabled } });
  // The new state comes first, then the previous one. A television pauses even when configured to
  // go on; elsewhere the setting keeps the film playing. On return it plays in each case.
  film.appStateChange("background", "active");
  expect(film.getState().paused).toBe(isPaused);
  film.appStateChange("active", "background");
  expect(film.getState().paused).toBe(false);
});

test.each([
  [200, false],
  [400, true],
])("a window of %d seconds can be gone back in: %s", async (seekableDuration, canSeek) => {
  const { view, tell } = await drawFilm({
    pluginConfiguration: {
      liveSeekingEnabled: true,
      minimumAllowedSeekableDurationInSeconds: 300,
    },
  });
  // The configured minimum is 300 seconds, so a window of 200 is too short although live seeking
  // is enabled.
  tell({ onVideoProgress: at(0, { isLive: true, seekableDuration }) });
  expect(view().liveSeekingEnabled).toBe(canSeek);
});

test("a film that is left has ended its session", async () => {
  const { heard, unmount } = await drawFilm();
  // Drops what opening the film told, so that only the events of leaving remain, with the
  // session's end before the closing.
  heard();
  await unmount();
  expect(heard()).toEqual(["player_session_end", "player_closed"]);
});
