import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";

const open = deviceOpener();

/** A viewer presses again when a row below is still loading. */
const ATTEMPTS = 6;

async function move({ page, focus, press }: Device, key: string): Promise<string | null> {
  const from = await focus();
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    await press(key);
    const now = await focus();
    if (now !== from) return now;
    await page.waitForTimeout(150);
  }
  return from;
}

/** Presses a key until the focus stays; gives the ids that had it. */
async function walk(device: Device, key: string): Promise<string[]> {
  const visited: string[] = [];
  for (let now = await device.focus(); now !== visited.at(-1); now = await move(device, key)) {
    if (now === null) throw new Error(`The focus is lost after ${visited.at(-1)}`);
    visited.push(now);
    if (visited.length > 100) throw new Error(`${key} never ends`);
  }
  return visited;
}

/** Every rail of home has its titles and a way to the others. */
const RAIL = 14;

test.each([
  { language: "en", onwards: "ArrowRight", back: "ArrowLeft" },
  { language: "he", onwards: "ArrowLeft", back: "ArrowRight" },
])("home is walked with the arrows, in $language", async ({ language, onwards, back }) => {
  const device = await open("android_tv", { language });
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  const rows = await walk(device, "ArrowDown");
  expect(rows.length).toBeGreaterThanOrEqual(11);

  await device.press("ArrowUp");
  const entries = await walk(device, onwards);
  expect(entries).toHaveLength(RAIL);
  expect(await walk(device, back)).toEqual(entries.toReversed());
  await device.screenshot(`home-${language}`);

  const upwards = await walk(device, "ArrowUp");
  expect(upwards.at(-1)).toBe(rows[0]);
}, 60_000);
