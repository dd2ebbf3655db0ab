import { type RefObject, useRef } from "react";
import type { View } from "react-native";
import { useVisibleArea } from "./useVisibleArea";

/** The next page is asked for so many screens before the viewer sees the end. */
const AHEAD = 2;

/**
 * For lists that are part of a scrolling screen: says when the end of the view comes near the visible area, once
 * for each length of the view. It says so again when the viewer comes to the end itself: a page may have failed.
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
