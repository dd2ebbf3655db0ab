import type { Browser, Page } from "playwright";
import { afterAll, beforeAll, inject } from "vitest";
import { launchChromium } from "../scripts/chromium";

export type DeviceName = "android_tv" | "android" | "ios" | "tvos" | "samsung_tv" | "lg_tv" | "web";

export interface Device {
  page: Page;
  /** Presses a key of the remote: "ArrowRight", "Enter", "Escape" for Back, ... */
  press(key: string, times?: number): Promise<void>;
  /** The id of the focused element. */
  focus(): Promise<string | null>;
  /** Saved as .cache/screenshots/NAME.png. */
  screenshot(name: string): Promise<void>;
}

const PHONES: DeviceName[] = ["android", "ios"];
let browser: Browser;

/** Call it once in a test file; what it returns opens the app as a device, in a browser of its own data. */
export function deviceOpener() {
  beforeAll(async () => {
    browser = await launchChromium();
  });
  afterAll(() => browser?.close());
  return openDevice;
}

async function openDevice(
  name: DeviceName,
  parameters: Record<string, string> = {},
): Promise<Device> {
  const isPhone = PHONES.includes(name);
  const context = await browser.newContext({
    viewport: isPhone ? { width: 390, height: 844 } : { width: 1920, height: 1080 },
    hasTouch: isPhone,
  });
  context.setDefaultTimeout(10_000);
  const page = await context.newPage();
  const address = new URL(inject("pageUrl"));
  address.search = new URLSearchParams({ device: name, ...parameters }).toString();
  await page.goto(address.href);
  return {
    page,
    async press(key, times = 1) {
      for (let pressed = 0; pressed < times; pressed++) await page.keyboard.press(key);
    },
    focus: () => page.locator("html").getAttribute("data-focus"),
    async screenshot(file) {
      await page.screenshot({ path: `.cache/screenshots/${file}.png` });
    },
  };
}
