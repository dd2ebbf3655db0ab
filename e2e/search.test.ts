import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move } from "./walk";

const open = deviceOpener();

async function openSearch(device: Device) {
  await openSection(device, "search");
  await device.page.getByTestId("search_results_screen_test_id").waitFor();
  expect(await move(device, "ArrowDown")).toBe("search_input_group_id");
}

/** Opens the keyboard, and types. */
async function type({ press, page }: Device, text: string) {
  await press("Enter");
  await page.keyboard.type(text);
}

test.each([
  ["android_tv", "en", "The Saltmakers"],
  ["samsung_tv", "he", "יצרני המלח"],
] as const)("a series is found by some letters, on %s in %s", async (name, language, title) => {
  const device = await open(name, { language });
  const { page, press, focus, errors, screenshot } = device;
  const found = page.getByTestId("screen-container").getByText(title);
  await openSearch(device);
  await screenshot(`search-${language}`);

  await type(device, "saltmake");
  await found.waitFor();
  await screenshot(`search-results-${language}`);
  expect(await move(device, "ArrowDown")).toContain("the-saltmakers");

  await press("Enter");
  const opened = page.getByTestId("nav-bar-container").getByText(title);
  await opened.waitFor();
  await press("Escape");
  await opened.waitFor({ state: "detached" });
  await found.waitFor();
  await expect.poll(focus).toContain("the-saltmakers");

  // The old text can still be edited.
  await move(device, "ArrowUp");
  await press("Enter");
  await press("Backspace", "saltmake".length);
  await page.getByTestId("search_results_screen_test_id").waitFor();
  await page.keyboard.type("nothing is called so");
  await page.getByTestId("search_results_screen_test_id").waitFor({ state: "detached" });
  await press("Escape");
  expect(await focus()).toBe("search_input_group_id");
  expect(errors).toEqual([]);
});
