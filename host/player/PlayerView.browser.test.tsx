import { type Fault, ownAddress } from "@sunvale/demo/faults";
import { useLayoutEffect, useState } from "react";
import { flushSync } from "react-dom";
import { afterEach, beforeEach, expect, inject, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { installHost } from "../current";
import { createMemoryHost } from "../memory";
import { getPagePlayer } from "../pagePlayer";
import type { PlayerViewEvents, PlayerViewProps } from "./contract";
import { PlayerView } from "./PlayerView";

const service = ownAddress(inject("demoService"), "player-view");
const FILM = "/media/film/master.m3u8";
const CHANNEL = "/media/live/master.m3u8";
const entryOf = (path: string) => ({ content: { src: service + path, type: "video/hls" } });

const EVENTS = [
  "onVideoLoad",
  "onVideoProgress",
  "onVideoEnd",
  "onVideoError",
  "onTracksChanged",
  "onPlayerPause",
  "onPlayerResume",
  "onPlayerSeekStart",
  "onPlayerSeekComplete",
] satisfies (keyof PlayerViewEvents)[];
type EventName = (typeof EVENTS)[number];

/** Plays a film and records the view's events. `answer` holds the properties that change once the film is loaded. */
async function play(
  path: string,
  answer: Partial<PlayerViewProps> = {},
  start: Partial<PlayerViewProps> = {},
) {
  const heard: { name: EventName; event: unknown }[] = [];
  let change: (props: Partial<PlayerViewProps>) => void = () => {};
  const listeners = Object.fromEntries(
    EVENTS.map((name) => [
      name,
      (event: unknown) => {
        heard.push({ name, event });
        if (name === "onVideoLoad") change({ inline: true });
      },
    ]),
  );
  function Owner() {
    const [props, setProps] = useState(start);
    change = (next) => setProps((before) => ({ ...before, ...next }));
    // The app does the same: it notes that the film is loaded, and decides on the jump after the next drawing.
    useLayoutEffect(() => {
      if (props.inline) change(answer);
    }, [props.inline]);
    const style = { width: 960, height: 540 };
    return <PlayerView entry={entryOf(path)} style={style} {...listeners} {...props} />;
  }
  const { unmount } = await render(<Owner />);
  const all = (name: EventName) =>
    heard.filter((one) => one.name === name).map(({ event }) => Object(event));
  return {
    heard,
    all,
    unmount,
    change: (props: Partial<PlayerViewProps>) => flushSync(() => change(props)),
    hear: (name: EventName, event = {}) =>
      expect.poll(() => all(name).slice(-1), PATIENT).toEqual([expect.objectContaining(event)]),
  };
}

const PATIENT = { timeout: 30_000 };
/** Allows for about a second, since the film goes on while it reports its position. */
const near = (value: number) => expect.closeTo(value, -0.5);

const spoil = (fault: Fault) =>
  fetch(`${service}/service/faults`, {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ ...fault, origin: service }),
  });

/** Waits for the request that gets the fault; only after that may a test advance the time. */
const expectRequest = (path: string) =>
  expect
    .poll(async () => {
      const requests = await (await fetch(`${service}/service/requests`)).json();
      return requests.some((request: { path: string }) => request.path === path);
    }, PATIENT)
    .toBe(true);

const forgetFaults = () =>
  fetch(`${service}/service/faults?origin=${service}`, { method: "DELETE" });

const holdTimers = () =>
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] });

/** The requested files of films. */
const fetched = () =>
  performance
    .getEntriesByType("resource")
    .map(({ name }) => name)
    .filter((name) => name.includes("/media/"));

beforeEach(async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  performance.clearResourceTimings();
  // Browsers play sound only after a key press, and a viewer has always made one before a film starts.
  await userEvent.keyboard("{Enter}");
});
afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await forgetFaults();
  await fetch(`${service}/service/requests`, { method: "DELETE" });
});

test("a film starts where the listener of its load jumps to, and fetches no earlier part", async () => {
  const film = await play(FILM, { seek: { time: 20, tolerance: 1 } });
  await film.hear("onVideoLoad", { currentTime: 0, duration: 38.2, seekableDuration: 38.2 });
  await film.hear("onPlayerSeekComplete", { seekTime: 20, currentTime: near(20) });
  await film.hear("onPlayerResume");
  await expect
    .poll(() => film.all("onVideoProgress").at(-1).currentTime, PATIENT)
    .toBeGreaterThan(21);
  for (const { currentTime } of film.all("onVideoProgress")) {
    expect(currentTime).toBeGreaterThanOrEqual(20);
  }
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
  expect(film.all("onPlayerPause")).toHaveLength(1);
  film.change({ seek: { time: 5 } });
  await expect
    .poll(() => film.all("onVideoProgress").at(-1).currentTime, PATIENT)
    .toBeCloseTo(6, 0);
});

const named = (language: string, title: string) => ({ id: expect.any(String), language, title });
const SOUNDS = [named("en", "English"), named("es", "Español")];
const SUBTITLES = [...SOUNDS, named("he", "עברית")];

test("tracks that a film selects by itself do not count for the next film", async () => {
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

  performance.clearResourceTimings();
  const next = await play(FILM, { seek: { time: 2 } });
  await next.hear("onTracksChanged", { selectedAudioTrack: 1, selectedTextTrack: 1 });
  await expect.element(line).toBeVisible();
  expect(fetched().filter((name) => name.includes("audio-en"))).toEqual([]);
  next.change({ docked: true });
  await expect.element(line).not.toBeVisible();
  next.change({ audioTrackId: audioTracks[0].id, subtitlesTrackId: null });
  await expect.poll(() => "selectedTextTrack" in next.all("onTracksChanged").at(-1)).toBe(false);
  await next.unmount();

  const last = await play(FILM);
  await last.hear("onTracksChanged", { selectedAudioTrack: 0 });
  expect(last.all("onTracksChanged").at(-1)).not.toHaveProperty("selectedTextTrack");
});

test("subtitles appear as soon as they are chosen, even if the whole video is buffered", async () => {
  const film = await play(FILM, { seek: { time: 8 }, paused: true });
  await film.hear("onTracksChanged", { selectedAudioTrack: 0 });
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

test("without subtitles, foreign lines are translated into the language of the sound", async () => {
  const film = await play("/media/film/recording.m3u8", { seek: { time: 2 } });
  await film.hear("onTracksChanged", { audioTracks: SOUNDS, textTracks: SUBTITLES });
  const [{ audioTracks, ...told }] = film.all("onTracksChanged");
  expect(told).not.toHaveProperty("selectedTextTrack");
  const line = page.getByText("The samovar is ready.");
  await expect.element(line).toBeVisible();
  film.change({ paused: true });
  for (const [index, times] of [0, 1].entries()) {
    film.change({ audioTrackId: audioTracks[1 - index].id });
    await expect.poll(() => line.elements().length).toBe(times);
  }
});

test("a film goes on when its subtitles cannot be read", async () => {
  const film = await play(FILM);
  await film.hear("onVideoProgress");
  await spoil({ path: "/media/film/subtitles-es.vtt", answer: "html" });
  film.change({ subtitlesTrackId: film.all("onTracksChanged")[0].textTracks[1].id });
  await film.hear("onTracksChanged", { selectedTextTrack: 1 });
  await expect.poll(() => "selectedTextTrack" in film.all("onTracksChanged").at(-1)).toBe(false);
  film.change({ subtitlesTrackId: null });
  const { currentTime } = film.all("onVideoProgress").at(-1);
  await expect.poll(() => film.all("onVideoProgress").at(-1).currentTime).not.toBe(currentTime);
  expect(film.all("onVideoError")).toEqual([]);
});

test("a film that the browser refuses to start is reported as paused", async () => {
  const refusal = new DOMException("Touch the page first", "NotAllowedError");
  vi.spyOn(HTMLMediaElement.prototype, "play").mockRejectedValueOnce(refusal);
  const film = await play(FILM);
  await film.hear("onPlayerPause");
  film.change({ paused: true });
  film.change({ paused: false });
  await film.hear("onPlayerResume");
});

test("a channel plays at its edge, and positions count back from there", async () => {
  const channel = await play(CHANNEL);
  const live = { isLive: true, duration: 0 };
  await channel.hear("onVideoLoad", { ...live, currentTime: 0 });
  await channel.hear("onVideoProgress", live);
  expect(channel.all("onVideoProgress").at(-1).currentTime).toBeLessThan(8);
  expect(channel.all("onVideoProgress").at(-1).seekableDuration).toBeGreaterThan(50);
  channel.change({ seek: { time: 40 } });
  await channel.hear("onPlayerSeekComplete", { ...live, seekTime: 40 });
  // While a channel waits for data, it falls a little further behind.
  await channel.hear("onVideoProgress", { currentTime: expect.closeTo(40, -1) });
});

test.each<Fault>([
  { path: FILM, answer: "broken" },
  { path: FILM, answer: "silent" },
  { path: "/media/film/video.m3u8", answer: "silent" },
  { path: "/media/film/video-0.m4s", answer: "silent" },
  { path: "/media/film/audio-en-start.mp4", answer: "broken" },
])("a film that cannot be loaded ends in an error: $path $answer", async (fault) => {
  await spoil(fault);
  holdTimers();

  const film = await play(FILM);
  await expectRequest(fault.path);
  for (let second = 0; second < 60; second++) await vi.advanceTimersByTimeAsync(1000);
  expect(film.all("onVideoError")).toEqual([{ message: expect.any(String) }]);
});

test.each<Fault>([
  { path: FILM, answer: "refused" },
  { path: "/media/film/video-start.mp4", answer: "refused" },
  { path: "/media/film/video-start.mp4", answer: "missing" },
])("a film that its server refuses fails at once: $path $answer", async (fault) => {
  await spoil(fault);
  const film = await play(FILM);
  await expect.poll(() => film.all("onVideoError").length).toBe(1);
});

test("an entry without a film fails at once, and one that loses its film may get another", async () => {
  holdTimers();
  const film = await play(FILM);
  film.change({ entry: {} });
  await vi.advanceTimersByTimeAsync(9000);
  expect(film.all("onVideoError")).toEqual([]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(film.all("onVideoError")).toHaveLength(1);

  const hear = vi.fn();
  await render(<PlayerView entry={{}} onVideoError={hear} />);
  await vi.advanceTimersByTimeAsync(0);
  expect(hear.mock.calls).toEqual([[{ message: expect.any(String) }]]);
});

test("a film that opens while its server is in trouble starts when the server has recovered", async () => {
  await spoil({ path: FILM, answer: "busy", times: 4 });
  const film = await play(FILM);
  await film.hear("onVideoProgress");
  expect(film.all("onVideoError")).toEqual([]);
});

test("a film plays on from its buffer while the server fails", async () => {
  const path = "/media/film/video-4.m4s";
  await spoil({ path, answer: "busy" });
  const film = await play(FILM);
  const attempts = () => fetched().filter((name) => name.includes(path)).length;
  // The library tries each request three times, so a fourth attempt belongs to a new request.
  await expect.poll(attempts, PATIENT).toBeGreaterThan(3);
  await forgetFaults();
  const isStored = () => Number(document.querySelector("video")?.buffered.end(0)) > 30;
  await expect.poll(isStored, PATIENT).toBe(true);
  expect(film.all("onVideoError")).toEqual([]);
});

test.each([
  { piece: "video-0", time: 0, behind: 8 },
  { piece: "video-3", time: 13, behind: 26 },
  { piece: "video-3", time: 17.5, behind: 26 },
  { piece: "video-3", time: 20, behind: 26 },
  { piece: "video-3", time: 25, behind: 26 },
  { piece: "audio-en-2", time: 11, behind: 24 },
])(
  "a film that lacks piece $piece goes on behind it, from $time",
  async ({ piece, time, behind }) => {
    await spoil({ path: `/media/film/${piece}.m4s`, answer: "missing" });
    const film = await play(FILM, { seek: { time } });
    await expect
      .poll(() => film.all("onVideoProgress").at(-1)?.currentTime, PATIENT)
      .toBeGreaterThan(behind);
    expect(film.all("onVideoError")).toEqual([]);
  },
);

test("a film that lacks all its later pieces ends where it stood", async () => {
  await spoil({ path: "/media/film/video-", answer: "missing" });
  for (const file of ["start.mp4", "2.m4s"]) await spoil({ path: `/media/film/video-${file}` });
  const film = await play(FILM, { seek: { time: 13 } });
  await film.hear("onVideoError");
  expect(film.all("onVideoProgress").at(-1)?.currentTime).toBeLessThan(24);
});

test("a film that waits for a lost connection shows that, and goes on when the connection returns", async () => {
  const isWaiting = () => document.querySelector(".film-ring:not([hidden])") !== null;
  const path = "/media/film/video-5.m4s";
  await spoil({ path, answer: "silent" });
  holdTimers();
  const film = await play(FILM, { seek: { time: 31 } });
  await expectRequest(path);
  await vi.advanceTimersByTimeAsync(22_000);
  expect(isWaiting()).toBe(true);
  await forgetFaults();
  await expect
    .poll(async () => {
      await vi.advanceTimersByTimeAsync(50);
      return film.all("onPlayerResume").length;
    }, PATIENT)
    .toBe(1);
  expect([isWaiting(), film.all("onVideoError")]).toEqual([false, []]);
});

test("another source replaces the film, and a removed view leaves nothing on the page", async () => {
  const film = await play(FILM);
  await film.hear("onPlayerResume");
  film.change({ entry: entryOf(CHANNEL) });
  await film.hear("onVideoProgress", { isLive: true });
  expect(document.querySelectorAll("video")).toHaveLength(1);
  const early = await play(FILM);
  await early.unmount();
  await film.unmount();
  const told = film.heard.length;
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect([document.querySelector("video"), getPagePlayer()]).toEqual([null, undefined]);
  expect([film.heard.length, early.heard.length]).toEqual([told, 0]);
});
