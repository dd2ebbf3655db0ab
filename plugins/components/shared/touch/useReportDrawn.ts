import { useEffect } from "react";

/** Tells the screen that a component is there as soon as it is drawn, though its feed may be loading anew. */
export function useReportDrawn(onLoadFinished: (() => void) | undefined): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once
  useEffect(() => onLoadFinished?.(), []);
}
