import { expect, test } from "vitest";
import { type DeviceName, deviceOpener } from "./device";
import { move, walkAtRandom } from "./walk";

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
  const device = await open("lg_tv");
  const { page, focus, press, screenshot } = device;
  await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  const films = page.getByText("Films", { exact: true });
  await films.hover();
  await expect.poll(focus).toMatch(/^navbar-item/);
  await screenshot("pointer");
  await films.click();
  const rail = page.getByText("Festival favourites");
  await rail.waitFor();
  const top = async () => (await rail.boundingBox())?.y;
  const atStart = await top();
  for (let row = 0; row < 3; row++) await move(device, "ArrowDown");
  await press("Enter");
  await rail.waitFor({ state: "detached" });
  await press("Escape");
  await rail.waitFor({ state: "attached" });
  await expect.poll(top).not.toBe(atStart);
  await page.getByText("Home", { exact: true }).hover();
  await expect.poll(top).toBe(atStart);
  await page.getByRole("img", { name: "Search" }).click();
  await page.getByText("Search for films, series and episodes").waitFor();
});

test.each<DeviceName>(["android_tv", "samsung_tv", "tvos"])(
  "a section opens with the focus in its content on %s when the menu wants that",
  async (name) => {
    const device = await open(name);
    const { page, focus, press } = device;
    await page.route("**/layouts/layout.json*", async (route) => {
      const response = await route.fetch();
      const layout = (await response.text()).replaceAll(
        '"focus_on_content":false',
        '"focus_on_content":true',
      );
      await route.fulfill({ response, body: layout });
    });
    await page.reload();
    await expect.poll(focus).toMatch(/^tv_buttons_button_1/);
    const atHome = await focus();
    await move(device, "ArrowUp");
    await move(device, "ArrowRight");
    await press("Enter");
    await expect.poll(focus).toMatch(/^tv_buttons_button_1/);
    expect(await focus()).not.toBe(atHome);
  },
);
