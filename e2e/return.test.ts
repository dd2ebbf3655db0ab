import { expect, test } from "vitest";
import { type Device, type DeviceName, deviceOpener, setHidden } from "./device";
import { spoil } from "./outage";
import { openSection } from "./sections";
import { playWithThumb, sendLink, walkToFilm } from "./walk";

const open = deviceOpener();

/** Suspends the app, as televisions do, and wakes it up after hours in which its timers stood still. */
async function suspend(
  device: Device,
  hours: number,
  wake?: () => Promise<unknown>,
): Promise<void> {
  await setHidden(device, true);
  await device.page.evaluate((milliseconds) => {
    const now = Date.now;
    Date.now = () => now() + milliseconds;
  }, hours * 3_600_000);
  await wake?.();
  await setHidden(device, false);
}

const DEVICES: DeviceName[] = ["android_tv", "samsung_tv", "tvos", "ios"];

test.each(DEVICES)(
  "%s starts anew at home for a viewer who comes back after hours",
  async (name) => {
    const device = await open(name);
    const { page, errors } = device;
    await page.getByText("Trending now").waitFor();
    await openSection(device, "entertainment");
    await page.getByText("New series").waitFor();

    // Meanwhile the service changes its screens and its catalogue.
    await page.route("**/orvo/**", async (route) => {
      const response = await route.fetch();
      const body = await response.text();
      await route.fulfill({ response, body: body.replaceAll('"Home"', '"Today"') });
    });
    spoil(device, { path: "/catalogue/collections/", set: { title: "Just in" } });
    await suspend(device, 5);
    await page.waitForTimeout(1000);
    expect(await page.getByText("New series").count()).toBe(1);

    await suspend(device, 6);
    await page.getByText("Just in").first().waitFor();
    await page.getByText("Today", { exact: true }).first().waitFor();
    await device.screenshot(`return-${name}`);
    expect(errors).toEqual([]);
  },
);

test.each<DeviceName>(["samsung_tv", "android"])("%s keeps a film that is open", async (name) => {
  const device = await open(name);
  const { page, service, isPhone, press, back } = device;
  const video = page.locator("video");
  if (isPhone) {
    await playWithThumb(device);
    await back();
    await expect.poll(async () => (await video.boundingBox())?.height).toBe(60);
  } else {
    await walkToFilm(device, 5);
    await press("Enter");
    await video.waitFor();
  }
  service.requests.length = 0;
  await suspend(device, 100);
  await page.waitForTimeout(1000);
  expect(await video.count()).toBe(1);
  expect(service.requests.filter(({ path }) => path.startsWith("/orvo/"))).toEqual([]);
});

test.each<DeviceName>(["android_tv", "ios"])(
  "%s opens the link that brings a viewer back after hours",
  async (name) => {
    const device = await open(name);
    const { page, service } = device;
    await page.getByText("Trending now").waitFor();
    service.requests.length = 0;
    await suspend(device, 6, async () => {
      await sendLink(device, "sunvale://open?type=series&id=the-lighthouse-shift");
      await page.waitForTimeout(100);
    });
    await expect
      .poll(() => service.requests.some(({ path }) => path.startsWith("/orvo/")))
      .toBe(true);
    await page.getByText("1. The Green Door").waitFor();
  },
);
