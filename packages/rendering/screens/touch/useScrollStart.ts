import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useRef } from "react";

/** Milliseconds without a scroll event after which a list counts as resting. */
const REST = 300;

/** Calls `onScrollStart` when a list begins to scroll. Call the returned function for each scroll event. */
export function useScrollStart(onScrollStart: unknown): () => void {
  const latest = useLatest(onScrollStart);
  const lastReport = useRef(Number.NEGATIVE_INFINITY);
  return useCallback(() => {
    const now = performance.now();
    const isStart = now - lastReport.current > REST;
    lastReport.current = now;
    if (isStart && typeof latest.current === "function") latest.current();
  }, []);
}
