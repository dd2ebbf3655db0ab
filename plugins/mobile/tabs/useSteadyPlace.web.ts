/*
 * Corrects the page's scroll position whenever the watched element changes its height above what
 * the viewer is looking at. Each resize is compared with the size remembered from the one before.
 */
import { useResize } from "@sunvale/rendering/focus/track/useResize";
import { useViewportEventsContext } from "@sunvale/rendering/screens/touch/viewportEvents";
import { type RefObject, useRef } from "react";
import type { View } from "react-native";

const toElement = (view: unknown) => (view instanceof HTMLElement ? view : null);

/** The same for a page, where the content is back in its place before the browser paints. */
export function useSteadyPlace(view: RefObject<View | null>, reserved: number): undefined {
  const events = useViewportEventsContext();
  const last = useRef({ width: 0, height: 0, readable: 0 });
  useResize(view, () => {
    const { offsetWidth = 0, offsetHeight = 0 } = toElement(view.current) ?? {};
    const { width, height, readable } = last.current;
    // At or below the reserved height nothing is readable, so an offset of 1 is enough for a
    // correction.
    const isEmpty = offsetHeight <= reserved;
    last.current = {
      width: offsetWidth,
      height: offsetHeight,
      readable: isEmpty ? 0 : offsetHeight,
    };
    // Growing from 100 to 160 at a scroll position of 300 moves it to 360. A changed width means a
    // new layout, so nothing is corrected.
    const scroller = toElement(events?.lastEvent?.parentHandle);
    if (scroller && offsetWidth === width && scroller.scrollTop >= Math.max(readable, 1))
      scroller.scrollTop += offsetHeight - height;
  });
}
