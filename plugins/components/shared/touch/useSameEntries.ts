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
}

const windowWidthNow = () => Dimensions.get("window").width;

/**
 * In a list of another width other entries stand where the viewer is. Once its rows are measured anew, the screen
 * scrolls to those that the viewer saw before the phone was turned. What it returns is told what they see.
 */
export function useSameEntries(first: number, { columns, step, width }: Rows) {
  const events = useViewportEventsContext();
  const windowWidth = useRef(windowWidthNow());
  const place = useRef<{ top?: number; passed: number }>({ passed: first });
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another width moves what the viewer sees
  useLayoutEffect(() => {
    windowWidth.current = windowWidthNow();
    const { top, passed } = place.current;
    if (top !== undefined && passed > 0) events?.scrollBy((passed / columns) * step - top);
  }, [width]);

  return (seen: VisibleArea) => {
    place.current.top = seen.top;
    // A window that has just been turned scrolls by itself, before the list is laid out anew.
    const isTurning = seen.width !== width || windowWidthNow() !== windowWidth.current;
    const top = seen.top < seen.length ? Math.max(0, seen.top) : 0;
    if (!isTurning) place.current.passed = (top / step) * columns;
  };
}
