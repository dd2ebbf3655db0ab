import { type RefObject, useEffect, useRef } from "react";
import type { View } from "react-native";
import { isNode, useViewportEventsContext, type ViewportEvent } from "./viewportEvents";

/** What the viewer sees, counted from the top of a view. */
export interface VisibleArea {
  top: number;
  height: number;
  /** How long the view itself is, and how wide. */
  length: number;
  width: number;
}

/** For lists that are part of a scrolling screen: tells where the viewer is, as long as the list has a length. */
export function useVisibleArea(
  view: RefObject<View | null>,
  onMove: (area: VisibleArea) => void,
): void {
  const events = useViewportEventsContext();
  const latest = useRef(onMove);
  latest.current = onMove;

  useEffect(() => {
    if (!events) return;
    let isOver = false;
    let place: { y: number; length: number; width: number } | undefined;
    const tell = ({ offsetY, height }: ViewportEvent) => {
      if (place && place.length > 0 && height > 0)
        latest.current({ ...place, top: offsetY - place.y, height });
    };
    const follow = (event: ViewportEvent) => {
      if (place && !event.shouldMeasureLayout) return tell(event);
      if (!view.current || !isNode(event.parentHandle)) return;
      view.current.measureLayout(
        event.parentHandle,
        (_x, y, width, length) => {
          if (isOver) return;
          place = { y, length, width };
          // The viewer may have moved on while it was measured.
          tell(events.lastEvent ?? event);
        },
        () => {},
      );
    };
    events.addListener(follow);
    return () => {
      isOver = true;
      events.removeListener(follow);
    };
  }, [events, view]);
}
