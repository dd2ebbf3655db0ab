import { setTimeout as wait } from "node:timers/promises";
import { gzipSync } from "node:zlib";
import type { Browser, CDPSession, Page, Response } from "playwright";

declare global {
  interface Window {
    /** The values that probe.js records in the page. */
    probe: {
      frames: number[];
      lastKey: number;
      lastChange: number;
      lastMove: number;
      opened?: number;
    };
  }
}

/**
 * A page of eight rails, whose first cells are called "Title 1". It mirrors the focused element's id in
 * `data-focus` of its root element.
 */
export interface Subject {
  name: string;
  url: string;
  entries: number;
  /** The keys that lead from the opened page to the first cell of the first rail. */
  way?: string[];
}

export interface OpenPage {
  page: Page;
  devtools: CDPSession;
  /** The compressed size of the scripts loaded before the first cell. */
  scriptBytes: number;
  close(): Promise<void>;
}

const RAILS = 8;
export const SLOWDOWN = 6;

export interface Screen {
  width: number;
  height: number;
  /** How many times slower than this machine the device is. */
  slowdown: number;
  isTouched: boolean;
}

export const TELEVISION: Screen = {
  width: 1920,
  height: 1080,
  slowdown: SLOWDOWN,
  isTouched: false,
};
export const PHONE: Screen = { width: 390, height: 844, slowdown: 4, isTouched: true };
const FRAME = 1000 / 60;

/** Opens the page with the processor slowed down to that of a cheap device. */
export async function openSubject(
  browser: Browser,
  subject: Subject,
  probes = ["bench/probe.js"],
  { width, height, slowdown, isTouched }: Screen = TELEVISION,
): Promise<OpenPage> {
  const context = await browser.newContext({
    viewport: { width, height },
    hasTouch: isTouched,
    isMobile: isTouched,
  });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  await devtools.send("Performance.enable");
  await devtools.send("Runtime.enable");
  await devtools.send("Runtime.addBinding", { name: "reportAnswer" });
  for (const path of probes) await page.addInitScript({ path });
  const scripts: Response[] = [];
  page.on("response", (response) => {
    if (response.request().resourceType() === "script") scripts.push(response);
  });
  // The page reports this itself, since polling would slow it down.
  await devtools.send("Runtime.addBinding", { name: "reportOpened" });
  const opened = new Promise((resolve) => devtools.once("Runtime.bindingCalled", resolve));
  await page.goto(subject.url, { waitUntil: "commit" });
  await Promise.race([
    opened,
    wait(60_000, undefined, { ref: false }).then(() => {
      throw new Error(`${subject.name} never opens`);
    }),
  ]);
  const sizes = await Promise.all(
    scripts.map(async (script) => gzipSync(await script.body()).length),
  );
  return {
    page,
    devtools,
    scriptBytes: sizes.reduce((sum, size) => sum + size, 0),
    close: () => context.close(),
  };
}

export interface KeyTimes {
  right: number;
  down: number;
  up: number;
  /** Milliseconds of script time per key. */
  script: number;
  elements: number;
}

export async function measureKeys(open: OpenPage, subject: Subject): Promise<KeyTimes> {
  const steps = Math.min(subject.entries, 14) - 1;
  await untilQuiet(open);
  for (const key of subject.way ?? []) await press(open, key);
  await wait(1000);
  const idle = await scriptShare(open, () => wait(1000));
  const right: number[] = [];
  const rails = await scriptShare(open, async () => {
    for (let round = 0; round < 5; round++) {
      right.push(...(await press(open, "ArrowRight", steps)));
      await press(open, "ArrowLeft", steps);
    }
  });
  await untilQuiet(open);
  const elements = await open.page.locator("*").count();
  const down: number[] = [];
  const up: number[] = [];
  for (let round = 0; round < 9; round++) {
    down.push(...(await press(open, "ArrowDown", RAILS - 1)));
    up.push(...(await press(open, "ArrowUp", RAILS - 1)));
  }
  return {
    right: median(right),
    down: median(down),
    up: median(up),
    script: ((rails.share - idle.share) * rails.milliseconds) / (right.length * 2),
    elements,
  };
}

/** Holds an arrow for three seconds, on a remote that repeats 30 times a second. */
export async function measureHeldKey(open: OpenPage) {
  const { page, devtools } = open;
  const from = await page.evaluate(() => performance.now());
  const start = Date.now();
  const arrow = { key: "ArrowRight", code: "ArrowRight", windowsVirtualKeyCode: 39 };
  for (let sent = 0; sent < 90; sent++) {
    await wait(start + (sent * 1000) / 30 - Date.now());
    // Not awaited, since a remote does not wait for the app.
    devtools
      .send("Input.dispatchKeyEvent", { type: "rawKeyDown", autoRepeat: sent > 0, ...arrow })
      .catch(() => undefined);
  }
  await devtools.send("Input.dispatchKeyEvent", { type: "keyUp", ...arrow });
  await untilQuiet(open);
  const { frames, lastKey, lastMove } = await page.evaluate(() => window.probe);
  const held = frames.filter((frame) => frame >= from && frame <= lastKey);
  const expected = Math.round(((held.at(-1) ?? 0) - (held[0] ?? 0)) / FRAME) + 1;
  return { missed: 1 - held.length / expected, rest: lastMove - lastKey };
}

/** Waits until an element has the focus, and nothing has changed for a second. */
export async function untilQuiet({ page }: OpenPage): Promise<void> {
  await page.waitForFunction(
    () => {
      const { lastChange, lastKey } = window.probe;
      const quiet = performance.now() - Math.max(lastChange, lastKey) > 1000;
      return quiet && document.documentElement.dataset.focus;
    },
    null,
    { timeout: 60_000 },
  );
}

/** Returns the milliseconds until the page showed the effect of each press. */
export async function press(
  { page, devtools }: OpenPage,
  key: string,
  times = 1,
): Promise<number[]> {
  const answers: number[] = [];
  while (answers.length < times) {
    const answer = new Promise<number>((resolve, reject) => {
      const complaint = new Error(`The focus did not move within 5 seconds of ${key}`);
      const timer = setTimeout(() => reject(complaint), 5000);
      devtools.once("Runtime.bindingCalled", ({ payload }) => {
        clearTimeout(timer);
        resolve(Number(payload));
      });
    });
    const [time] = await Promise.all([answer, page.keyboard.press(key)]);
    answers.push(time);
    // Viewers press keys at any moment of a frame.
    await wait(50 + Math.random() * FRAME);
  }
  return answers;
}

/** The share of the time spent in scripts. The idle value is the probe's own share. */
async function scriptShare({ devtools }: OpenPage, during: () => Promise<unknown>) {
  const start = performance.now();
  const before = await scriptSeconds(devtools);
  await during();
  const milliseconds = performance.now() - start;
  const spent = ((await scriptSeconds(devtools)) - before) * 1000;
  return { share: spent / milliseconds, milliseconds };
}

async function scriptSeconds(devtools: CDPSession): Promise<number> {
  const { metrics } = await devtools.send("Performance.getMetrics");
  return metrics.find(({ name }) => name === "ScriptDuration")?.value ?? Number.NaN;
}

export function median(values: number[]): number {
  const sorted = values.toSorted((one, other) => one - other);
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN;
}
