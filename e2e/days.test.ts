/*
 * Lets devices sleep for a simulated day and checks that home is renewed without moving the focus.
 */
import { expect, test } from "vitest";
import { type DeviceName, deviceOpener, setHidden } from "./device";
import { spoil } from "./outage";

const open = deviceOpener();

const DEVICES: DeviceName[] = ["android_tv", "samsung_tv", "tvos", "ios"];

test.each(DEVICES)(
  "%s that slept shows the home of today where the viewer left it",
  async (name) => {
    const device = await open(name);
    const { page, isPhone, press, focus, errors } = device;
    await page.getByText("Trending now").waitFor();
    if (!isPhone) {
      await press("ArrowDown", 2);
      await press("ArrowRight", 2);
    }
    const left = await focus();
    // Set after the first home has loaded, so that the changed title can come only from a later
    // request.
    spoil(device, { path: "/catalogue/collections/", set: { title: "Just in" } });

    await setHidden(device, true);
    // The app wakes while still offline, and has to renew home once the network is back.
    await page.context().setOffline(true);
    await page.evaluate(() => {
      const now = Date.now;
      // Adding to the real clock keeps it running, one day ahead.
      Date.now = () => now() + 24 * 3_600_000;
    });
    await setHidden(device, false);
    await page.context().setOffline(false);
    await page.getByText("Trending now").waitFor({ state: "hidden" });
    expect(await focus()).toBe(left);
    expect(errors).toEqual([]);
  },
);
