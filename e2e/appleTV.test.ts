/*
 * Runs the Apple TV variant of the app in a browser and follows the focus through its ids. The ids
 * tell a menu item, a button or a rail's item apart, so the tests compare them with patterns. One
 * service and browser serve the file, while each test opens a device of its own.
 */
import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, walk, walkAtRandom } from "./walk";

const open = deviceOpener();

test.each(["en", "he"])(
  "whatever keys are pressed on Apple TV in %s, something has the focus",
  async (language) => {
    const device = await open("tvos", { language });
    await device.page.locator("[data-focus]").waitFor({ state: "attached" });
    expect(await walkAtRandom(device, 700, language.length)).toEqual([]);
    expect(device.errors).toEqual([]);
  },
);

test("Left on the first item of the menu does not lead to what a rail has scrolled away", async () => {
  const device = await open("tvos");
  await openSection(device, "entertainment");
  await device.page.getByText("Crime and mystery").waitFor();
  // Each poll presses Down again, until a rail's item has the focus.
  await expect.poll(() => move(device, "ArrowDown")).toContain("__index");
  for (const key of ["ArrowRight", "ArrowRight", "ArrowRight"]) await move(device, key);
  await walk(device, "ArrowUp");
  // Two groups of hexadecimal digits and dashes with a dot between them: "1a-2b.3c" matches,
  // "tv_buttons_button_1" does not.
  const itemOfMenu = /^[\da-f-]+\.[\da-f-]+$/;
  for (let step = 0; step < 5; step++) expect(await move(device, "ArrowLeft")).toMatch(itemOfMenu);
});

test("a list that lost its last title hands the focus to its section in the menu", async () => {
  const device = await open("tvos");
  const { page, press, focus } = device;
  const heart = /^tv_buttons_button_2/;
  // Runs twice on the same title: first it adds the title to the list, then it removes it.
  const giveAndTake = async () => {
    await expect.poll(focus).toMatch(/^tv_buttons_button_1/);
    expect(await move(device, "ArrowRight")).toMatch(heart);
    await press("Enter");
  };
  await page.locator("[data-focus]").waitFor({ state: "attached" });
  await move(device, "ArrowDown");
  await giveAndTake();
  await openSection(device, "favourites");
  const item = await focus();
  await expect.poll(() => move(device, "ArrowDown")).toMatch(/^tv_buttons_button_1--grid/);
  await press("Enter");
  await giveAndTake();
  await press("Escape");
  await expect.poll(focus).toBe(item);
});
