import { screenId } from "@sunvale/config/service/sections";
import { expect, test } from "vitest";
import { type Device, type DeviceName, deviceOpener } from "./device";
import { duringOutage, OUTAGE, spoil } from "./outage";
import { openSection } from "./sections";
import { marked, move } from "./walk";

const open = deviceOpener();

const TELEVISIONS: DeviceName[] = ["android_tv", "samsung_tv", "tvos"];

const ALL_TITLES = "/catalogue/collections/all";

const asked = ({ service }: Device, path: string) =>
  service.requests.filter((request) => request.path === path).length;

/** Moves the focus down into the loaded content, and checks that it is visible there. */
async function expectContent(device: Device): Promise<void> {
  const menu = await device.focus();
  await expect.poll(() => move(device, "ArrowDown")).not.toBe(menu);
  await expect.poll(() => marked(device)).toBe(1);
}

test.each(TELEVISIONS)("%s recovers at its start, on a section and in a grid", async (name) => {
  const device = await open(name);
  const { page, errors, focus, press } = device;
  await duringOutage(device, async () => {
    await page.reload();
    await page.locator("[data-focus]").waitFor({ state: "attached" });
  });
  await expectContent(device);
  await move(device, "ArrowUp");

  await page.context().setOffline(true);
  await openSection(device, "films");
  await page.waitForTimeout(OUTAGE);
  await page.context().setOffline(false);
  await expectContent(device);

  await openSection(device, "titles");
  await expectContent(device);
  const pages = asked(device, ALL_TITLES);
  await duringOutage(device, async () => {
    while (asked(device, ALL_TITLES) === pages) await move(device, "ArrowDown");
    await press("ArrowDown", 5);
  });
  const end = await focus();
  await expect.poll(() => move(device, "ArrowDown")).not.toBe(end);
  expect(errors).toEqual([]);
});

test.each(TELEVISIONS)(
  "%s leads to what a series starts with, though that comes last",
  async (name) => {
    const device = await open(name);
    await device.page.locator("[data-focus]").waitFor({ state: "attached" });
    await openSection(device, "entertainment");
    await device.page.getByText("New series").waitFor();
    const series = /--(.+)__index/.exec(String(await move(device, "ArrowDown")))?.[1];
    spoil(device, { path: `/catalogue/titles/${series}`, answer: "busy", times: 2 });
    await device.press("Enter");
    await expect.poll(device.focus).toContain("__index");
    await expect
      .poll(device.focus)
      .toMatch(new RegExp(`^tv_buttons_button_1.*--${series}__index:0$`));
  },
);

test("pictures that never come do not keep the next screen waiting", async () => {
  const device = await open("samsung_tv");
  const { page, errors } = device;
  spoil(device, { path: "/pictures/", answer: "silent" });
  await page.reload();
  const waiting = () =>
    page.evaluate(() => Array.from(document.images).filter(({ complete }) => !complete).length);
  // A browser opens six connections to one server.
  await expect.poll(waiting).toBeGreaterThan(6);
  await openSection(device, "films");
  device.service.faults.pop();
  await page.getByText("Festival favourites").waitFor({ timeout: 15_000 });
  expect(errors).toEqual([]);
});

test.each(TELEVISIONS)("%s shows the focus in the menu until there are genres", async (name) => {
  const device = await open(name);
  const { page, press, focus } = device;
  await page.locator("[data-focus]").waitFor({ state: "attached" });
  spoil(device, { path: "/catalogue/genres", delay: 2000 });
  await openSection(device, "genres");
  await page.getByTestId(screenId("genres")).waitFor({ state: "attached" });
  const menu = await focus();
  await press("ArrowDown", 3);
  expect(await focus()).toBe(menu);
  await expectContent(device);
});

/** Makes the app refresh all feeds every five seconds. */
const REFRESHED = {
  "screens.*.ui_components.*.rules.enable_data_refreshing": true,
  "screens.*.ui_components.*.rules.refreshing_interval": 5,
};

test("a grid that refreshes itself stays as long as the viewer has seen it", async () => {
  const device = await open("android_tv");
  spoil(device, { path: "/orvo/", set: REFRESHED });
  await device.page.reload();
  await device.page.locator("[data-focus]").waitFor({ state: "attached" });
  await openSection(device, "titles");
  await expectContent(device);
  const pages = () => asked(device, ALL_TITLES);
  const first = pages();
  while (pages() < first + 2) await move(device, "ArrowDown");
  const here = await device.focus();
  await expect.poll(pages).toBeGreaterThanOrEqual(first + 5);
  expect(await device.focus()).toBe(here);
  expect(await move(device, "ArrowDown")).not.toBe(here);
});

/** Lets minutes pass for the page, whose requests are answered in real time. */
async function passMinutes({ page }: Device, minutes: number): Promise<void> {
  for (let second = 0; second < minutes * 60; second += 2) {
    await page.clock.runFor(2000);
    await page.waitForTimeout(10);
  }
}

test("a service that is out of order for minutes gets few requests, and the screen recovers", async () => {
  const device = await open("samsung_tv");
  const { page, service } = device;
  await page.clock.install();
  spoil(device, { path: "/catalogue/", answer: "busy" }, { path: "/pictures/", answer: "silent" });
  await page.reload();
  await page.locator("[data-focus]").waitFor({ state: "attached" });
  service.requests.length = 0;
  await passMinutes(device, 5);
  const feeds = service.requests.filter(({ path }) => path.startsWith("/catalogue/"));
  expect(feeds.length).toBeLessThanOrEqual(40);

  const countPictures = () =>
    page.evaluate(() => {
      const pictures = Array.from(document.images);
      const loaded = pictures.filter(({ naturalWidth }) => naturalWidth > 1).length;
      return loaded === pictures.length ? loaded : 0;
    });
  service.faults.splice(0);
  await passMinutes(device, 8);
  await expect.poll(countPictures).toBeGreaterThan(10);
});
