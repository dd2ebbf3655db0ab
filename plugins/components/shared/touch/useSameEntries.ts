import type { VisibleArea } from "@sunvale/rendering/screens/touch/useVisibleArea";
import { useViewportEventsContext } from "@sunvale/rendering/screens/touch/viewportEvents";
import { useLayoutEffect, useRef } from "react";
import { Dimensions } from "react-native";

interface Rows {
  columns: number;
  /** The distance between the tops of two neighbouring rows. */
  step: number;
  /** The list's width when its rows were measured. */
  width: number;
  length: number;
}

const windowWidthNow = () => Dimensions.get("window").width;

/**
 * Keeps the same entries visible when the phone is turned. Rows then hold other entries, and the content below the
 * list moves, so the screen scrolls back to the stored place once the rows are measured anew. The returned function
 * has to be called with each new visible area.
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
    // Turning the phone scrolls the window before the list is laid out anew; such a place is not stored.
    const isTurning = seen.width !== width || windowWidthNow() !== windowWidth.current;
    if (isTurning) return;
    place.current.passed = (Math.max(0, seen.top) / step) * columns;
    place.current.below = seen.top - seen.length;
  };
}
