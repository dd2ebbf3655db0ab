import type { DemoService } from "@sunvale/demo/service";
import type { Browser, Page } from "playwright";
import { afterAll, beforeAll } from "vitest";
import { launchChromium } from "../scripts/chromium";
import { type PageServer, startBuiltPage } from "../scripts/server";
import { PAGE_FOLDER } from "./buildPage";

export type DeviceName = "android_tv" | "android" | "ios" | "tvos" | "samsung_tv" | "lg_tv" | "web";

export interface Device {
  page: Page;
  /** What the app talks to: what it was asked, and what shall go wrong. */
  service: DemoService;
  /** What nothing in the app caught. */
  errors: Error[];
  /** Presses a key of the remote: "ArrowRight", "Enter", "Escape" for Back, ... */
  press(key: string, times?: number): Promise<void>;
  /** The id of the focused element. */
  focus(): Promise<string | null>;
  /** Saved as .cache/screenshots/NAME.png. */
  screenshot(name: string): Promise<void>;
}

const PHONES: DeviceName[] = ["android", "ios"];

/**
 * Call it once in a test file, which then has a service and a browser of its own. What it returns opens
 * the app as a device that was never used before; parameters are those of the page's address.
 */
export function deviceOpener() {
  let browser: Browser;
  let server: PageServer;
  beforeAll(async () => {
    [browser, server] = await Promise.all([launchChromium(), startBuiltPage(0, PAGE_FOLDER)]);
  });
  afterAll(() => Promise.all([browser?.close(), server?.close()]));

  return async (
    name: DeviceName,
    parameters: Record<string, string> = {},
    url = server.url,
  ): Promise<Device> => {
    const isPhone = PHONES.includes(name);
    const context = await browser.newContext({
      viewport: isPhone ? { width: 390, height: 844 } : { width: 1920, height: 1080 },
      hasTouch: isPhone,
    });
    context.setDefaultTimeout(60_000);
    // The development page comes once its packages are prepared, which takes long the first time.
    context.setDefaultNavigationTimeout(240_000);
    const page = await context.newPage();
    const errors: Error[] = [];
    page.on("pageerror", (error) => errors.push(error));
    const address = new URL(url);
    address.search = new URLSearchParams({ device: name, ...parameters }).toString();
    await page.goto(address.href);
    return {
      page,
      service: server.service,
      errors,
      async press(key, times = 1) {
        for (let pressed = 0; pressed < times; pressed++) await page.keyboard.press(key);
      },
      focus: () => page.locator("html").getAttribute("data-focus"),
      async screenshot(file) {
        await page.screenshot({ path: `.cache/screenshots/${file}.png` });
      },
    };
  };
}
