import { whenIdle } from "@sunvale/foundation/events/whenIdle";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect, useMemo } from "react";

/**
 * Milliseconds without scrolling after which the viewer counts as resting; while it scrolls, the screen reports its
 * place more often than that.
 */
const STILL = 200;

/**
 * Runs work that would make scrolling stutter once the viewer has stopped scrolling, and cancels it if they scroll
 * on before.
 */
export function useRest(run: () => void) {
  const latest = useLatest(run);
  const rest = useMemo(() => {
    let movedAt = 0;
    let callOff = () => {};
    return {
      noteMove() {
        movedAt = performance.now();
      },
      wait() {
        callOff();
        const timer = setTimeout(
          () => {
            callOff = whenIdle(() => latest.current());
          },
          movedAt + STILL - performance.now(),
        );
        callOff = () => clearTimeout(timer);
      },
      callOff: () => callOff(),
    };
  }, []);
  useEffect(() => rest.callOff, [rest]);
  return rest;
}
