import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";

const open = deviceOpener();

const BAR_HEIGHT = 56;

/** The scroll positions of the screen and its rails, once nothing moves any more. */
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
  const { page, tap, fling, drag, back, errors, screenshot } = device;
  const series = page.getByTestId("parallel-lives-of-a-plumber").first();
  // On home alone.
  const film = page.getByTestId("karaoke-for-the-dead").first();
  await film.waitFor();
  await fling({ y: -300 });
  await restingPlaces(device);
  await series.scrollIntoViewIfNeeded();
  await drag({ x: onwards * 150 }, series);
  // The tap would otherwise scroll to it.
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

test.each([
  ["en", -1],
  ["he", 1],
] as const)(
  "a thumb on a rail in %s moves either the rail or the screen, and opens nothing",
  async (language, onwards) => {
    const device = await open("android", { language });
    const { page, drag, fling, errors } = device;
    const cell = page.getByTestId("stormchasers-of-the-coast").first();
    await cell.waitFor();
    await drag({ x: onwards * 120, y: -40 }, cell);
    const [rail, ...others] = await restingPlaces(device);
    expect(rail).toEqual([0, expect.any(Number)]);
    expect(others).toEqual([]);
    const next = page.getByTestId("parallel-lives-of-a-plumber").first();
    await drag({ x: onwards * 40, y: -120 }, next);
    expect(await restingPlaces(device)).toEqual([[expect.any(Number), 0], rail]);
    await cell.waitFor();

    // Swipes at the start of a rail do not leave the app either.
    for (let time = 0; time < 4; time++) {
      await fling({ x: onwards * -300 }, { x: onwards < 0 ? 45 : 345, y: 400 });
      await page.waitForTimeout(400);
    }
    expect(page.url()).toContain("device=android");
    expect(errors).toEqual([]);
  },
);

test("a phone that is turned still shows what it showed", async () => {
  const device = await open("android");
  const { page, tap, drag, turn, errors } = device;
  await tap("Show all");
  await page.getByText("Show all", { exact: true }).first().waitFor({ state: "detached" });
  // A film in the first fully visible row.
  const film = page.getByTestId("captain-biscuit").first();
  await film.waitFor();
  await drag({ y: -400 });
  /** Its place, once nothing moves any more. */
  const place = async () => {
    expect(await restingPlaces(device)).toHaveLength(1);
    const { y = 0, height = 0 } = (await film.boundingBox()) ?? {};
    return y + height / 2;
  };
  const before = await place();
  await turn("lying");
  await expect.poll(place).toBeLessThan(390 - BAR_HEIGHT);
  expect(await place()).toBeGreaterThan(BAR_HEIGHT);
  await turn("upright");
  await expect.poll(async () => Math.abs((await place()) - before)).toBeLessThan(2);
  expect(errors).toEqual([]);
});

test("home pulled down shows what its feeds say now", async () => {
  const { page, drag, fling, service, errors, screenshot } = await open("android");
  const cell = page.getByTestId(/^the-elephant-next-door/).first();
  await cell.waitFor();
  const asked = () => service.requests.filter(({ path }) => path.endsWith("/trending")).length;
  const before = asked();
  service.faults.push({ path: "/catalogue/", set: { "entry.*.title": "Renamed" }, delay: 1500 });

  await drag({ y: 60 }, { x: 200, y: 200 });
  await page.waitForTimeout(500);
  expect(asked()).toBe(before);
  await fling({ y: 300 }, { x: 200, y: 200 });
  await expect.poll(asked).toBe(before + 1);
  await screenshot("phone-refreshing");
  await cell.getByText("Renamed").waitFor();
  // The indicator is behind the bar again.
  const sign = page.getByRole("progressbar").first();
  await expect.poll(async () => (await sign.boundingBox())?.y).toBeLessThan(BAR_HEIGHT);
  expect(errors).toEqual([]);
});
