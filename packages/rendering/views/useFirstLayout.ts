import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useRef } from "react";

/** A layout handler that reports once, when its view has been laid out. */
export function useFirstLayout(report: (() => void) | undefined): () => void {
  const latest = useLatest(report);
  const isReported = useRef(false);
  return useCallback(() => {
    if (isReported.current) return;
    isReported.current = true;
    latest.current?.();
  }, []);
}
