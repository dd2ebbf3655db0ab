import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { walkAtRandom } from "./walk";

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
