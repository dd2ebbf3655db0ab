import { SUN } from "@sunvale/config/service/colors";
import { idOf } from "@sunvale/config/service/ids";
import type { Locator } from "playwright";
import { expect } from "vitest";
import type { Device } from "./device";

/** Presses per step. Viewers press again while the next element is still loading. */
const ATTEMPTS = 6;

/** Presses a key, and returns the id of the focused element, which may be the same as before. */
export async function move({ page, focus, press }: Device, key: string): Promise<string | null> {
  const from = await focus();
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    await press(key);
    const now = await page.evaluate(focusAfter, from);
    if (now !== from) return now;
  }
  return from;
}

/**
 * Waits in the page until the focus has moved, which may take some frames. On a busy machine they take longer, and a
 * second press before the answer to the first would move the focus twice.
 */
async function focusAfter(from: string | null): Promise<string | null> {
  const focus = () => document.documentElement.getAttribute("data-focus");
  for (let frame = 0; frame < 10 && focus() === from; frame++) {
    await new Promise(requestAnimationFrame);
  }
  return focus();
}

/**
 * Presses a key until the focus stays; returns the ids of the elements that had it. The page presses it by itself, since
 * asking the browser for each of hundreds of keys takes longer than the app's answers.
 */
export async function walk({ page }: Device, key: string, most = 100): Promise<string[]> {
  const { visited, isLost } = await page.evaluate(walkInPage, { key, most, attempts: ATTEMPTS });
  if (isLost) throw new Error(`The focus is lost after ${visited.at(-1)}`);
  if (visited.length > most) throw new Error(`${key} never ends`);
  return visited;
}

interface Walk {
  key: string;
  most: number;
  attempts: number;
}

async function walkInPage({ key, most, attempts }: Walk) {
  const { dataset } = document.documentElement;
  const visited: string[] = [];
  const isThere = () => dataset.focus === visited.at(-1);
  while (dataset.focus && !isThere() && visited.length <= most) {
    visited.push(dataset.focus);
    for (let attempt = 0; attempt < attempts && isThere(); attempt++) {
      for (const type of ["keydown", "keyup"]) dispatchEvent(new KeyboardEvent(type, { key }));
      for (let frame = 0; frame < 10 && isThere(); frame++)
        await new Promise(requestAnimationFrame);
    }
  }
  return { visited, isLost: !dataset.focus };
}

const KEYS = ["ArrowDown", "ArrowUp", "ArrowLeft", "ArrowRight", "Enter", "Escape"];

/** How often each key is pressed: arrows most. */
const WEIGHTS = [6, 4, 4, 6, 2, 1];

/** Random keys; the same seed gives the same ones. */
function randomKeys(count: number, seed: number): string[] {
  const all = KEYS.flatMap((key, index) => Array.from({ length: WEIGHTS[index] ?? 0 }, () => key));
  let state = seed;
  return Array.from({ length: count }, () => {
    state = (state * 48271) % 2147483647;
    return all[state % all.length] ?? "Enter";
  });
}

/** Presses random keys. If nothing has the focus any more, returns the keys up to there. */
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

/** Moves the focus from the menu to a film in one of home's rails; returns its cell's id. */
export async function walkToFilm(device: Device, number: number, onwards = "ArrowRight") {
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  const rail = idOf("home/new/rail");
  for (let focus = await device.focus(); !focus?.includes(rail); ) {
    const next = await move(device, "ArrowDown");
    if (next === focus) throw new Error("Home has no rail of new titles");
    focus = next;
  }
  for (let film = 1; film < number; film++) await move(device, onwards);
  return device.focus();
}

/** The colour of the focus, in the notation of computed styles. */
export const FOCUS_COLOUR = SUN.replace("rgba", "rgb").replace(", 1)", ")");

/**
 * Counts the visible elements in the focus colour. Badges are texts of the same colour, and progress bars are thin:
 * neither counts.
 */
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

export const positionOf = (video: Locator) =>
  video.evaluate((element: HTMLVideoElement) => element.currentTime);

/** Moves a film to this second; a negative one counts from its end. */
export const jump = (video: Locator, seconds: number) =>
  video.evaluate((element: HTMLVideoElement, time) => {
    element.currentTime = time < 0 ? element.duration + time : time;
  }, seconds);

/** Taps an element that plays at once: a film of home, or the element with this id on another screen. */
export async function playWithThumb({ page, tap }: Device, id = "the-elephant-next-door") {
  await tap(page.getByTestId(id).first());
  const video = page.locator("video");
  await expect.poll(() => positionOf(video), { timeout: 60_000 }).toBeGreaterThan(0);
  return video;
}

/** Sends a link to the running app, as the system does. */
export const sendLink = ({ page }: Device, url: string) =>
  page.evaluate((detail) => window.dispatchEvent(new CustomEvent("openlink", { detail })), url);
