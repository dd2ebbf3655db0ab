/*
 * Plays films and a live channel from the demo service in a real browser and checks what the
 * player view reports. A test starts a film with play, waits for an event with hear, passes new
 * props with change, and reads the reports so far with all. The viewer's choice of languages
 * outlives a film, so tests that turn subtitles on turn them off again before they end.
 */
import { afterEach, beforeEach, expect, inject, test, vi } from "vitest";
import { page } from "vitest/browser";
import { getHost, installHost } from "../current";
import { createMemoryHost } from "../memory";
import { getPagePlayer } from "../pagePlayer";
import { CHOSEN_LANGUAGES, type PlayerViewProps } from "./contract";
import { entryOf, FILM, fetched, near, PATIENT, playFilm, prepareFilms } from "./testing/playFilm";

const service = inject("demoService");
const CHANNEL = "/media/live/master.m3u8";
/**
 * The answer holds the props set in reply to the film's load, start those that the view has from
 * the beginning.
 */
const play = (path: string, answer?: Partial<PlayerViewProps>, start?: Partial<PlayerViewProps>) =>
  playFilm(service + path, answer, start);

beforeEach(prepareFilms);
afterEach(() => vi.restoreAllMocks());

test("a film starts where the listener of its load jumps to, and fetches no earlier part", async () => {
  const film = await play(FILM, { seek: { time: 20, tolerance: 1 } });
  await film.hear("onPlayerSessionStart");
  await film.hear("onVideoLoad", { currentTime: 0, duration: 38.2, seekableDuration: 38.2 });
  await film.hear("onPlayerSeekComplete", { seekTime: 20, currentTime: near(20) });
  await film.hear("onPlayerResume");
  await expect
    .poll(() => film.all("onVideoProgress").at(-1).currentTime, PATIENT)
    .toBeGreaterThan(21);
  for (const { currentTime } of film.all("onVideoProgress")) {
    expect(currentTime).toBeGreaterThanOrEqual(20);
  }
  // Parts before the jump must not be requested at all. The pattern wants a single digit between
  // dash and dot, so video-10.m4s does not match.
  expect(fetched().some((name) => /video-[012]\.m4s/.test(name))).toBe(false);
});

test("a film pauses, jumps, ends, and plays again when the viewer jumps back", async () => {
  const film = await play(FILM);
  await film.hear("onPlayerResume");
  film.change({ paused: true });
  await film.hear("onPlayerPause");
  film.change({ seek: { time: 36 } });
  await film.hear("onPlayerSeekStart", { seekTime: 36 });
  await film.hear("onPlayerSeekComplete", { seekTime: 36, currentTime: near(36) });
  film.change({ paused: false });
  await film.hear("onVideoEnd");
  // A browser also fires pause when a video reaches its end. That one is not passed on, so the
  // viewer's own pause remains the only one.
  expect(film.all("onPlayerPause")).toHaveLength(1);
  // The position must then be seen between 5.5 and 6.5, where a film that stood still at 5 after
  // the jump would never arrive.
  film.change({ seek: { time: 5 } });
  await expect
    .poll(() => film.all("onVideoProgress").at(-1).currentTime, PATIENT)
    .toBeCloseTo(6, 0);
});

test("a pause just as the film starts is not taken back by the browser's late report", async () => {
  const film = await play(FILM, { paused: true });
  // At readyState 4 the browser can play without waiting for data, so its report of the start may
  // come after the pause that follows at once.
  const isReady = () => document.querySelector("video")?.readyState === 4;
  await expect.poll(isReady, PATIENT).toBe(true);
  film.change({ paused: false });
  film.change({ paused: true });
  await film.hear("onPlayerPause");
  expect(film.all("onPlayerResume")).toEqual([]);
});

const named = (language: string, title: string) => ({ id: expect.any(String), language, title });
const SOUNDS = [named("en", "English"), named("es", "Español")];
/**
 * Tests refer to tracks by their index in these lists: 0 is English, 1 Spanish and, for subtitles,
 * 2 Hebrew.
 */
const SUBTITLES = [...SOUNDS, named("he", "עברית")];

test("tracks that a film selects by itself do not count for the next film", async () => {
  // Spanish comes first: if its automatic selection counted as a choice, the second round would
  // report track 1 instead of 0.
  for (const [language, selectedAudioTrack] of [
    ["es", 1],
    ["en", 0],
  ] as const) {
    installHost(createMemoryHost({ os: "android", isTV: true, language }));
    const film = await play(FILM, {}, { enableAutoAudioTrackSelection: true });
    await film.hear("onTracksChanged", { selectedAudioTrack });
    // The app returns the tracks that the view reports as its own choice.
    const [{ audioTracks }] = film.all("onTracksChanged");
    film.change({ audioTrackId: audioTracks[selectedAudioTrack].id });
    await film.unmount();
  }
});

test("the viewer's choice of sound and subtitles holds for the next film, also without subtitles", async () => {
  const film = await play(FILM, { seek: { time: 2 } });
  await film.hear("onTracksChanged", { audioTracks: SOUNDS, textTracks: SUBTITLES });
  const [{ audioTracks, textTracks, ...selected }] = film.all("onTracksChanged");
  expect(selected).toEqual({ selectedAudioTrack: 0 });
  film.change({ audioTrackId: audioTracks[1].id, subtitlesTrackId: textTracks[1].id });
  await film.hear("onTracksChanged", { selectedAudioTrack: 1, selectedTextTrack: 1 });
  const line = page.getByText("Cada tarde");
  await expect.element(line).toBeVisible();
  await film.unmount();

  // Forgets the requests of the first film, which began with English sound, so the check below
  // sees only those of the next one.
  performance.clearResourceTimings();
  const next = await play(FILM, { seek: { time: 2 } });
  await next.hear("onTracksChanged", { selectedAudioTrack: 1, selectedTextTrack: 1 });
  await expect.element(line).toBeVisible();
  expect(fetched().filter((name) => name.includes("audio-en"))).toEqual([]);
  next.change({ docked: true });
  await expect.element(line).not.toBeVisible();
  next.change({ audioTrackId: audioTracks[0].id, subtitlesTrackId: null });
  // The key itself has to be gone; one with the value undefined would still count as present.
  await expect.poll(() => "selectedTextTrack" in next.all("onTracksChanged").at(-1)).toBe(false);
  await next.unmount();

  const last = await play(FILM);
  await last.hear("onTracksChanged", { selectedAudioTrack: 0 });
  expect(last.all("onTracksChanged").at(-1)).not.toHaveProperty("selectedTextTrack");
});

test("a film has the subtitles that the viewer chose before the app was started again", async () => {
  const { namespace, text } = CHOSEN_LANGUAGES;
  // Stands for an earlier run of the app: the choice is in storage before the film starts.
  await getHost().localStorage.setItem(text, "he", namespace);
  const film = await play(FILM);
  await film.hear("onTracksChanged", { selectedTextTrack: 2 });
  film.change({ subtitlesTrackId: null });
});

test("subtitles appear as soon as they are chosen, even if the whole video is buffered", async () => {
  const film = await play(FILM, { seek: { time: 8 }, paused: true });
  await film.hear("onTracksChanged", { selectedAudioTrack: 0 });
  // One range that reaches the end of the 38.2 seconds leaves no later video to load, so the
  // subtitles have to be fetched for their own sake.
  const isStored = () => {
    const buffered = document.querySelector("video")?.buffered;
    return buffered?.length === 1 && buffered.end(0) > 38;
  };
  await expect.poll(isStored, PATIENT).toBe(true);
  const [{ textTracks }] = film.all("onTracksChanged");
  film.change({ subtitlesTrackId: textTracks[0].id });
  await expect.element(page.getByText("It may begin at sea")).toBeVisible();
  film.change({ subtitlesTrackId: null });
});

test("subtitles lie on the small picture of an upright phone", async () => {
  const film = await play(FILM, { seek: { time: 8 }, paused: true });
  await film.hear("onTracksChanged");
  film.change({ subtitlesTrackId: film.all("onTracksChanged")[0].textTracks[0].id });
  film.change({ style: { width: 400, height: 800 } });
  const line = page.getByText("It may begin at sea");
  await expect.element(line).toBeVisible();
  const placeOf = (part: Element | null) => part?.getBoundingClientRect() ?? new DOMRect();
  // The picture is 225 pixels high, in the middle of the video element.
  const fromMiddle = () =>
    placeOf(line.element()).bottom - placeOf(document.querySelector("video")).top - 400;
  // A 16:9 picture 400 wide is 225 high and reaches 112.5 below the middle of the element, which
  // lies at 400. The bottom of the line must be inside that lower half.
  await expect.poll(fromMiddle).toBeLessThan(112);
  expect(fromMiddle()).toBeGreaterThan(0);
  film.change({ subtitlesTrackId: null });
});

test("without subtitles, foreign lines are translated into the language of the sound", async () => {
  const film = await play("/media/film/recording.m3u8", { seek: { time: 2 } });
  await film.hear("onTracksChanged", { audioTracks: SOUNDS, textTracks: SUBTITLES });
  const [{ audioTracks, ...told }] = film.all("onTracksChanged");
  expect(told).not.toHaveProperty("selectedTextTrack");
  const line = page.getByText("The samovar is ready.");
  await expect.element(line).toBeVisible();
  // Holds the film at this moment, so that the line disappears because of the sound and not
  // because its time is over.
  film.change({ paused: true });
  // First comes Spanish sound, track 1, where the line must be gone (0 elements), then English,
  // track 0, where it is back (1).
  for (const [index, times] of [0, 1].entries()) {
    film.change({ audioTrackId: audioTracks[1 - index].id });
    await expect.poll(() => line.elements().length).toBe(times);
  }
});

test("a film that the browser refuses to start is reported as paused", async () => {
  const refusal = new DOMException("Touch the page first", "NotAllowedError");
  vi.spyOn(HTMLMediaElement.prototype, "play").mockRejectedValueOnce(refusal);
  const film = await play(FILM);
  await film.hear("onPlayerPause");
  // The paused prop was still false after the refusal, so it has to become true before false can
  // ask for a start again.
  film.change({ paused: true });
  film.change({ paused: false });
  await film.hear("onPlayerResume");
});

test("a channel plays at its edge, and positions count back from there", async () => {
  const channel = await play(CHANNEL);
  const live = { isLive: true, duration: 0 };
  await channel.hear("onVideoLoad", { ...live, currentTime: 0 });
  await channel.hear("onVideoProgress", live);
  // For a channel, currentTime counts the seconds behind the live edge, so a small number means
  // close to it.
  expect(channel.all("onVideoProgress").at(-1).currentTime).toBeLessThan(8);
  expect(channel.all("onVideoProgress").at(-1).seekableDuration).toBeGreaterThan(50);
  // Goes back to 40 seconds behind the edge. The closeTo(40, -1) below accepts a difference of
  // less than 5, so 35 to 45.
  channel.change({ seek: { time: 40 } });
  await channel.hear("onPlayerSeekComplete", { ...live, seekTime: 40 });
  // While a channel waits for data, it falls a little further behind.
  await channel.hear("onVideoProgress", { currentTime: expect.closeTo(40, -1) });
});

test("another source replaces the film, and a removed view leaves nothing on the page", async () => {
  const film = await play(FILM);
  await film.hear("onPlayerResume");
  film.change({ entry: entryOf(service + CHANNEL) });
  await film.hear("onVideoProgress", { isLive: true });
  expect(document.querySelectorAll("video")).toHaveLength(1);
  // Removed without waiting for any of its events, while its loading may still be under way.
  const early = await play(FILM);
  await early.unmount();
  await film.unmount();
  // Counted once both views are gone; a second later the numbers must be the same, so no late
  // event has reached a listener.
  const told = [film.heard.length, early.heard.length];
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect([document.querySelector("video"), getPagePlayer()]).toEqual([null, undefined]);
  expect([film.heard.length, early.heard.length]).toEqual(told);
});
