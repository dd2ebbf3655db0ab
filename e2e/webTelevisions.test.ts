import { expect, test } from "vitest";
import { type DeviceName, deviceOpener } from "./device";

const open = deviceOpener();

const KEYS = ["ArrowDown", "ArrowUp", "ArrowLeft", "ArrowRight", "Enter", "Escape"];

/** Arrows are pressed most. */
const WEIGHTS = [6, 4, 4, 6, 2, 1];

/** The same keys for the same seed. */
function randomKeys(count: number, seed: number): string[] {
  const all = KEYS.flatMap((key, index) => Array.from({ length: WEIGHTS[index] ?? 0 }, () => key));
  let state = seed;
  return Array.from({ length: count }, () => {
    state = (state * 48271) % 2147483647;
    return all[state % all.length] ?? "Enter";
  });
}

test.each<[DeviceName, Record<string, string>]>([
  ["samsung_tv", {}],
  ["lg_tv", { language: "he" }],
  ["web", {}],
])("whatever keys are pressed on %s, something has the focus", async (name, parameters) => {
  const device = await open(name, parameters);
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  const lost = await device.page.evaluate(
    async (keys) => {
      const root = document.documentElement;
      const frame = () => new Promise(requestAnimationFrame);
      for (const [index, key] of keys.entries()) {
        for (const type of ["keydown", "keyup"]) dispatchEvent(new KeyboardEvent(type, { key }));
        const pressed = performance.now();
        do await frame();
        while (!root.dataset.focus && performance.now() - pressed < 15_000);
        if (!root.dataset.focus) return keys.slice(0, index + 1);
      }
      return [];
    },
    randomKeys(700, name.length),
  );
  expect(lost).toEqual([]);
  expect(device.errors).toEqual([]);
});

test("a pointer leads through the menu", async () => {
  const { page, focus, screenshot } = await open("lg_tv");
  await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  const films = page.getByText("Films", { exact: true });
  await films.hover();
  await expect.poll(focus).toMatch(/^navbar-item/);
  await screenshot("pointer");
  await films.click();
  await page.getByText("Festival favourites").waitFor();
  await page.getByRole("img", { name: "Search" }).click();
  await page.getByText("Search for films, series and episodes").waitFor();
});
