import { kindOfFailure } from "@sunvale/foundation/http/failures";
import { networkReturn } from "@sunvale/foundation/network/connection";
import { pauseAfter } from "@sunvale/foundation/pipes/useFeedRetry";
import { getHost } from "@sunvale/host/current";
import { useEffect } from "react";

/** Loads a viewer's list again after a temporary failure, with the same pauses as for feeds. */
export function createRetry(read: () => void) {
  let failures = 0;
  let cancel = () => {};
  return {
    succeeded(): void {
      cancel();
      failures = 0;
    },
    failed(failure: unknown): void {
      cancel();
      if (kindOfFailure(failure) === "refusal") return;
      failures += 1;
      const timer = setTimeout(read, pauseAfter(failures));
      const unsubscribe = networkReturn.subscribe(() => {
        cancel();
        failures = 0;
        read();
      });
      cancel = () => {
        clearTimeout(timer);
        unsubscribe();
      };
    },
  };
}

/**
 * Loads a list again each time that the viewer comes back to the app, since they may have used another device
 * meanwhile.
 */
export function useReadingOnReturn(read: () => void): void {
  useEffect(
    () =>
      getHost().appState.subscribe((state) => {
        if (state === "active") read();
      }),
    [read],
  );
}
