import { type RefObject, useEffect, useRef } from "react";
import type { View } from "react-native";
import { isNode, useViewportEventsContext, type ViewportEvent } from "./viewportEvents";

/** The next page is asked for this many screens before the viewer sees the end. */
const AHEAD = 0.5;

/**
 * For lists that are part of a scrolling screen: says when the end of the view comes near the visible area,
 * once for each length of the view.
 */
export function useEndReached(view: RefObject<View | null>, onEndReached: () => void): void {
  const events = useViewportEventsContext();
  const latest = useRef(onEndReached);
  latest.current = onEndReached;

  useEffect(() => {
    if (!events) return;
    let end: number | undefined;
    let reportedEnd: number | undefined;
    const check = ({ offsetY, height }: ViewportEvent) => {
      if (end === undefined || end === reportedEnd || height === 0) return;
      if (end > offsetY + height * (1 + AHEAD)) return;
      reportedEnd = end;
      latest.current();
    };
    const follow = (event: ViewportEvent) => {
      if (end !== undefined && !event.shouldMeasureLayout) return check(event);
      if (!view.current || !isNode(event.parentHandle)) return;
      view.current.measureLayout(
        event.parentHandle,
        (_x, y, _width, length) => {
          // An empty or hidden list has no end yet.
          end = length > 0 ? y + length : undefined;
          check(event);
        },
        () => {},
      );
    };
    events.addListener(follow);
    return () => events.removeListener(follow);
  }, [events, view]);
}
