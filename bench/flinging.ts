import { setTimeout as wait } from "node:timers/promises";
import type { Browser } from "playwright";
import { fling } from "../scripts/fling";
import { median, openSubject, PHONE, type Subject } from "./measure";

const ROUNDS = 3;
/** The number of flings to the end of eight rails, or of a grid of 500 titles. */
const flingsFor = ({ entries }: Subject) => (entries > 100 ? 12 : 4);
const FRAME = 1000 / 60;
const BETWEEN_RAILS = { x: 195, y: 700 };

export interface PhoneTimes {
  scriptBytes: number;
  /** The share of frames that were missed while the page was flung to its end and back. */
  missed: number;
  longest: number;
  elements: number;
}

/** Measures how smoothly a home of eight rails, or one long grid, scrolls by touch. */
export async function measurePhone(browser: Browser, subject: Subject): Promise<PhoneTimes> {
  const rounds: PhoneTimes[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const open = await openSubject(browser, subject, ["bench/probe.js"], PHONE);
    const { page, devtools, scriptBytes } = open;
    const isStill = () => performance.now() - window.probe.lastChange > 1000;
    await page.waitForFunction(isStill);
    const from = await page.evaluate(() => performance.now());
    for (const y of [-500, 500]) {
      for (let thrown = 0; thrown < flingsFor(subject); thrown++) {
        await fling(devtools, { ...BETWEEN_RAILS, y: y < 0 ? 700 : 200 }, { x: 0, y });
        await wait(300);
      }
    }
    const { frames } = await page.evaluate(() => window.probe);
    const thrown = frames.filter((frame) => frame >= from);
    const gaps = thrown.slice(1).map((frame, index) => frame - (thrown[index] ?? frame));
    const expected = Math.round(((thrown.at(-1) ?? 0) - (thrown[0] ?? 0)) / FRAME) + 1;
    await page.waitForFunction(isStill);
    rounds.push({
      scriptBytes,
      missed: 1 - thrown.length / expected,
      longest: Math.max(...gaps),
      elements: await page.locator("*").count(),
    });
    await open.close();
  }
  const middle = (name: keyof PhoneTimes) => median(rounds.map((times) => times[name]));
  return {
    scriptBytes: middle("scriptBytes"),
    missed: middle("missed"),
    longest: middle("longest"),
    elements: middle("elements"),
  };
}
