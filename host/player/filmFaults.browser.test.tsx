/*
 * Plays films in a browser while the demo service spoils chosen answers, and checks whether
 * playback recovers, waits or ends in an error. A test usually sets its faults with `spoil` before
 * `play`, then reads the events that the view has reported. Where a timeout matters, the timers
 * are held and moved by hand. Timers, faults and the service's request log are reset after each
 * test, so that none of them reaches the next.
 */
import { type Fault, ownAddress } from "@sunvale/demo/faults";
import { afterEach, beforeEach, expect, inject, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { PlayerView } from "./PlayerView";
import { faultyFilms } from "./testing/faultyFilms";
import { FILM, fetched, PATIENT, prepareFilms } from "./testing/playFilm";

const service = ownAddress(inject("demoService"), "film-faults");
const { play, spoil, forgetFaults } = faultyFilms<Fault>(service);

/** Waits for the request that gets the fault; only after that may a test advance the time. */
const expectRequest = (path: string) =>
  expect
    .poll(async () => {
      const requests = await (await fetch(`${service}/service/requests`)).json();
      return requests.some((request: { path: string }) => request.path === path);
    }, PATIENT)
    .toBe(true);

/**
 * Only timers are held. `performance.now()` stays real, so it can still be compared with the start
 * times of requests.
 */
const holdTimers = () =>
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] });

beforeEach(prepareFilms);
afterEach(async () => {
  vi.useRealTimers();
  await forgetFaults();
  // A request left in the log would satisfy `expectRequest` in a later test before that test's own
  // request is sent.
  await fetch(`${service}/service/requests`, { method: "DELETE" });
});

test("a film goes on when its subtitles cannot be read", async () => {
  const film = await play(FILM);
  await film.hear("onVideoProgress");
  await spoil({ path: "/media/film/subtitles-es.vtt", answer: "html" });
  film.change({ subtitlesTrackId: film.all("onTracksChanged")[0].textTracks[1].id });
  await film.hear("onTracksChanged", { selectedTextTrack: 1 });
  // An error that may come from subtitles makes `playFilm` drop them and retry instead of failing.
  // The report then lacks the key altogether, hence the check with `in`.
  await expect.poll(() => "selectedTextTrack" in film.all("onTracksChanged").at(-1)).toBe(false);
  film.change({ subtitlesTrackId: null });
  const { currentTime } = film.all("onVideoProgress").at(-1);
  await expect.poll(() => film.all("onVideoProgress").at(-1).currentTime).not.toBe(currentTime);
  expect(film.all("onVideoError")).toEqual([]);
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
  // Waiting fails after 30 seconds, but a buffering event starts that count again, so 60 seconds
  // leave room for a restart. They also show that the error is not reported twice.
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
  // With nothing buffered and no part to skip, a refusal does not count as passing: the first one
  // is fatal, and no timeout has to run out.
  await expect.poll(() => film.all("onVideoError").length).toBe(1);
});

test("an entry without a film fails at once, and one that loses its film may get another", async () => {
  holdTimers();
  const film = await play(FILM);
  film.change({ entry: {} });
  // The view has had a film, so it waits 10 seconds for another address: silent at 9000 ms, an
  // error at 10,000 ms.
  await vi.advanceTimersByTimeAsync(9000);
  expect(film.all("onVideoError")).toEqual([]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(film.all("onVideoError")).toHaveLength(1);

  const hear = vi.fn();
  await render(<PlayerView entry={{}} onVideoError={hear} />);
  // A view that never had a film waits 0 ms, but still by a timer, which fires only when the held
  // time is advanced.
  await vi.advanceTimersByTimeAsync(0);
  expect(hear.mock.calls).toEqual([[{ message: expect.any(String) }]]);
});

test("a film that opens while its server is in trouble starts when the server has recovered", async () => {
  // Four failures exceed the three attempts in `RETRIES`. The film opens because `OPENING_RETRIES`
  // sets no limit and tries about once a second, well within the 30 seconds of patience.
  await spoil({ path: FILM, answer: "busy", times: 4 });
  const film = await play(FILM);
  await film.hear("onVideoProgress");
  expect(film.all("onVideoError")).toEqual([]);
});

// The library itself tries a busy server three times, so a fourth attempt belongs to a new request.
test.each([
  { file: "video-4", answer: "busy", tries: 3 },
  { file: "video-4", answer: "html", tries: 1 },
  { file: "audio-en-4", answer: "html", tries: 1 },
] as const)(
  "a film plays on from its buffer while the server fails: $file $answer",
  async (row) => {
    const path = `/media/film/${row.file}.m4s`;
    await spoil({ path, answer: row.answer });
    const film = await play(FILM);
    const attempts = () => fetched().filter((name) => name.includes(path)).length;
    await expect.poll(attempts, PATIENT).toBeGreaterThan(row.tries);
    await forgetFaults();
    // Only the first buffered range counts, so a gap before second 30 keeps this false. A film
    // that has failed has no video element, and NaN is not above 30 either.
    const isStored = () => Number(document.querySelector("video")?.buffered.end(0)) > 30;
    await expect.poll(isStored, PATIENT).toBe(true);
    expect(film.all("onVideoError")).toEqual([]);
  },
);

test("a film that lacks all its later pieces ends where it stood", async () => {
  await spoil({ path: "/media/film/video-", answer: "missing" });
  // Without an `answer`, these two files are exempt from the fault on the shorter path, so the
  // film can start at 13 and play piece 2.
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
  // Longer than a request's 6-second connection timeout, yet 8 seconds short of the limit at which
  // waiting becomes an error.
  await vi.advanceTimersByTimeAsync(22_000);
  expect(isWaiting()).toBe(true);
  await forgetFaults();
  await expect
    .poll(async () => {
      // The library's next attempt hangs on a held timer, so time must move on with every poll.
      await vi.advanceTimersByTimeAsync(50);
      return film.all("onPlayerResume").length;
    }, PATIENT)
    .toBe(1);
  expect([isWaiting(), film.all("onVideoError")]).toEqual([false, []]);
});

test.each([FILM, "/media/film/video-0.m4s", "/media/film/subtitles-es.m3u8"])(
  "a closed film requests nothing more, also while this fails: %s",
  async (path) => {
    await spoil({ path, answer: "busy" });
    holdTimers();
    const film = await play(FILM, { subtitlesTrackId: "es Español" });
    const attempts = async () => {
      await vi.advanceTimersByTimeAsync(50);
      return fetched().filter((name) => name.includes(path)).length;
    };
    // A second attempt shows that the repeating is under way before the film is closed.
    await expect.poll(attempts, PATIENT).toBeGreaterThan(1);
    await film.unmount();
    const closing = performance.now();
    await vi.advanceTimersByTimeAsync(30_000);
    const requests = performance.getEntriesByType("resource");
    // Counts requests for any address, not only the spoiled one.
    expect(requests.filter(({ startTime }) => startTime > closing)).toEqual([]);
  },
);
