import { useLatest } from "@sunvale/host/useLatest";
import { startTransition, useEffect, useLayoutEffect, useRef, useState } from "react";
import { findLines, holds, type Lines, moveLines } from "./drawnLines";
import type { TrackMover } from "./trackMover";

interface DrawnLinesOptions {
  count: number;
  /** The number of lines that are drawn at first. */
  initial: number;
  /** The line that the track starts with. */
  start: number;
  /**
   * The part of the track that stays on the page, in multiples of its visible length. Without it, all of the track
   * does.
   */
  windowSize: number | undefined;
}

const ALL: Lines = { first: 0, last: Number.POSITIVE_INFINITY };

/** Milliseconds before more lines are drawn, so that a held arrow key is handled first. */
const DELAY = 50;

/** Milliseconds within which the line to which the viewer returns should have the focus. */
const PATIENCE = 2000;

/** Keeps only those lines on the page that the viewer sees or may reach with the next keys. */
export function useDrawnLines(mover: TrackMover, options: DrawnLinesOptions) {
  const { count, initial, start } = options;
  // When the viewer returns to a line in the middle, the lines above it are drawn after that line has the focus, except
  // the one to which the next key may lead.
  const isBack = options.windowSize === undefined && start > 0;
  const [drawn, setDrawn] = useState<Lines>(() => ({
    first: isBack ? start - 1 : start,
    last: start + initial - 1,
  }));
  const latest = useLatest({ drawn, options });
  const [focus] = useState({ line: start, isActive: false });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const [operations] = useState(() => {
    const findNext = (): Lines => {
      const { drawn: current, options: now } = latest.current;
      if (now.windowSize === undefined) return ALL;
      mover.measureLines();
      const perScreen = mover.linesPerScreen();
      const spare = focus.isActive ? Math.ceil((perScreen * (now.windowSize - 1)) / 2) : 0;
      const place = { active: focus.line, count: now.count, perScreen };
      // Draws several lines at once, since each drawing has a fixed cost.
      if (holds(current, findLines({ ...place, spare: Math.ceil(spare / 2) }))) return current;
      return moveLines(current, findLines({ ...place, spare }), spare);
    };
    const stop = () => {
      clearTimeout(timer.current);
      timer.current = undefined;
    };
    const drawSoon = (delay: number) => {
      timer.current ??= setTimeout(() => {
        timer.current = undefined;
        const next = findNext();
        if (next !== latest.current.drawn) startTransition(() => setDrawn(next));
      }, delay);
    };
    return {
      stop,
      drawSoon,
      activate(line: number) {
        const { drawn: current, options: now } = latest.current;
        if (current === ALL) return;
        const isArrival = !focus.isActive && now.start > 0;
        if (isArrival) stop();
        focus.line = line;
        focus.isActive = true;
        // The next key has to find its target on the page.
        const reachable = { first: Math.max(0, line - 1), last: Math.min(now.count - 1, line + 1) };
        const isMissing = !isArrival && !holds(current, reachable);
        if (isMissing && now.windowSize !== undefined) return setDrawn(findNext());
        // All other lines of a screen wait until the viewer has seen the focus move.
        if (isMissing) setDrawn(moveLines(current, reachable, Number.POSITIVE_INFINITY));
        drawSoon(DELAY);
      },
    };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a list of another length is looked at anew
  useLayoutEffect(() => operations.drawSoon(isBack ? PATIENCE : 0), [count]);
  useEffect(() => operations.stop, [operations]);
  return {
    first: Math.max(0, Math.min(drawn.first, count - 1)),
    last: Math.min(drawn.last, count - 1),
    activate: operations.activate,
  };
}
