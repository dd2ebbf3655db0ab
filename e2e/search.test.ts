import { expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, playWithThumb } from "./walk";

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
  await page.getByText(/[“״]nothing is called so/).waitFor();
  await press("Escape");
  expect(await focus()).toBe("search_input_group_id");
  expect(errors).toEqual([]);
});

test.each(["android", "ios"] as const)(
  "a phone's viewer types on after each tap that is not meant to end it, on %s",
  async (name) => {
    const device = await open(name);
    const { page, tap, back, errors } = device;
    const field = page.getByTestId("search_text_area");
    const isTyping = () => page.locator("input:focus").isVisible();
    const typeOn = async (text: string, whole = text) => {
      await page.keyboard.type(text);
      expect(await field.inputValue()).toBe(whole);
    };
    const film = await playWithThumb(device);
    await back();
    await expect.poll(async () => (await film.boundingBox())?.height).toBe(60);
    await openSection(device, "search");

    await tap(field);
    await typeOn("nothing");
    await tap(page.getByLabel("clear"));
    await typeOn("light");
    await tap(page.getByTestId("transport-button-pause"));
    await typeOn("house", "lighthouse");
    await tap(page.getByTestId("docked-player"));
    await expect.poll(isTyping).toBe(false);
    await back();
    await tap(field);
    await tap(page.getByTestId("transport-button-close"));
    await expect.poll(() => film.count()).toBe(0);
    await typeOn(" shift", "lighthouse shift");

    // A touch of the results closes the keyboard.
    await page.getByTestId("the-lighthouse-shift").first().waitFor();
    await device.drag({ y: -20 });
    await expect.poll(isTyping).toBe(false);

    // The shorter results that follow scroll back by themselves.
    await tap(page.getByLabel("clear"));
    await tap(field);
    await typeOn("light");
    await device.fling({ y: -2000 });
    await page.waitForTimeout(1000);
    await tap(field);
    await page.keyboard.press("End");
    await page.keyboard.type("house");
    await page.waitForTimeout(1500);
    await typeOn(" shift", "lighthouse shift");
    expect(errors).toEqual([]);
  },
);
