/*
 * Plays films and a channel in a browser and works their controls with keys and a pointer.
 * `playFilm` walks to a film, opens it and waits until it runs with its controls shown. Since the
 * controls hide by themselves, the helpers repeat their step until the focus or the bar is as
 * expected, and a key that must hit a certain button is sent inside the page. The results are read
 * from the video element, the focus and the player's tracks.
 */
import type { Locator } from "playwright";
import { expect, test } from "vitest";
import { type Device, type DeviceName, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, positionOf, walkToFilm } from "./walk";

const open = deviceOpener();

const BUTTON = {
  play: "player-controls-list--togglePlayPause",
  rewind: "player-controls-list--rewind",
  forward: "player-controls-list--forward",
  back: "player-controls-back",
  languages: "player-controls-subtitles",
};

/**
 * `cell` is the id that had the focus before the film opened; leaving the film must lead back to
 * it.
 */
interface Film extends Device {
  cell: string | null;
  video: Locator;
}

async function playFilm(name: DeviceName, language = "en"): Promise<Film> {
  const device = await open(name, { language });
  const { page, press } = device;
  const cell = await walkToFilm(device, 5, language === "he" ? "ArrowLeft" : "ArrowRight");
  await press("Enter");
  const video = page.locator("video");
  // A position above zero shows that the film really plays, not just that its element exists.
  await expect.poll(() => positionOf(video)).toBeGreaterThan(0);
  await showControls(device);
  return { ...device, cell, video };
}

/**
 * Shows the controls. A film starts with them, but on a slow machine they may be hidden again before the test looks.
 */
async function showControls({ page }: Device): Promise<void> {
  const isShown = () =>
    page.evaluate((button) => {
      const { focus } = document.documentElement.dataset;
      // These two ids have the focus while the controls are hidden. With any other focus no key is
      // sent, since Enter would activate whatever button has it.
      if (focus !== "transport-controls" && focus !== "player") return focus === button;
      for (const type of ["keydown", "keyup"]) {
        dispatchEvent(new KeyboardEvent(type, { key: "Enter" }));
      }
      // Enter has only just been sent, so the next poll finds out whether the controls came.
      return false;
    }, BUTTON.play);
  await expect.poll(isShown).toBe(true);
}

/**
 * Presses a key until the focus is on the element. On a slow machine the controls may be hidden by then, and the
 * first key only shows them.
 */
async function moveTo(device: Device, key: string, id: string | RegExp): Promise<void> {
  // Every poll presses the key before it looks, so at least one press goes out even if the focus
  // is there already.
  await expect.poll(() => move(device, key)).toMatch(id);
}

/**
 * Moves the focus to a button with the key, and presses Enter. The check of the focus and the press are one step in
 * the page, or the controls could be hidden in between.
 */
async function choose(device: Device, id: string, key = "Enter"): Promise<void> {
  const press = () =>
    device.page.evaluate((button) => {
      if (document.documentElement.dataset.focus !== button) return false;
      for (const type of ["keydown", "keyup"]) {
        dispatchEvent(new KeyboardEvent(type, { key: "Enter" }));
      }
      return true;
    }, id);
  await expect
    .poll(async () => {
      // The button may have the focus already, in which case a move would lead away from it.
      if (await press()) return true;
      // With the default key, Enter brings hidden controls back with the focus on play, and the
      // second attempt then presses that button.
      await move(device, key);
      return press();
    })
    .toBe(true);
}

/** Finds the bar between the two times, which are there only while the controls are shown. */
async function findBar(device: Device) {
  const times = device.page.getByText(/^\d\d:\d\d$/);
  const measure = () =>
    times.evaluateAll(([first, last]) => {
      if (!first || !last) return undefined;
      // The bar begins where the first time ends and stops where the last one begins: with edges
      // at 100 and 860, it spans 760 pixels.
      const { right: left, top, height } = first.getBoundingClientRect();
      return { left, right: last.getBoundingClientRect().left, y: top + height / 2 };
    });
  // The controls may hide between showing and measuring, so both are repeated until the times are
  // found.
  for (;;) {
    await showControls(device);
    const bar = await measure();
    if (bar) return bar;
  }
}

const isPaused = (video: Locator) => video.evaluate((film: HTMLVideoElement) => film.paused);

/** The languages of the film's active audio track and subtitles. */
const languagesOf = ({ page }: Device) =>
  page.evaluate(() => {
    const player = Reflect.get(Reflect.get(window, "kestova"), "player");
    const active = (tracks: { active: boolean; language: string }[]) =>
      tracks.find((track) => track.active)?.language;
    // Audio comes first, then subtitles; an entry is undefined when no track of its kind is
    // active.
    return [active(player.getAudioTracks()), active(player.getTextTracks())];
  });

// Hebrew is read from the right, so the keys that lead onwards and back change places.
test.each([
  { language: "en", onwards: "ArrowRight", back: "ArrowLeft" },
  { language: "he", onwards: "ArrowLeft", back: "ArrowRight" },
])("controls come and go, and offer the film's languages, in $language", async (row) => {
  const { language, onwards, back } = row;
  const device = await playFilm("android_tv", language);
  const { page, press, focus, screenshot, video, cell } = device;
  const controls = page.getByTestId("vod-transport-controls");
  await screenshot(`controls-${language}`);
  await expect.poll(focus).toBe("transport-controls");
  expect(await controls.count()).toBe(0);

  await press("Enter");
  await expect.poll(focus).toBe(BUTTON.play);
  // The Enter that shows the controls must not pause the film as well.
  expect(await isPaused(video)).toBe(false);
  await moveTo(device, onwards, BUTTON.forward);
  await choose(device, BUTTON.languages, onwards);
  await expect.poll(focus).toMatch(/--text-sub:Off$/);
  await expect.poll(() => isPaused(video)).toBe(true);
  for (const track of [/--text-en/, /--text-es/]) await moveTo(device, "ArrowDown", track);
  await press("Enter");
  // Down continues from the subtitles into the audio tracks of the same overlay.
  for (const track of [/--audio-en/, /--audio-es/]) await moveTo(device, "ArrowDown", track);
  await press("Enter");
  await expect.poll(() => languagesOf(device)).toEqual(["es", "es"]);
  await screenshot(`languages-${language}`);
  await moveTo(device, back, "language-overlay-close");
  await moveTo(device, onwards, /--audio-es/);

  // The first Escape closes the languages and resumes the film, the second leaves it.
  await press("Escape");
  await expect.poll(focus).toBe("transport-controls");
  await expect.poll(() => isPaused(video)).toBe(false);
  await press("Escape");
  await expect.poll(focus).toBe(cell);
  expect(device.errors).toEqual([]);
});

test("buttons and keys lead through a film, and the bar tells where it is", async () => {
  const device = await playFilm("android_tv");
  const { page, press, video } = device;
  await choose(device, BUTTON.play);
  await expect.poll(() => isPaused(video)).toBe(true);
  // Read while paused, so that the film's own progress does not blur the jumps.
  const start = await positionOf(video);
  await moveTo(device, "ArrowRight", BUTTON.forward);
  await press("Enter");
  // Zero digits allow a difference below half a second: from 12.3, anything between 21.8 and 22.8
  // passes.
  await expect.poll(() => positionOf(video)).toBeCloseTo(start + 10, 0);
  await moveTo(device, "ArrowLeft", BUTTON.play);
  await moveTo(device, "ArrowLeft", BUTTON.rewind);
  await press("Enter");
  await expect.poll(() => positionOf(video)).toBeCloseTo(start, 0);

  // The page itself releases the key, since the test might react only after the film has ended.
  await video.evaluate(async (film: HTMLVideoElement, until) => {
    const send = (type: string) =>
      dispatchEvent(new KeyboardEvent(type, { key: "MediaFastForward" }));
    send("keydown");
    while (film.currentTime < until) await new Promise(requestAnimationFrame);
    send("keyup");
  }, start + 19);

  const seconds = async (text: Locator) => {
    // "01:05" becomes 65 seconds.
    const [minutes = 0, rest = 0] = ((await text.textContent()) ?? "").split(":").map(Number);
    return minutes * 60 + rest;
  };
  const times = page.getByText(/^\d\d:\d\d$/);
  const duration = await video.evaluate((film: HTMLVideoElement) => film.duration);
  await press("ArrowUp");
  // The times passed and left must add up to the length. They show whole seconds, so the precision
  // of -0.5 allows about 1.6 seconds of difference.
  await expect
    .poll(async () => (await seconds(times.first())) + (await seconds(times.last())))
    .toBeCloseTo(duration, -0.5);
  await page.evaluate(() => dispatchEvent(new KeyboardEvent("keydown", { key: "MediaPlay" })));
  await expect.poll(() => isPaused(video)).toBe(false);

  await moveTo(device, "ArrowDown", BUTTON.back);
  await press("Enter");
  await expect.poll(device.focus).toBe(device.cell);
});

test("a channel is paused and left, and has no end to show", async () => {
  const device = await open("android_tv");
  const { page, press, focus } = device;
  await openSection(device, "live");
  await page.getByText("Sunvale One").first().waitFor();
  const channel = await move(device, "ArrowDown");
  await press("Enter");
  const video = page.locator("video");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(0);
  await showControls(device);
  await choose(device, BUTTON.play);
  await expect.poll(() => isPaused(video)).toBe(true);
  await device.screenshot("controls-live");
  // The count is zero because a channel shows neither time, although its controls are open.
  expect(await page.getByText(/^\d\d:\d\d$/).count()).toBe(0);
  await moveTo(device, "ArrowDown", BUTTON.back);
  await press("Enter");
  await expect.poll(focus).toBe(channel);
});

test("on a television with a pointer, a click on the bar jumps, and any other hides the controls", async () => {
  const device = await playFilm("samsung_tv");
  const { page, video } = device;
  const controls = page.getByTestId("vod-transport-controls");
  await choose(device, BUTTON.play);
  await expect.poll(() => isPaused(video)).toBe(true);
  const bar = await findBar(device);
  const duration = await video.evaluate((film: HTMLVideoElement) => film.duration);
  // Three quarters of a 40-second film would be 30 seconds, and the precision of -0.3 allows about
  // one second of difference.
  await expect
    .poll(async () => {
      // The first click only shows the controls if they are hidden by then.
      await page.mouse.click(bar.left + (bar.right - bar.left) * 0.75, bar.y);
      return positionOf(video);
    })
    .toBeCloseTo(duration * 0.75, -0.3);
  expect(await controls.count()).toBe(1);
  await page.mouse.click(900, 300);
  await expect.poll(() => controls.count()).toBe(0);
  await page.mouse.click(900, 300);
  await expect.poll(() => controls.count()).toBe(1);
});
