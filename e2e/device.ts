import { mkdir, writeFile } from "node:fs/promises";
import { setTimeout as wait } from "node:timers/promises";
import type { DemoService } from "@sunvale/demo/service";
import type { DeviceName } from "@sunvale/host/devices";
import type { Browser, CDPSession, Locator, Page } from "playwright";
import { afterAll, beforeAll, beforeEach } from "vitest";
import { launchChromium } from "../scripts/chromium";
import { fling, type Place } from "../scripts/fling";
import { type PageServer, startBuiltPage } from "../scripts/server";
import { PAGE_FOLDER } from "./buildPage";

export type { DeviceName };

/** In points. */
export const SIZES = {
  upright: { width: 390, height: 844 },
  lying: { width: 844, height: 390 },
  tablet: { width: 1024, height: 768 },
  uprightTablet: { width: 768, height: 1024 },
};

export type SizeName = keyof typeof SIZES;

const NOTHING = { top: 0, right: 0, bottom: 0, left: 0 };

/** The insets of a phone's notch and gesture bar. Tablets have neither. */
const COVERED = {
  upright: { top: 44, right: 0, bottom: 34, left: 0 },
  lying: { top: 0, right: 44, bottom: 21, left: 44 },
  tablet: NOTHING,
  uprightTablet: NOTHING,
} satisfies Record<SizeName, object>;

export interface Device {
  page: Page;
  /** True for phones and tablets, which are touched. */
  isPhone: boolean;
  /** The demo service, with the requests it got and its faults. */
  service: DemoService;
  /** The uncaught errors of the page. */
  errors: Error[];
  /** Presses a key of the remote: "ArrowRight", "Enter", "Escape" for Back, ... */
  press(key: string, times?: number): Promise<void>;
  focus(): Promise<string | null>;
  /** Saves a screenshot as .cache/screenshots/NAME.png. */
  screenshot(name: string): Promise<void>;
  /** Taps an element, or the first one with this text. */
  tap(target: Locator | string): Promise<void>;
  /** Flings the content by this many points, as in {y: -300} to scroll down; it then scrolls on by itself. */
  fling(by: Partial<Place>, from?: Place | Locator): Promise<void>;
  /** Drags the content by this many points, without a fling. */
  drag(by: Partial<Place>, from?: Place | Locator): Promise<void>;
  back(): Promise<void>;
  /** Turns the device to another size. */
  turn(size: SizeName): Promise<void>;
}

interface OpenOptions {
  url?: string;
  size?: SizeName;
  /** Simulates a notch and a gesture bar at the edges of the screen. */
  notch?: boolean;
}

const PHONES: DeviceName[] = ["android", "ios"];

/** A television's layout is twice as large. What is drawn smaller leaves more of the machine to the other tests. */
const TELEVISION = { width: 960, height: 540 };

const SCREENSHOTS = ".cache/screenshots";

async function centreOf(locator: Locator): Promise<Place> {
  const box = await locator.boundingBox();
  if (!box) throw new Error(`Nothing is seen of ${locator}`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Milliseconds. Two faster taps on one place would be a double tap. */
const BETWEEN_TAPS = 500;

function touches(
  page: Page,
  devtools: CDPSession,
): Pick<Device, "tap" | "fling" | "drag" | "back"> {
  const move =
    (rest: number): Device["fling"] =>
    async ({ x = 0, y = 0 }, from) => {
      const { width = 0, height = 0 } = page.viewportSize() ?? {};
      const middle = { x: width / 2, y: height / 2 };
      const start = from && "boundingBox" in from ? await centreOf(from) : (from ?? middle);
      await fling(devtools, start, { x, y }, rest);
    };
  let lastTap = 0;
  return {
    fling: move(0),
    drag: move(200),
    async tap(target) {
      const element =
        typeof target === "string" ? page.getByText(target, { exact: true }).first() : target;
      await element.waitFor();
      await wait(lastTap + BETWEEN_TAPS - Date.now());
      await element.tap();
      lastTap = Date.now();
    },
    back: () => page.keyboard.press("Escape"),
  };
}

/** Puts the app into the background, or back in front of the viewer. */
export const setHidden = ({ page }: Pick<Device, "page">, isHidden: boolean) =>
  page.evaluate((value) => {
    Object.defineProperty(document, "hidden", { configurable: true, value });
    document.dispatchEvent(new Event("visibilitychange"));
  }, isHidden);

/**
 * Call it once in a test file: it starts a service and a browser for that file. The returned function opens the app
 * on a new device without stored data; `parameters` are those of the page's address.
 */
export function deviceOpener() {
  let browser: Browser;
  let server: PageServer;
  beforeAll(async () => {
    [browser, server] = await Promise.all([launchChromium(), startBuiltPage(0, PAGE_FOLDER)]);
  });
  afterAll(() => Promise.all([browser?.close(), server?.close()]));
  // Closes the devices that a test has opened, whose films would play on.
  beforeEach(() => {
    const kept = browser.contexts();
    return async () => {
      const opened = browser.contexts().filter((context) => !kept.includes(context));
      await Promise.all(opened.map((context) => context.close()));
    };
  });

  return async (
    name: DeviceName,
    parameters: Record<string, string> = {},
    { url = server.url, size = "upright", notch = false }: OpenOptions = {},
  ): Promise<Device> => {
    const isPhone = PHONES.includes(name);
    const context = await browser.newContext({
      viewport: isPhone ? SIZES[size] : TELEVISION,
      hasTouch: isPhone,
      isMobile: isPhone,
    });
    context.setDefaultTimeout(60_000);
    // The development page is served only after its packages are bundled, which takes long the first time.
    context.setDefaultNavigationTimeout(240_000);
    const page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    const cover = async (held: SizeName) => {
      const insets = COVERED[held];
      if (notch) await devtools.send("Emulation.setSafeAreaInsetsOverride", { insets });
    };
    await cover(size);
    const errors: Error[] = [];
    page.on("pageerror", (error) => errors.push(error));
    const address = new URL(url);
    address.search = new URLSearchParams({ device: name, ...parameters }).toString();
    await page.goto(address.href);
    return {
      page,
      isPhone,
      service: server.service,
      errors,
      async press(key, times = 1) {
        for (let pressed = 0; pressed < times; pressed++) await page.keyboard.press(key);
      },
      focus: () => page.locator("html").getAttribute("data-focus"),
      async screenshot(file) {
        const { width, height } = page.viewportSize() ?? TELEVISION;
        const clip = { x: 0, y: 0, width, height, scale: isPhone ? 1 : 1920 / width };
        const { data } = await devtools.send("Page.captureScreenshot", { clip });
        await mkdir(SCREENSHOTS, { recursive: true });
        await writeFile(`${SCREENSHOTS}/${file}.png`, data, "base64");
      },
      ...touches(page, devtools),
      async turn(held) {
        await page.setViewportSize(SIZES[held]);
        await cover(held);
      },
    };
  };
}
