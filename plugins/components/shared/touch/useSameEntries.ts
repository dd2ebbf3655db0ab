import type { VisibleArea } from "@sunvale/rendering/screens/touch/useVisibleArea";
import { useViewportEventsContext } from "@sunvale/rendering/screens/touch/viewportEvents";
import { useLayoutEffect, useRef } from "react";
import { Dimensions } from "react-native";

interface Rows {
  columns: number;
  /** From the top of one row to that of the next. */
  step: number;
  /** How wide the list was when its rows were measured. */
  width: number;
  /** How long all of them are. */
  length: number;
}

const windowWidthNow = () => Dimensions.get("window").width;

/**
 * In a list of another width other entries stand where the viewer is, and what is below it moves. Once its rows are
 * measured anew, the screen scrolls to what the viewer saw before the phone was turned. What it returns is told what
 * they see.
 */
export function useSameEntries(first: number, { columns, step, width, length }: Rows) {
  const events = useViewportEventsContext();
  const windowWidth = useRef(windowWidthNow());
  const place = useRef<{ top?: number; passed: number; below: number }>({
    passed: first,
    below: 0,
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another width moves what the viewer sees
  useLayoutEffect(() => {
    windowWidth.current = windowWidthNow();
    const { top, passed, below } = place.current;
    const wanted = below > 0 ? length + below : (passed / columns) * step;
    if (top !== undefined && wanted > 0) events?.scrollBy(wanted - top);
  }, [width]);

  return (seen: VisibleArea) => {
    place.current.top = seen.top;
    // A window that has just been turned scrolls by itself, before the list is laid out anew.
    const isTurning = seen.width !== width || windowWidthNow() !== windowWidth.current;
    if (isTurning) return;
    place.current.passed = (Math.max(0, seen.top) / step) * columns;
    place.current.below = seen.top - seen.length;
  };
}
