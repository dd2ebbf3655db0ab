import { expect, test } from "vitest";
import { type DeviceName, deviceOpener } from "./device";
import { duringOutage, OUTAGE, spoil } from "./outage";
import { openSection } from "./sections";

const open = deviceOpener();

test("a phone without a network shows what it has, says what it lacks, and goes on once it is back", async () => {
  const device = await open("ios", {}, { notch: true });
  const { page, tap, turn, errors, screenshot } = device;
  const series = page.getByTestId("the-lighthouse-shift").first();
  const offline = page.getByText("You are offline", { exact: true });
  await series.waitFor();

  await page.context().setOffline(true);
  await openSection(device, "live");
  await offline.waitFor();
  await turn("lying");
  await screenshot("phone-offline-lying");
  const home = await page.getByText("Go to home").boundingBox();
  const tabs = await page.getByRole("tablist").boundingBox();
  expect((home?.y ?? 0) + (home?.height ?? 0)).toBeLessThan(tabs?.y ?? 0);
  // The notch is beside the bar now.
  const button = await page.getByTestId("nav_bar_left_icon").boundingBox();
  expect(button).toMatchObject({ x: 44, y: 0, width: 44, height: 44 });
  await turn("upright");

  await tap("Go to home");
  await tap(series);
  await page.getByRole("dialog").waitFor();
  await screenshot("phone-offline");
  await tap(page.getByRole("button", { name: "Cancel" }));

  await openSection(device, "live");
  await offline.waitFor();
  await page.context().setOffline(false);
  await page.getByText("Sunvale Cinema").first().waitFor();
  expect(await offline.count()).toBe(0);
  expect(errors).toEqual([]);
});

test("a phone's page that loses its files to a new build while it starts is loaded anew", async () => {
  const { page } = await open("android");
  await page.route(/\/parts-/, (route) => route.fulfill({ status: 404 }), { times: 1 });
  await page.goto(page.url());
  await page.getByText("Trending now").waitFor();
});

test("a phone does not wait for what it requested before it lost the network", async () => {
  const device = await open("android");
  const { page, service } = device;
  await page.getByText("Trending now").waitFor();
  spoil(device, { path: "/catalogue/", answer: "silent" });
  const before = service.requests.length;
  await openSection(device, "entertainment");
  await expect.poll(() => service.requests.length).toBeGreaterThan(before);
  service.faults.pop();
  await page.context().setOffline(true);
  await page.waitForTimeout(OUTAGE);
  await page.context().setOffline(false);
  await page.getByText("New series").waitFor({ timeout: 15_000 });
});

test("a search goes on while there is no network, and finds what was typed once it is back", async () => {
  const device = await open("ios");
  const { page } = device;
  await openSection(device, "search");
  const field = page.getByTestId("search_text_area");
  await field.pressSequentially("saltm");
  const found = page.getByTestId("the-saltmakers");
  await found.waitFor();
  await page.context().setOffline(true);
  await field.pressSequentially("a");
  await found.waitFor({ state: "detached" });
  await page.waitForTimeout(OUTAGE);
  await page.keyboard.type("kers");
  await page.context().setOffline(false);
  await found.waitFor();
  expect(await field.inputValue()).toBe("saltmakers");
});

const TITLES = "/catalogue/collections/all";
const PHONES: DeviceName[] = ["android", "ios"];

test.each(PHONES)(
  "%s recovers from a service that fails, at its start, in a search, in tabs and in a grid",
  async (name) => {
    const device = await open(name);
    const { page, tap, errors } = device;
    await duringOutage(device, () => page.reload());
    await page.getByText("Trending now").waitFor();

    await openSection(device, "search");
    await duringOutage(device, () => page.getByTestId("search_text_area").fill("saltmake"));
    await page.getByTestId("the-saltmakers").waitFor();
    await tap(page.getByLabel("back"));

    await duringOutage(device, () => openSection(device, "genres"));
    await tap("Crime");
    await page.getByTestId("unit-of-lost-things").waitFor();

    const more = await fetch(`${new URL(page.url()).origin}${TITLES}?page=2`);
    const { entry } = await more.json();
    // Only the next page fails.
    spoil(device, { path: TITLES, answer: "busy", times: 2 }, { path: TITLES, times: 1 });
    await openSection(device, "titles");
    await page.getByTestId(entry[0].id).waitFor({ state: "attached" });
    expect(errors).toEqual([]);
  },
);
