import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { move, positionOf } from "./walk";

const open = deviceOpener();

const UPRIGHT = { width: 390, height: 844 };
const LYING = { width: 844, height: 390 };

test("a phone's film plays in its frame, fills the phone when that is turned, and plays on below the screens", async () => {
  const device = await open("android");
  const { page, press, errors, screenshot } = device;
  await page.locator("[data-focus]").waitFor({ state: "attached" });
  await move(device, "ArrowDown");
  await move(device, "ArrowDown");
  await press("Enter");

  const film = page.locator("video");
  const position = () => positionOf(film);
  await expect.poll(position, { timeout: 60_000 }).toBeGreaterThan(0.5);
  const frame = { x: 0, y: 0, width: 390, height: 390 * (9 / 16) };
  await expect.poll(() => film.boundingBox()).toEqual(frame);
  await page.getByText("More like this").waitFor();
  await screenshot("phone-film");

  await page.setViewportSize(LYING);
  await expect.poll(() => film.boundingBox()).toEqual({ x: 0, y: 0, ...LYING });
  await screenshot("phone-film-full-screen");
  await page.setViewportSize(UPRIGHT);
  await expect.poll(() => film.boundingBox()).toEqual(frame);

  const before = await position();
  await press("Escape");
  await expect.poll(async () => (await film.boundingBox())?.height).toBe(60);
  await expect.poll(position).toBeGreaterThan(before);
  await screenshot("phone-film-docked");
  expect(errors).toEqual([]);
});
