/*
 * Checks that a film with one missing piece of video or sound plays on behind the gap without an
 * error. Each row starts at a given time and waits until the reported position has passed
 * `behind`.
 */
import { type Fault, ownAddress } from "@sunvale/demo/faults";
import { afterEach, beforeEach, expect, inject, test } from "vitest";
import { faultyFilms } from "./testing/faultyFilms";
import { FILM, PATIENT, prepareFilms } from "./testing/playFilm";

const service = ownAddress(inject("demoService"), "film-gaps");
const { play, spoil, forgetFaults } = faultyFilms<Fault>(service);

beforeEach(prepareFilms);
afterEach(async () => void (await forgetFaults()));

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
    // A missing piece of sound is widened to the whole video pieces it touches, because the
    // library skips only those.
    await spoil({ path: `/media/film/${piece}.m4s`, answer: "missing" });
    const film = await play(FILM, { seek: { time } });
    await expect
      .poll(() => film.all("onVideoProgress").at(-1)?.currentTime, PATIENT)
      .toBeGreaterThan(behind);
    expect(film.all("onVideoError")).toEqual([]);
  },
);
