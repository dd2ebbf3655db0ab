import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { move } from "./walk";

const open = deviceOpener();

/** Below the hero. */
const THIRD_RAIL = 4;

test("a film plays, and Back leads to it in its rail, where it stood", async () => {
  const device = await open("android_tv");
  const { page, press, focus } = device;
  await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  for (let row = 0; row < THIRD_RAIL; row++) await move(device, "ArrowDown");
  for (let film = 1; film < 5; film++) await move(device, "ArrowRight");
  const opened = await focus();
  const title = page.getByText("Aunt Petra Does Not Retire").first();
  const glides = { interval: 500 };
  const standsStill = async () => {
    const before = await title.boundingBox();
    await page.waitForTimeout(glides.interval);
    const after = await title.boundingBox();
    expect(after).toEqual(before);
    return after;
  };
  await expect.poll(standsStill).toBeTruthy();
  const place = await title.boundingBox();

  await press("Enter");
  const film = page.locator("video");
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.5);
  expect(await focus()).toBe("player");
  await device.screenshot("film");

  await press("Escape");
  await expect.poll(focus).toBe(opened);
  expect(await film.count()).toBe(0);
  expect(await title.boundingBox()).toEqual(place);
});
