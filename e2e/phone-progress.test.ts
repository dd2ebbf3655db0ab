import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { openSection } from "./sections";
import { playWithThumb, positionOf } from "./walk";

const open = deviceOpener();

interface Place {
  x: number;
  y: number;
}

/** Drags a finger over the screen, and lifts it after `whileHeld`. */
async function drag({ page }: Device, from: Place, to: Place, whileHeld: () => Promise<void>) {
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: Place[]) =>
    devtools.send("Input.dispatchTouchEvent", { type, touchPoints });
  await touch("touchStart", from);
  await touch("touchMove", { x: (from.x + to.x) / 2, y: to.y });
  await touch("touchMove", to);
  await whileHeld();
  await touch("touchEnd");
}

const shownTimes = ({ page }: Device) => page.getByTestId("progress-times").innerText();

test.each([
  ["en", 300],
  ["he", 90],
])("a film goes where its bar is dragged, once the finger lifts: %s", async (language, x) => {
  const device = await open("android", { language });
  const { errors } = device;
  const video = await playWithThumb(device);
  await video.evaluate((film: HTMLVideoElement) => film.pause());
  await expect.poll(() => shownTimes(device)).toMatch(/00:0\d\s*\/\s*00:38/);

  // Just after the film has opened, touches still count for what was there before.
  await device.page.getByTestId("progress-times").tap({ trial: true });

  const y = 390 * (9 / 16);
  await drag(device, { x: 195, y }, { x, y }, async () => {
    await expect.poll(() => shownTimes(device)).toMatch(/00:(2[6-9]|3[0-2])/);
    expect(await positionOf(video)).toBeLessThan(25);
    await device.screenshot(`phone-drag-${language}`);
  });
  await expect.poll(() => positionOf(video)).toBeGreaterThan(25);
  expect(errors).toEqual([]);
});

test("a channel on a phone says that it is live, and has no bar to drag", async () => {
  const device = await open("android");
  const { page, turn } = device;
  await openSection(device, "live");
  await playWithThumb(device, "sunvale-one");
  await page.getByTestId("live-badge").waitFor();
  await device.screenshot("phone-live");
  expect(await page.getByTestId("progress-times").count()).toBe(0);
  await turn("lying");
  await page.getByTestId("transport-button-minimize").waitFor();
  await device.screenshot("phone-live-full-screen");
});
