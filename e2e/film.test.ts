import { isDeepStrictEqual } from "node:util";
import type { Fault } from "@sunvale/demo/faults";
import type { Locator } from "playwright";
import { expect, onTestFinished, test } from "vitest";
import { countObjects } from "../scripts/objects";
import { type Device, type DeviceName, deviceOpener } from "./device";
import { openSection } from "./sections";
import { marked, move, positionOf, sendLink, walkToFilm } from "./walk";

const open = deviceOpener();

interface Film extends Device {
  /** The id of the cell that opens it. */
  cell: string | null;
  video: Locator;
}

async function openRail(number: number, name: DeviceName = "android_tv"): Promise<Film> {
  const device = await open(name);
  const cell = await walkToFilm(device, number);
  return { ...device, cell, video: device.page.locator("video") };
}

/** Records the times of all film pictures shown from now on, and the position at which each film was closed. */
const watchFilms = ({ page }: Device) =>
  page.evaluateHandle(() => {
    const seen = { pictures: [] as number[], left: [] as number[] };
    const watch = (video: HTMLVideoElement) =>
      video.requestVideoFrameCallback((_now, { mediaTime }) => {
        seen.pictures.push(mediaTime);
        watch(video);
      });
    const onLoad = ({ target }: Event) => target instanceof HTMLVideoElement && watch(target);
    addEventListener("loadstart", onLoad, { capture: true });
    addEventListener("hostevent", (event) => {
      const { name, payload } = Reflect.get(event, "detail");
      if (name === "player_closed") seen.left.push(payload.current_position);
    });
    return seen;
  });

/** Reads a value until it no longer changes. */
async function settled<Value>(read: () => Promise<Value>, interval = 300): Promise<Value> {
  let value = await read();
  const rests = async () => {
    const before = value;
    value = await read();
    return isDeepStrictEqual(before, value);
  };
  await expect.poll(rests, { interval }).toBe(true);
  return value;
}

test("a film plays, and Back returns to its cell at the same place", async () => {
  const device = await openRail(5);
  const { page, press, focus, errors, cell, video } = device;
  const title = page.getByText("Aunt Petra Does Not Retire").last();
  const place = await settled(() => title.boundingBox());
  const watched = await watchFilms(device);
  const told: string[] = [];
  page.on("console", (message) => told.push(message.text()));

  await press("Enter");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(2);
  expect(await focus()).toMatch(/controls/);
  await device.screenshot("film");

  await press("Escape");
  await expect.poll(focus).toBe(cell);
  expect(await video.count()).toBe(0);
  const { x = 0, y = 0 } = place ?? {};
  // Positions may contain fractions of a pixel.
  const near = { x: expect.closeTo(x, -0.3), y: expect.closeTo(y, -0.3) };
  expect(await settled(() => title.boundingBox())).toMatchObject(near);
  await expect.poll(() => marked(device)).toBe(1);
  // The app reports the film's position to the second.
  const { pictures, left } = await watched.jsonValue();
  expect(pictures.length).toBeGreaterThan(10);
  expect(left).toEqual([expect.closeTo(pictures.at(-1) ?? 0, -0.3)]);
  expect(errors).toEqual([]);
  // What the service lacks is told, but not what happens with each film.
  expect(told.join()).toContain("Could not find plugin");
  expect(told.join()).not.toMatch(/deprecated|next feed|isDataValid/);
});

test("a film goes on where it was left, and its end leads back", async () => {
  const device = await openRail(6, "samsung_tv");
  const watched = await watchFilms(device);
  await device.press("Enter");
  await device.video.waitFor();
  await expect.poll(device.focus).toBe(device.cell);
  const { pictures, left } = await watched.jsonValue();
  expect(Math.min(...pictures)).toBeCloseTo(33, 0);
  expect(left).toEqual([expect.closeTo(38.2, 0)]);
});

test("a film goes on where it was after a link that leads nowhere, and is still kept for later", async () => {
  const device = await openRail(5, "samsung_tv");
  const { press, focus, cell, video } = device;
  const watchUntil = async (position: number) => {
    await video.evaluate((film: HTMLVideoElement, time) => {
      film.currentTime = time;
    }, position - 1);
    await expect.poll(() => positionOf(video)).toBeGreaterThan(position);
  };
  await press("Enter");
  await watchUntil(20);
  await sendLink(device, "sunvale://nobody");
  await video.waitFor({ state: "detached" });
  await expect.poll(() => positionOf(video)).toBeGreaterThan(20);
  await watchUntil(28);
  await press("Escape");
  await expect.poll(focus).toBe(cell);
  await press("Enter");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(28);
});

test("a film that loads slowly plays, and one that fails shows a message and closes", async () => {
  const device = await openRail(5);
  const { page, press, focus, service, cell, video } = device;
  const spoil = (fault: Fault) => service.faults.splice(0, 1, fault);
  onTestFinished(() => void service.faults.splice(0));

  spoil({ path: "/media/", delay: 1500 });
  await press("Enter");
  const ring = page.locator(".film-ring");
  const isSeen = () => ring.evaluate((element) => getComputedStyle(element).opacity === "1");
  await expect.poll(isSeen).toBe(true);
  await device.screenshot("film-awaited");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(0.5);
  await press("Escape");
  await expect.poll(focus).toBe(cell);

  // The clock runs only while the test waits, so that the message cannot disappear unseen.
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 1000);
  const afterAWhile = <Value>(read: () => Promise<Value>) =>
    expect.poll(async () => {
      await page.clock.runFor(500);
      return read();
    });
  for (const answer of ["missing", "refused", "broken", "silent"] as const) {
    spoil({ path: "/media/", answer });
    await press("Enter");
    await afterAWhile(() => page.getByText("Cannot play stream").isVisible()).toBe(true);
    await afterAWhile(focus).toBe(cell);
  }
});

test("a channel plays at its edge", async () => {
  const device = await open("web");
  const { page, press, focus } = device;
  await openSection(device, "live");
  await page.getByText("Sunvale One").first().waitFor();
  const channel = await move(device, "ArrowDown");
  await press("Enter");
  await expect.poll(() => positionOf(page.locator("video"))).toBeGreaterThan(0);
  const secondsBehind = await page.evaluate(() => {
    const player = Reflect.get(Reflect.get(window, "kestova"), "player");
    return player.isLive() && player.seekRange().end - player.getMediaElement().currentTime;
  });
  expect(secondsBehind).toBeLessThan(10);
  await press("Escape");
  await expect.poll(focus).toBe(channel);
});

/**
 * Waits until a screen is drawn whole: it draws what is out of sight last. A busy machine needs longer for the same
 * number of frames.
 */
const drawnWhole = ({ page }: Device) =>
  page.evaluate(async () => {
    let drawn = 0;
    for (let rest = 60; rest > 0; rest--) {
      await new Promise(requestAnimationFrame);
      const now = document.querySelectorAll("*").length;
      if (now !== drawn) rest = 60;
      drawn = now;
    }
  });

test("ten films one after the other leave nothing behind", async () => {
  const device = await openRail(5);
  const { page, press, focus, video } = device;
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Performance.enable");
  const playTwo = async () => {
    for (const onwards of ["ArrowRight", "ArrowLeft"]) {
      const cell = await focus();
      await press("Enter");
      await expect.poll(() => positionOf(video)).toBeGreaterThan(0);
      await press("Escape");
      await expect.poll(focus).toBe(cell);
      expect(await video.count()).toBe(0);
      await move(device, onwards);
    }
  };
  const objects: number[] = [];
  const listeners: number[] = [];
  for (let two = 0; two < 5; two++) {
    await playTwo();
    await drawnWhole(device);
    objects.push(await countObjects(devtools));
    const { metrics } = await devtools.send("Performance.getMetrics");
    listeners.push(metrics.find(({ name }) => name === "JSEventListeners")?.value ?? Number.NaN);
  }
  // Data that is preloaded meanwhile comes only once. A film that is not released costs a thousand objects and seven
  // listeners each time.
  expect(usualGrowth(objects)).toBeLessThan(1000);
  expect(usualGrowth(listeners)).toBeLessThan(7);
});

/** The usual growth between counts, without the one or two times at which something else was loaded. */
function usualGrowth(counts: number[]): number {
  const growths = counts.slice(1).map((count, index) => count - (counts[index] ?? 0));
  return growths.sort((one, other) => one - other)[1] ?? Number.NaN;
}
