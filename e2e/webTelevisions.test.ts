import { expect, test } from "vitest";
import { type DeviceName, deviceOpener } from "./device";
import { walkAtRandom } from "./walk";

const open = deviceOpener();

test.each<[DeviceName, Record<string, string>]>([
  ["samsung_tv", {}],
  ["lg_tv", { language: "he" }],
  ["web", {}],
])("whatever keys are pressed on %s, something has the focus", async (name, parameters) => {
  const device = await open(name, parameters);
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  expect(await walkAtRandom(device, 700, name.length)).toEqual([]);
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
