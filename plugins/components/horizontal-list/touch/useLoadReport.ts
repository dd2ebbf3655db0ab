import { useLatest } from "@sunvale/host/useLatest";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useCallback, useEffect, useRef } from "react";

/** Milliseconds. The pictures of the first cells appear shortly after the cells. */
const SETTLING_TIME = 100;

/** Tells the screen that a row has loaded, once it has drawn its first cells. */
export function useLoadReport({ onLoadFinished }: Pick<UIComponentProps, "onLoadFinished">) {
  const report = useLatest(onLoadFinished);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return useCallback(({ elapsedTimeInMs }: { elapsedTimeInMs: number }) => {
    timer.current = setTimeout(() => report.current?.(), elapsedTimeInMs + SETTLING_TIME);
  }, []);
}
