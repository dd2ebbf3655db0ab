import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, walk } from "./walk";

const open = deviceOpener();

const LANGUAGES = [
  { language: "en", onwards: "ArrowRight", back: "ArrowLeft" },
  { language: "he", onwards: "ArrowLeft", back: "ArrowRight" },
];

/** The cells of each rail: its titles, and one that opens the whole collection. */
const RAIL = 14;
/** The rail of episodes loads them in pages of 50. */
const EPISODES = 500;

async function openHome(language: string): Promise<Device> {
  const device = await open("android_tv", { language });
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  return device;
}

/** Opens another screen with `act`, and waits until it has replaced this one. */
async function leaveScreen({ page }: Device, act: () => Promise<void>): Promise<void> {
  const content = page.getByTestId("screen-container").getByTestId(/./).first();
  const old = await content.getAttribute("data-testid");
  await act();
  await page.locator(`[data-testid="${old}"]`).waitFor({ state: "detached" });
  await content.waitFor({ state: "attached" });
}

test.each(LANGUAGES)(
  "home is walked with the arrows, in $language",
  async ({ language, onwards, back }) => {
    const device = await openHome(language);
    const rows = await walk(device, "ArrowDown");
    expect(rows.length).toBeGreaterThanOrEqual(11);

    await device.press("ArrowUp");
    const entries = await walk(device, onwards);
    expect(entries).toHaveLength(RAIL);
    expect(await walk(device, back)).toEqual(entries.toReversed());
    await device.screenshot(`home-${language}`);

    const upwards = await walk(device, "ArrowUp");
    expect(upwards.at(-1)).toBe(rows[0]);
  },
);

test.each(LANGUAGES)(
  "a long rail is paged to its end, in $language",
  async ({ language, onwards }) => {
    const device = await openHome(language);
    await walk(device, "ArrowDown");
    const episodes = await walk(device, onwards, EPISODES);
    expect(new Set(episodes).size).toBe(EPISODES);
    await device.screenshot(`episodes-${language}`);
  },
);

test.each(LANGUAGES)(
  "a series opens, and Back leads to it in its section, in $language",
  async ({ language }) => {
    const device = await openHome(language);
    await leaveScreen(device, () => openSection(device, "entertainment"));
    const series = await move(device, "ArrowDown");
    expect(series).not.toMatch(/^navbar-item/);
    await leaveScreen(device, () => device.press("Enter"));
    const rows = await walk(device, "ArrowDown");
    expect(rows.length).toBeGreaterThanOrEqual(3);
    await device.screenshot(`series-${language}`);

    await leaveScreen(device, () => device.press("Escape"));
    await expect.poll(device.focus).toBe(series);
  },
);

test.each(LANGUAGES)(
  "a genre is picked, and its titles are entered, in $language",
  async ({ language, onwards, back }) => {
    const device = await openHome(language);
    await leaveScreen(device, () => openSection(device, "genres"));
    const first = await move(device, "ArrowDown");
    const genre = await move(device, "ArrowDown");
    expect(genre).not.toBe(first);
    await device.press("Enter");
    const title = await move(device, onwards);
    expect(title).toMatch(/^grid_component/);
    await device.screenshot(`genre-${language}`);
    expect(await move(device, back)).toBe(genre);
  },
);
