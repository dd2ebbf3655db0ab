import { useCallback, useRef } from "react";
import { ON_PRESS_RESET_DURATION, type SeekType, seekStep } from "./steps";

interface Tap {
  direction: SeekType;
  time: number;
}

/** Jumps at each tap. Quick taps in one direction jump further and further. */
export function useTapSeek() {
  const last = useRef<Tap>(null);
  const count = useRef(1);

  const handlePressEvent = useCallback((direction: SeekType) => {
    const { current: before } = last;
    const time = performance.now();
    last.current = { direction, time };
    const isInRun =
      !before || (before.direction === direction && time - before.time <= ON_PRESS_RESET_DURATION);
    if (isInRun) {
      seekStep(direction, count.current);
      count.current += 1;
    } else {
      // After a pause the first two taps jump one step each.
      seekStep(direction, 1);
      count.current = 1;
    }
  }, []);

  return { handlePressEvent };
}
