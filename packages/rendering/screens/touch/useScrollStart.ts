import { useCallback, useRef } from "react";

/** Milliseconds without a report after which a list has come to rest. */
const REST = 300;

/** Calls a function when a list begins to move; what it returns is called for each report of the list. */
export function useScrollStart(onScrollStart: unknown): () => void {
  const latest = useRef(onScrollStart);
  latest.current = onScrollStart;
  const lastReport = useRef(Number.NEGATIVE_INFINITY);
  return useCallback(() => {
    const now = Date.now();
    const isStart = now - lastReport.current > REST;
    lastReport.current = now;
    if (isStart && typeof latest.current === "function") latest.current();
  }, []);
}
