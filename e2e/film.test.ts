import { isDeepStrictEqual } from "node:util";
import type { Locator } from "playwright";
import { expect, onTestFinished, test } from "vitest";
import { deviceOpener } from "./device";
import { move } from "./walk";

const open = deviceOpener();

/** Where something stands once it no longer glides. */
async function placeOf(locator: Locator) {
  let place = await locator.boundingBox();
  const rests = async () => {
    const before = place;
    place = await locator.boundingBox();
    return isDeepStrictEqual(before, place);
  };
  await expect.poll(rests, { interval: 300 }).toBe(true);
  return place;
}

/** On the fifth film of the third rail, below the hero. */
async function openFilmRail() {
  const device = await open("android_tv");
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  for (let row = 0; row < 4; row++) await move(device, "ArrowDown");
  for (let film = 1; film < 5; film++) await move(device, "ArrowRight");
  return { ...device, film: await device.focus() };
}

test("a film plays, and Back leads to it in its rail, where it stood", async () => {
  const { page, press, focus, errors, screenshot, film } = await openFilmRail();
  const title = page.getByText("Aunt Petra Does Not Retire");
  const place = await placeOf(title);

  await press("Enter");
  const video = page.locator("video");
  const position = () => video.evaluate((element: HTMLVideoElement) => element.currentTime);
  await expect.poll(position).toBeGreaterThan(0.5);
  expect(await focus()).toBe("player");
  await screenshot("film");

  await press("Escape");
  await expect.poll(focus).toBe(film);
  expect(await video.count()).toBe(0);
  expect(await placeOf(title)).toEqual(place);
  expect(errors).toEqual([]);
});

test("a film that cannot be played says so, and leads back to itself", async () => {
  const { page, press, focus, service, film } = await openFilmRail();
  service.faults.push({ path: "/media/", answer: "missing" });
  onTestFinished(() => void service.faults.splice(0));
  await press("Enter");
  await page.getByText("Cannot play stream").waitFor();
  await expect.poll(focus).toBe(film);
});
