import { isDeepStrictEqual } from "node:util";
import type { Locator } from "playwright";
import { expect, test } from "vitest";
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

test("a film plays, and Back leads to it in its rail, where it stood", async () => {
  const device = await open("android_tv");
  const { page, press, focus, errors } = device;
  await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  // The hero, then the third rail and its fifth film.
  for (let row = 0; row < 4; row++) await move(device, "ArrowDown");
  for (let film = 1; film < 5; film++) await move(device, "ArrowRight");
  const opened = await focus();
  const title = page.getByText("Aunt Petra Does Not Retire");
  const place = await placeOf(title);

  await press("Enter");
  const film = page.locator("video");
  const position = () => film.evaluate((video: HTMLVideoElement) => video.currentTime);
  await expect.poll(position).toBeGreaterThan(0.5);
  expect(await focus()).toBe("player");
  await device.screenshot("film");

  await press("Escape");
  await expect.poll(focus).toBe(opened);
  expect(await film.count()).toBe(0);
  expect(await placeOf(title)).toEqual(place);
  expect(errors).toEqual([]);
});
