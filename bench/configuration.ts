/*
 * Loads the page five times, each in a new browser context with a slowed processor, and returns
 * the median start time. A patched storage method marks the moment the configuration is written,
 * and the page's resource timings tell when the scripts before it had arrived.
 */
import type { Browser } from "playwright";
import { median, SLOWDOWN } from "./measure";

/** Milliseconds from loading the page's scripts until the store contains the configuration. */
export async function measureStart(browser: Browser, url: string): Promise<number> {
  const times: number[] = [];
  for (let round = 0; round < 5; round++) {
    const context = await browser.newContext({ viewport: { width: 1920, height: 1080 } });
    const page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    await devtools.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
    // The store records the running layout as soon as there is one.
    await page.addInitScript(() => {
      const { setItem } = Storage.prototype;
      // A plain function, not an arrow, because `this` has to be the storage that the page called.
      Storage.prototype.setItem = function (key, value) {
        if (key.includes("rivers_configuration_id")) performance.mark("loaded");
        setItem.call(this, key, value);
      };
    });
    await page.goto(url);
    await page.waitForFunction(() => performance.getEntriesByName("loaded").length > 0);
    times.push(
      await page.evaluate(() => {
        const scripts = performance
          .getEntriesByType("resource")
          .filter((entry) => entry instanceof PerformanceResourceTiming)
          .filter(({ name }) => name.endsWith(".js"));
        const [loaded] = performance.getEntriesByName("loaded");
        // Scripts that arrive after the mark don't count. With arrivals at 500, 800 and 1300 and
        // the mark at 1100, the result is 1100 - 800 = 300.
        const before = scripts.filter(({ responseEnd }) => responseEnd < (loaded?.startTime ?? 0));
        const arrived = Math.max(...before.map(({ responseEnd }) => responseEnd));
        return (loaded?.startTime ?? Number.NaN) - arrived;
      }),
    );
    await context.close();
  }
  return median(times);
}
