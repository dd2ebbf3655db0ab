import { useLatest } from "@sunvale/host/useLatest";
import { type RefObject, useEffect } from "react";
import type { View } from "react-native";
import { isNode, useViewportEventsContext, type ViewportEvent } from "./viewportEvents";

/** The visible area, measured from the top of a view. */
export interface VisibleArea {
  top: number;
  height: number;
  /** The length and the width of the view itself. */
  length: number;
  width: number;
}

/** For lists inside a scrolling screen: reports the visible area, as long as the list has a length. */
export function useVisibleArea(
  view: RefObject<View | null>,
  onMove: (area: VisibleArea) => void,
): void {
  const events = useViewportEventsContext();
  const latest = useLatest(onMove);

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
          // The list may have scrolled further during the measurement.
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
