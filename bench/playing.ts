import { setTimeout as wait } from "node:timers/promises";
import type { Browser, Page } from "playwright";
import { countObjects } from "../scripts/objects";
import { median, type OpenPage, openSubject, press, type Subject, untilQuiet } from "./measure";

declare global {
  interface Window {
    /** The values that filmProbe.js records in the page. */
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
/** As many time updates as occur before the controls are hidden. */
const TIME_UPDATES = 12;
const CONTROLS = "[data-testid$=transport-controls]";

/** Milliseconds from Enter to the first moving picture, when the focus has rested on the film for the given time. */
export async function measureFirstFilm(browser: Browser, subject: Subject, rest: number) {
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const open = await openFilms(browser, subject);
    await wait(rest);
    times.push(await playFilm(open));
    await open.close();
  }
  return median(times);
}

/** Plays ten films of one rail, one after the other. */
export async function measureFilms(browser: Browser, subject: Subject) {
  const open = await openFilms(browser, subject);
  await playFilm(open);
  const controls = await measureControls(open);
  await leaveFilm(open);
  const afterOne = await measureMemory(open);
  const times: number[] = [];
  for (let film = 1; film < FILMS; film++) {
    times.push(await playFilm(open));
    await leaveFilm(open);
  }
  const afterAll = await measureMemory(open);
  await open.close();
  return { next: median(times), controls, afterOne, afterAll, scriptBytes: open.scriptBytes };
}

/** Opens the page with the focus on the first film. The keys on the way keep the app from preloading it. */
async function openFilms(browser: Browser, subject: Subject): Promise<OpenPage> {
  const open = await openSubject(browser, subject, ["bench/probe.js", "bench/filmProbe.js"]);
  await open.page.waitForFunction(() => document.documentElement.dataset.focus);
  for (const key of subject.way ?? []) await press(open, key);
  for (let step = 0; step < 10; step++) {
    await press(open, step % 2 ? "ArrowLeft" : "ArrowRight");
    await wait(300);
  }
  return open;
}

/** Milliseconds from Enter to the first picture that moves. */
async function playFilm({ page }: OpenPage): Promise<number> {
  await page.keyboard.press("Enter");
  await page.waitForFunction(() => window.film.moving, null, { timeout: 60_000 });
  return page.evaluate(() => (window.film.moving ?? Number.NaN) - window.film.entered);
}

/** Goes back to the rail, and on to its next film. */
async function leaveFilm(open: OpenPage): Promise<void> {
  const { page } = open;
  await page.keyboard.press("Escape");
  await page.locator("video").waitFor({ state: "detached" });
  await untilQuiet(open);
  await press(open, "ArrowRight");
}

/** The script time of a playing film with hidden and with shown controls, and the time until a key shows them. */
async function measureControls(open: OpenPage) {
  const { page } = open;
  const controls = page.locator(CONTROLS);
  await controls.waitFor({ state: "detached" });
  const hidden = await countDrawn(open);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    times.push(...(await press(open, "ArrowUp")));
    await rewind(page);
    await controls.waitFor({ state: "detached" });
    await wait(500);
  }
  await press(open, "ArrowUp");
  return { hidden, shown: await countDrawn(open), firstFrame: median(times) };
}

/** The number of components drawn per time update of the playing film. */
async function countDrawn({ page }: OpenPage) {
  await rewind(page);
  await wait(1000);
  await forgetDrawn(page);
  await page.waitForFunction((wanted) => window.film.timeUpdates >= wanted, TIME_UPDATES);
  const { timeUpdates, commits, components } = await page.evaluate(() => window.film);
  return { commits: commits / timeUpdates, components: components / timeUpdates };
}

/** Rewinds the film, since one that has ended sends no more time updates. */
const rewind = (page: Page) =>
  page.locator("video").evaluate((film: HTMLVideoElement) => {
    film.currentTime = 0;
  });

const forgetDrawn = (page: Page) =>
  page.evaluate(() => {
    Object.assign(window.film, { timeUpdates: 0, commits: 0, components: 0 });
  });

/** The number of components drawn in each second of the countdown to the next film. */
export async function measureCountdown(browser: Browser, subject: Subject) {
  const open = await openFilms(browser, subject);
  await playFilm(open);
  const { page } = open;
  await page.locator("video").evaluate((film: HTMLVideoElement) => {
    film.currentTime = film.duration - 16;
  });
  const reach = (seconds: number) => page.getByText(`Up next in ${seconds}`).waitFor();
  await reach(12);
  await forgetDrawn(page);
  await reach(4);
  const { commits, components } = await page.evaluate(() => window.film);
  await open.close();
  return { commits: commits / 8, components: components / 8 };
}

/** Compiled code makes the bytes grow for a while; the number of objects must not grow. */
async function measureMemory({ devtools }: OpenPage) {
  const objects = await countObjects(devtools);
  const { usedSize } = await devtools.send("Runtime.getHeapUsage");
  return { objects, megabytes: usedSize / 1024 ** 2 };
}
