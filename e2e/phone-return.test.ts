import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";

const open = deviceOpener();

/** How far the screen and its rails have been moved, once nothing rolls any more. */
async function restingPlaces({ page }: Device): Promise<number[][]> {
  let places: number[][] = [];
  const read = () =>
    page
      .locator("#root *")
      .evaluateAll((elements) =>
        elements
          .map(({ scrollTop, scrollLeft }) => [scrollTop, Math.abs(scrollLeft)].map(Math.round))
          .filter(([down = 0, along = 0]) => down + along > 0),
      );
  await expect
    .poll(async () => {
      const before = places;
      places = await read();
      return JSON.stringify(places) === JSON.stringify(before);
    })
    .toBe(true);
  return places;
}

test.each([
  ["android", "en", -1],
  ["ios", "he", 1],
] as const)("home on %s in %s stands where the viewer left it", async (name, language, onwards) => {
  const device = await open(name, { language });
  const { page, tap, fling, back, errors, screenshot } = device;
  const series = page.getByTestId("parallel-lives-of-a-plumber").first();
  // On home alone.
  const film = page.getByTestId("karaoke-for-the-dead").first();
  await film.waitFor();
  await fling({ y: -300 });
  await restingPlaces(device);
  await fling({ x: onwards * 200 }, series);
  await restingPlaces(device);
  await series.scrollIntoViewIfNeeded();
  const places = await restingPlaces(device);
  expect(places).toHaveLength(2);
  await screenshot(`phone-left-${language}`);

  await tap(series);
  await film.waitFor({ state: "detached" });
  await screenshot(`phone-series-${language}`);
  await back();
  await film.waitFor();
  expect(await restingPlaces(device)).toEqual(places);
  await screenshot(`phone-back-${language}`);
  expect(errors).toEqual([]);
});
