import { whenIdle } from "@sunvale/foundation/events/whenIdle";
import { useEffect, useRef, useState } from "react";

/** How many widths of the row are drawn before and after the visible part, while it scrolls and while it rests. */
const MOVING = 0.5;
const RESTING = 2;
/** The row draws more cells at once when fewer widths than this are left. */
const ENOUGH = 0.25;

interface Row {
  count: number;
  /** The distance between the starts of two neighbouring cells. */
  step: number;
  viewWidth: number;
  initialOffset: number;
}

/**
 * Decides which cells of a row are drawn. Those that a fling may reach are drawn one by one while the row rests and
 * the browser is idle, so that little is left to draw during the fling. Drawn cells stay.
 */
export function useDrawnCells({ count, step, viewWidth, initialOffset }: Row) {
  const rangeAround = (offset: number, views: number) => ({
    first: Math.max(0, Math.floor((offset - viewWidth * views) / step)),
    end: Math.ceil((offset + viewWidth * (1 + views)) / step),
  });
  const [drawn, setDrawn] = useState(() => rangeAround(initialOffset, MOVING));
  const holds = ({ first, end }: typeof drawn) =>
    drawn.first <= first && drawn.end >= Math.min(end, count);
  const add = ({ first, end }: typeof drawn) =>
    setDrawn({ first: Math.min(drawn.first, first), end: Math.max(drawn.end, end) });

  const place = useRef({ offset: initialOffset, isMoving: false });
  const stopWaiting = useRef<() => void>(undefined);
  const prepare = () => {
    stopWaiting.current?.();
    const { offset, isMoving } = place.current;
    const wanted = rangeAround(offset, RESTING);
    if (isMoving || holds(wanted)) return;
    stopWaiting.current = whenIdle(() =>
      add({
        first: Math.max(wanted.first, drawn.first - 1),
        end: Math.min(wanted.end, drawn.end + 1),
      }),
    );
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: each drawn cell starts the next one
  useEffect(() => {
    prepare();
    return () => stopWaiting.current?.();
  }, [drawn, count, step]);

  return {
    isDrawn: (index: number) => drawn.first <= index && index < drawn.end,
    moveTo(offset: number) {
      place.current = { offset, isMoving: true };
      stopWaiting.current?.();
      if (!holds(rangeAround(offset, ENOUGH))) add(rangeAround(offset, MOVING));
    },
    rest() {
      place.current.isMoving = false;
      prepare();
    },
  };
}
