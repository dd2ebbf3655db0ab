import type { Locator } from "playwright";
import { expect, test } from "vitest";
import { type Device, type DeviceName, deviceOpener, SIZES } from "./device";
import { playWithThumb, positionOf } from "./walk";

const open = deviceOpener();

interface Film extends Device {
  video: Locator;
  isPaused: () => Promise<boolean>;
}

async function playFilm(language = "en"): Promise<Film> {
  const device = await open("android", { language });
  const video = await playWithThumb(device);
  return {
    ...device,
    video,
    isPaused: () => video.evaluate((film: HTMLVideoElement) => film.paused),
  };
}

const button = ({ page }: Device, name: string) => page.getByTestId(`transport-button-${name}`);

/** Hidden controls stay in their place and are transparent. */
const isSeen = async (element: Locator) =>
  (await element.count()) > 0 &&
  element.evaluate((each) => {
    for (let part: Element | null = each; part; part = part.parentElement) {
      if (getComputedStyle(part).opacity !== "1") return false;
    }
    return true;
  });

/**
 * Touches an element until it has an effect. On a slow machine the controls may be hidden by then, and the first
 * touch only shows them.
 */
async function touch(target: Locator, answer: () => Promise<boolean>): Promise<void> {
  await expect
    .poll(async () => {
      if (await answer()) return true;
      await target.tap({ timeout: 2000 }).catch(() => {});
      return answer();
    })
    .toBe(true);
}

/** The languages of the film's active audio track and subtitles. */
const languagesOf = ({ page }: Device) =>
  page.evaluate(() => {
    const player = Reflect.get(Reflect.get(window, "kestova"), "player");
    const active = (tracks: { active: boolean; language: string }[]) =>
      tracks.find((track) => track.active)?.language;
    return [active(player.getAudioTracks()), active(player.getTextTracks())];
  });

test("the controls come and go with touches, and a hidden one is only shown by them", async () => {
  const device = await playFilm();
  const { page, video, isPaused } = device;
  const [pause, play] = [button(device, "pause"), button(device, "play")];
  const free = { x: 100, y: 60 };
  const show = async () => {
    if (await isSeen(pause)) return true;
    await page.touchscreen.tap(free.x, free.y);
    return isSeen(pause);
  };
  await expect.poll(show, { interval: 1000 }).toBe(true);
  await device.screenshot("phone-controls");
  await expect.poll(() => isSeen(pause)).toBe(false);
  await pause.tap();
  expect(await isPaused()).toBe(false);
  await expect.poll(() => isSeen(pause)).toBe(true);

  await touch(pause, isPaused);
  const start = await positionOf(video);
  await touch(button(device, "forward"), async () => (await positionOf(video)) > start + 9);
  await touch(play, async () => !(await isPaused()));

  await expect.poll(() => isSeen(pause)).toBe(false);
  await expect.poll(show, { interval: 1000 }).toBe(true);
  expect(device.errors).toEqual([]);
});

test.each(["en", "he"])("a film waits while its languages are chosen, in %s", async (language) => {
  const device = await playFilm(language);
  const { page, press, isPaused } = device;
  const close = page.getByTestId("language-overlay-close");
  const isOpen = async () => (await close.count()) > 0;
  await touch(button(device, "subtitle"), isOpen);
  await expect.poll(isPaused).toBe(true);
  for (const [column, name] of ["Español", "Español"].entries()) {
    await page.getByText(name, { exact: true }).nth(column).tap();
  }
  await expect.poll(() => languagesOf(device)).toEqual(["es", "es"]);
  await device.screenshot(`phone-languages-${language}`);
  await close.tap();
  await expect.poll(isOpen).toBe(false);
  await expect.poll(isPaused).toBe(false);

  await touch(button(device, "subtitle"), isOpen);
  await press("Escape");
  await expect.poll(isOpen).toBe(false);
  await expect.poll(isPaused).toBe(false);
  expect((await device.video.boundingBox())?.width).toBe(SIZES.upright.width);
});

test("a film fills the screen, is locked there, and plays on in its bar until it is closed", async () => {
  const device = await playFilm();
  const { page, press, video, isPaused } = device;
  await device.turn("lying");
  const [pause, prompt] = [button(device, "pause"), page.getByTestId("lock-overlay")];
  const isLocked = async () => (await prompt.count()) > 0;
  await touch(button(device, "lock"), isLocked);
  await device.screenshot("phone-locked");
  const widthOf = async () => (await video.boundingBox())?.width;
  await device.turn("upright");
  await expect.poll(widthOf).toBe(SIZES.upright.width);
  await device.turn("lying");
  await expect.poll(widthOf).toBeGreaterThan(SIZES.upright.width);
  await expect.poll(() => isSeen(pause)).toBe(false);
  await expect.poll(isLocked).toBe(false);
  await page.touchscreen.tap(200, 100);
  await expect.poll(isLocked).toBe(true);
  expect(await isSeen(pause)).toBe(false);
  await touch(prompt, () => isSeen(pause));

  await device.turn("upright");
  // Until then, Back would only leave the full screen.
  await button(device, "maximize").waitFor();
  // Keeps the film from ending on a slow machine.
  await video.evaluate((film: HTMLVideoElement) => {
    film.currentTime = 1;
  });
  await press("Escape");
  await page.getByTestId("docked-player").waitFor();
  await pause.tap();
  await expect.poll(isPaused).toBe(true);
  await device.screenshot("phone-docked");
  await page.getByTestId("docked-player").tap();
  await expect.poll(widthOf).toBe(SIZES.upright.width);
  await press("Escape");
  await device.turn("lying");
  await page.getByTestId("docked-player").tap();
  await button(device, "minimize").waitFor();
  await device.turn("upright");
  await button(device, "maximize").waitFor();
  await press("Escape");
  await button(device, "close").tap();
  await expect.poll(() => video.count()).toBe(0);
  expect(device.errors).toEqual([]);
});

test.each<DeviceName>(["android", "ios"])(
  "a notch neither covers a film's controls nor moves them, on %s",
  async (name) => {
    const device = await open(name, {}, { notch: true });
    const { page } = device;
    const video = await playWithThumb(device);
    const topOf = async (element: Locator) => (await element.boundingBox())?.y ?? 0;
    const distance = async () => (await topOf(button(device, "down"))) - (await topOf(video));
    await expect.poll(distance).toBe(8);
    const title = page.getByTestId("transport-controls").getByText("The Elephant Next Door");
    await touch(button(device, "maximize"), async () => (await title.count()) > 0);
    await expect.poll(() => topOf(title)).toBeGreaterThan(44);
    await device.turn("lying");
    await expect.poll(async () => (await title.boundingBox())?.x).toBeGreaterThan(44);
  },
);
