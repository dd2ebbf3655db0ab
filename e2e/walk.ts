import { SUN } from "@sunvale/config/service/colors";
import type { Locator } from "playwright";
import { expect } from "vitest";
import type { Device } from "./device";

/** A viewer presses again when what comes next is still loading. */
const ATTEMPTS = 6;

/** The id that has the focus after a key, which may be the same as before. */
export async function move({ page, focus, press }: Device, key: string): Promise<string | null> {
  const from = await focus();
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    await press(key);
    // The answer may wait for what is being drawn.
    for (const patience of [0, 150]) {
      await page.waitForTimeout(patience);
      const now = await focus();
      if (now !== from) return now;
    }
  }
  return from;
}

/** Presses a key until the focus stays; gives the ids that had it. */
export async function walk(device: Device, key: string, most = 100): Promise<string[]> {
  const visited: string[] = [];
  for (let now = await device.focus(); now !== visited.at(-1); now = await move(device, key)) {
    if (now === null) throw new Error(`The focus is lost after ${visited.at(-1)}`);
    visited.push(now);
    if (visited.length > most) throw new Error(`${key} never ends`);
  }
  return visited;
}

const KEYS = ["ArrowDown", "ArrowUp", "ArrowLeft", "ArrowRight", "Enter", "Escape"];

/** Arrows are pressed most. */
const WEIGHTS = [6, 4, 4, 6, 2, 1];

/** The same keys for the same seed. */
function randomKeys(count: number, seed: number): string[] {
  const all = KEYS.flatMap((key, index) => Array.from({ length: WEIGHTS[index] ?? 0 }, () => key));
  let state = seed;
  return Array.from({ length: count }, () => {
    state = (state * 48271) % 2147483647;
    return all[state % all.length] ?? "Enter";
  });
}

/** Presses keys one after the other; gives those after which nothing had the focus any more. */
export function walkAtRandom({ page }: Device, count: number, seed: number): Promise<string[]> {
  return page.evaluate(
    async (keys) => {
      const root = document.documentElement;
      const frame = () => new Promise(requestAnimationFrame);
      for (const [index, key] of keys.entries()) {
        for (const type of ["keydown", "keyup"]) dispatchEvent(new KeyboardEvent(type, { key }));
        const pressed = performance.now();
        do await frame();
        while (!root.dataset.focus && performance.now() - pressed < 15_000);
        if (!root.dataset.focus) return keys.slice(0, index + 1);
      }
      return [];
    },
    randomKeys(count, seed),
  );
}

/** Leads the focus from the menu to a film of home's third rail, which lies below the hero; gives its cell's id. */
export async function walkToFilm(device: Device, number: number, onwards = "ArrowRight") {
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  for (let row = 0; row < 4; row++) await move(device, "ArrowDown");
  for (let film = 1; film < number; film++) await move(device, onwards);
  return device.focus();
}

/** The colour of what has the focus, as a page tells it. */
export const FOCUS_COLOUR = SUN.replace("rgba", "rgb").replace(", 1)", ")");

/** How many elements the viewer sees marked as focused; badges are texts of the same colour, and progress bars are thin. */
export const marked = ({ page }: Device) =>
  page.locator("#root div:not([dir])").evaluateAll((elements, color) => {
    return elements.filter((element) => {
      const { width, height, bottom, top } = element.getBoundingClientRect();
      const style = getComputedStyle(element);
      const isFramed = style.borderTopWidth !== "0px" && style.borderTopColor === color;
      const isVisible = width > 0 && height > 10 && bottom > 0 && top < window.innerHeight;
      return isVisible && (isFramed || style.backgroundColor === color);
    }).length;
  }, FOCUS_COLOUR);

/** How many seconds a film has played. */
export const positionOf = (video: Locator) =>
  video.evaluate((element: HTMLVideoElement) => element.currentTime);

/** Touches what plays at once: a film of home, or what another screen shows under this id. */
export async function playWithThumb({ page, tap }: Device, id = "the-elephant-next-door") {
  await tap(page.getByTestId(id).first());
  const video = page.locator("video");
  await expect.poll(() => positionOf(video), { timeout: 60_000 }).toBeGreaterThan(0);
  return video;
}

/** Has the system hand the running app a link. */
export const sendLink = ({ page }: Device, url: string) =>
  page.evaluate((detail) => window.dispatchEvent(new CustomEvent("openlink", { detail })), url);
