import { startTransition, useEffect, useLayoutEffect, useRef, useState } from "react";
import { findLines, holds, type Lines, moveLines } from "./drawnLines";
import type { TrackMover } from "./trackMover";

interface DrawnLinesOptions {
  count: number;
  /** How many are drawn at first. */
  initial: number;
  /** The line that the track starts with. */
  start: number;
  /** How many visible lengths stay on the page; all of the track without it. */
  windowSize: number | undefined;
}

/** Longer than a frame: the answer to a key comes first. */
const DELAY = 30;

/** Keeps only the lines on the page that the viewer sees, or may see with the next keys. */
export function useDrawnLines(mover: TrackMover, options: DrawnLinesOptions) {
  const { count, initial, start } = options;
  const [drawn, setDrawn] = useState<Lines>({ first: start, last: start + initial - 1 });
  const latest = useRef({ drawn, options });
  // Not while drawing: a drawing that a key interrupts never reaches the page.
  useLayoutEffect(() => {
    latest.current = { drawn, options };
  });
  const [focus] = useState({ line: start, isActive: false });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const [operations] = useState(() => {
    const findNext = (): Lines => {
      const { drawn: current, options: now } = latest.current;
      if (now.windowSize === undefined) return { first: 0, last: Number.POSITIVE_INFINITY };
      mover.measureLines();
      const perScreen = mover.linesPerScreen();
      const spare = focus.isActive ? Math.ceil((perScreen * (now.windowSize - 1)) / 2) : 0;
      const wanted = findLines({ active: focus.line, count: now.count, perScreen, spare });
      return moveLines(current, wanted, spare);
    };
    const draw = () => {
      const next = findNext();
      setDrawn((current) =>
        current.first === next.first && current.last === next.last ? current : next,
      );
    };
    const drawSoon = () => {
      timer.current ??= setTimeout(() => {
        timer.current = undefined;
        startTransition(draw);
      }, DELAY);
    };
    return {
      drawSoon,
      activate(line: number) {
        const { drawn: current, options: now } = latest.current;
        focus.line = line;
        focus.isActive = true;
        // The next key finds its target on the page.
        const reachable = { first: Math.max(0, line - 1), last: Math.min(now.count - 1, line + 1) };
        if (holds(current, reachable)) drawSoon();
        else draw();
      },
    };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a list of another length is looked at anew
  useLayoutEffect(operations.drawSoon, [count]);
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      timer.current = undefined;
    },
    [],
  );
  return {
    first: Math.max(0, Math.min(drawn.first, count - 1)),
    last: Math.min(drawn.last, count - 1),
    activate: operations.activate,
  };
}
