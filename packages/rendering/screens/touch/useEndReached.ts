import { type RefObject, useRef } from "react";
import type { View } from "react-native";
import { useVisibleArea } from "./useVisibleArea";

/** The number of visible heights before the end at which the next page is requested. */
const AHEAD = 2;

/**
 * For lists inside a scrolling screen: reports that the end of the list is near, once for each length of the list. It
 * reports again when the end becomes visible, since a request may have failed.
 */
export function useEndReached(view: RefObject<View | null>, onEndReached: () => void): void {
  const last = useRef({ length: 0, nearness: 0 });
  useVisibleArea(view, ({ top, height, length }) => {
    const left = length - top - height;
    const nearness = Number(left <= height * AHEAD) + Number(left <= 1);
    const isNews = nearness > last.current.nearness || length !== last.current.length;
    last.current = { length, nearness };
    if (nearness > 0 && isNews) onEndReached();
  });
}
