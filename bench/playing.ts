import type { Browser } from "playwright";
import { countObjects } from "../scripts/objects";
import { median, type OpenPage, openSubject, press, type Subject, untilQuiet } from "./measure";

declare global {
  interface Window {
    /** What filmProbe.js notes inside the page. */
    film: {
      entered: number;
      moving?: number;
      timeUpdates: number;
      commits: number;
      components: number;
    };
  }
}

const ROUNDS = 5;
const FILMS = 10;
const TIME_UPDATES = 20;

/** What it takes to play the films of a rail one after the other. */
export async function measurePlaying(browser: Browser, subject: Subject) {
  const first: number[] = [];
  const second: number[] = [];
  for (let round = 1; round < ROUNDS; round++) {
    const open = await openFilms(browser, subject);
    first.push(await playFilm(open));
    await leaveFilm(open);
    second.push(await playFilm(open));
    await open.close();
  }
  const open = await openFilms(browser, subject);
  first.push(await playFilm(open));
  const drawn = await countDrawn(open);
  await leaveFilm(open);
  const afterOne = await measureMemory(open);
  second.push(await playFilm(open));
  await leaveFilm(open);
  for (let film = 2; film < FILMS; film++) {
    await playFilm(open);
    await leaveFilm(open);
  }
  const afterAll = await measureMemory(open);
  await open.close();
  const { scriptBytes } = open;
  return { first: median(first), second: median(second), drawn, afterOne, afterAll, scriptBytes };
}

async function openFilms(browser: Browser, subject: Subject): Promise<OpenPage> {
  const open = await openSubject(browser, subject, ["bench/probe.js", "bench/filmProbe.js"]);
  await untilQuiet(open);
  for (const key of subject.way ?? []) await press(open, key);
  return open;
}

/** Milliseconds from Enter to the first picture that moves. */
async function playFilm({ page }: OpenPage): Promise<number> {
  await page.keyboard.press("Enter");
  await page.waitForFunction(() => window.film.moving, null, { timeout: 60_000 });
  return page.evaluate(() => (window.film.moving ?? Number.NaN) - window.film.entered);
}

/** Back to the rail, and on to its next film. */
async function leaveFilm(open: OpenPage): Promise<void> {
  const { page } = open;
  await page.keyboard.press("Escape");
  await page.locator("video").waitFor({ state: "detached" });
  await untilQuiet(open);
  await press(open, "ArrowRight");
}

/** What React draws for each time that the playing film tells. */
async function countDrawn({ page }: OpenPage) {
  await page.waitForTimeout(2000);
  await page.evaluate(() => {
    Object.assign(window.film, { timeUpdates: 0, commits: 0, components: 0 });
  });
  await page.waitForFunction((wanted) => window.film.timeUpdates >= wanted, TIME_UPDATES);
  const { timeUpdates, commits, components } = await page.evaluate(() => window.film);
  return { commits: commits / timeUpdates, components: components / timeUpdates };
}

/** The browser also keeps what it has compiled, so the bytes grow for a while; the objects must not. */
async function measureMemory({ devtools }: OpenPage) {
  const objects = await countObjects(devtools);
  const { usedSize } = await devtools.send("Runtime.getHeapUsage");
  return { objects, megabytes: usedSize / 1024 ** 2 };
}
