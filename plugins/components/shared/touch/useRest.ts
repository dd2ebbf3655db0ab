import { whenIdle } from "@sunvale/foundation/events/whenIdle";
import { useEffect, useMemo, useRef } from "react";

/** So many milliseconds after the screen stood elsewhere, the viewer rests; it tells its place more often. */
const STILL = 200;

/** For work that would make a moving screen stutter: runs it once the viewer rests, unless they move on before. */
export function useRest(run: () => void) {
  const latest = useRef(run);
  latest.current = run;
  const rest = useMemo(() => {
    let movedAt = 0;
    let callOff = () => {};
    return {
      noteMove() {
        movedAt = Date.now();
      },
      wait() {
        callOff();
        const timer = setTimeout(
          () => {
            callOff = whenIdle(() => latest.current());
          },
          movedAt + STILL - Date.now(),
        );
        callOff = () => clearTimeout(timer);
      },
      callOff: () => callOff(),
    };
  }, []);
  useEffect(() => rest.callOff, [rest]);
  return rest;
}
