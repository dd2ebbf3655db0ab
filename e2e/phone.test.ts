import { expect, test } from "vitest";
import { deviceOpener, SIZES } from "./device";
import { playWithThumb, positionOf } from "./walk";

const open = deviceOpener();

test("a phone's film plays in its frame, fills the phone when that is turned, and plays on below the screens", async () => {
  const device = await open("android");
  const { page, back, turn, errors, screenshot } = device;
  const film = await playWithThumb(device);
  const position = () => positionOf(film);
  const frame = { x: 0, y: 0, width: 390, height: 390 * (9 / 16) };
  await expect.poll(() => film.boundingBox()).toEqual(frame);
  await page.getByText("More like this").waitFor();
  await screenshot("phone-film");

  await turn("lying");
  await expect.poll(() => film.boundingBox()).toEqual({ x: 0, y: 0, ...SIZES.lying });
  await screenshot("phone-film-full-screen");
  await turn("upright");
  await expect.poll(() => film.boundingBox()).toEqual(frame);

  const before = await position();
  await back();
  await expect.poll(async () => (await film.boundingBox())?.height).toBe(60);
  await expect.poll(position).toBeGreaterThan(before);
  await screenshot("phone-film-docked");
  expect(errors).toEqual([]);
});
