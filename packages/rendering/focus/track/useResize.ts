import { useLatest } from "@sunvale/host/useLatest";
import { type RefObject, useLayoutEffect } from "react";
import type { View } from "react-native";

/** Reports a new size of a page's view at once; the toolkit's own layout event comes a frame late. */
export function useResize(view: RefObject<View | null>, onResize: (() => void) | undefined): void {
  const latest = useLatest(onResize);
  const isWatched = onResize !== undefined;
  useLayoutEffect(() => {
    const element: unknown = view.current;
    if (!isWatched || !(element instanceof HTMLElement)) return;
    const observer = new ResizeObserver(() => latest.current?.());
    observer.observe(element);
    return () => observer.disconnect();
  }, [view, isWatched]);
}
