import { useViewportEventsContext } from "@sunvale/rendering/screens/touch/viewportEvents";
import { type RefObject, useRef } from "react";
import type { LayoutChangeEvent, View } from "react-native";

/**
 * Keeps the content below a view in place when the view changes its length out of sight, or appears late. Only at
 * the very top it pushes the content down. A view that is as high as its reserved height shows nothing yet. The returned
 * function has to be called with the view's layout.
 */
export function useSteadyPlace(
  _view: RefObject<View | null>,
  reserved: number,
): ((event: LayoutChangeEvent) => void) | undefined {
  const events = useViewportEventsContext();
  const last = useRef({ width: 0, height: 0, readable: 0 });
  return ({ nativeEvent: { layout } }) => {
    const { width, height, readable } = last.current;
    last.current = { ...layout, readable: layout.height > reserved + 1 ? layout.height : 0 };
    const offset = events?.lastEvent?.offsetY ?? 0;
    if (layout.width === width && offset >= Math.max(readable, 1))
      events?.scrollBy(layout.height - height);
  };
}
