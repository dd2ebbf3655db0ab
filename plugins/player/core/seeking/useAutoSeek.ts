import { useCallback, useEffect, useRef } from "react";
import { ON_HOLD_INTERVAL, type SeekType, seekStep } from "./steps";

interface Hold {
  direction: SeekType;
  step: number;
  timer?: ReturnType<typeof setInterval>;
}

const noop = () => {};

/** Jumps repeatedly while a button is held, further each time, and calls `onSeek` after each jump. */
export function useAutoSeek(onSeek: () => void = noop) {
  const hold = useRef<Hold>(null);
  const afterSeek = useRef(onSeek);
  useEffect(() => {
    afterSeek.current = onSeek;
  });

  const autoSeekStop = useCallback(() => {
    clearInterval(hold.current?.timer);
    hold.current = null;
  }, []);
  useEffect(() => autoSeekStop, [autoSeekStop]);

  const autoSeekStart = useCallback((direction: SeekType) => {
    const { current: before } = hold;
    clearInterval(before?.timer);
    const current: Hold = { direction, step: 1 };
    hold.current = current;
    const seek = () => {
      seekStep(direction, current.step);
      afterSeek.current();
    };
    if (!before) {
      current.timer = setInterval(() => {
        current.step += 1;
        seek();
      }, ON_HOLD_INTERVAL);
    }
    // A second start without a stop ends the repetition. It jumps itself only if it changes the direction or the
    // step.
    if (!before || before.direction !== direction || before.step !== 1) seek();
  }, []);

  return { autoSeekStart, autoSeekStop };
}
