import { vi } from "vitest";
import { HIDE_DELAY } from "../hideTimer";

/** On a busy machine, the next key or touch of a test may come later than unused controls are hidden. */
export function keepControlsShown(): void {
  const { setTimeout } = globalThis;
  vi.spyOn(globalThis, "setTimeout").mockImplementation((run, delay, ...values) =>
    delay === HIDE_DELAY ? 0 : setTimeout(run, delay, ...values),
  );
}
