import { useEffect } from "react";

/** Reports a component as loaded as soon as it is drawn, even while its feed is being refreshed. */
export function useReportDrawn(onLoadFinished: (() => void) | undefined): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: reported once
  useEffect(() => onLoadFinished?.(), []);
}
