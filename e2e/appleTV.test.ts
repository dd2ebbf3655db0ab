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
  await expect.poll(() => move(device, "ArrowDown")).toContain("__index");
  for (const key of ["ArrowRight", "ArrowRight", "ArrowRight"]) await move(device, key);
  await walk(device, "ArrowUp");
  const itemOfMenu = /^[\da-f-]+\.[\da-f-]+$/;
  for (let step = 0; step < 5; step++) expect(await move(device, "ArrowLeft")).toMatch(itemOfMenu);
});
