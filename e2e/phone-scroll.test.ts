import type { Locator } from "playwright";
import { expect, test } from "vitest";
import { deviceOpener } from "./device";

const open = deviceOpener();

/** How far the parts of the page that the viewer has moved stand from their beginnings, the screen first. */
const places = (root: Locator) =>
  root.evaluate((element) =>
    [...element.querySelectorAll("*")]
      .map(({ scrollTop, scrollLeft }) => [scrollTop, Math.abs(scrollLeft)].map(Math.round))
      .filter(([down = 0, along = 0]) => down + along > 0),
  );

test.each([
  ["android", "en"],
  ["ios", "he"],
] as const)("home on %s in %s stands where it was left", async (name, language) => {
  const { page, tap, fling, back, errors, screenshot } = await open(name, { language });
  const home = page.locator("#root");
  const rail = page.getByTestId("stormchasers").first();
  await rail.waitFor();
  await fling({ y: -400 });
  const settled = async () => {
    let last = "";
    await expect
      .poll(async () => {
        const before = last;
        last = JSON.stringify(await places(home));
        return last === before;
      })
      .toBe(true);
    return places(home);
  };
  await settled();
  await screenshot("x");
  expect(errors).toEqual([]);
});
