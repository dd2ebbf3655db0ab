import { kindOfFailure } from "@sunvale/foundation/http/failures";
import { networkReturn } from "@sunvale/foundation/network/connection";
import { pauseAfter } from "@sunvale/foundation/pipes/useFeedRetry";
import { getHost } from "@sunvale/host/current";
import { useEffect } from "react";

/** Runs a request again after a temporary failure, with the same pauses as for feeds. */
export function createRetry(run: () => void) {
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
      const timer = setTimeout(run, pauseAfter(failures));
      const unsubscribe = networkReturn.subscribe(() => {
        cancel();
        failures = 0;
        run();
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
