import { setTimeout as wait } from "node:timers/promises";
import type { CDPSession } from "playwright";

export interface Place {
  x: number;
  y: number;
}

const FRAME = 1000 / 60;

const POINTS_PER_SECOND = 2500;

/**
 * Drags by so many points and releases during the movement, so that the content scrolls on, unless the finger rests
 * for some milliseconds before.
 */
export async function fling(devtools: CDPSession, from: Place, by: Place, rest = 0): Promise<void> {
  const frames = Math.ceil((Math.hypot(by.x, by.y) / POINTS_PER_SECOND) * 60);
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: Place[]) =>
    devtools.send("Input.dispatchTouchEvent", { type, touchPoints });
  const start = Date.now();
  const sent = [touch("touchStart", from)];
  for (let frame = 1; frame <= frames; frame++) {
    // Not awaited, since a finger does not wait for the page.
    await wait(start + frame * FRAME - Date.now());
    const share = frame / frames;
    sent.push(touch("touchMove", { x: from.x + by.x * share, y: from.y + by.y * share }));
  }
  await wait(rest);
  sent.push(touch("touchEnd"));
  await Promise.all(sent);
}
