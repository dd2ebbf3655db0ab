import { kindOfFailure } from "@sunvale/foundation/http/failures";
import { networkReturn } from "@sunvale/foundation/network/connection";
import { pauseAfter } from "@sunvale/foundation/pipes/useFeedRetry";
import { getHost } from "@sunvale/host/current";
import { useEffect } from "react";

/** Reads a list of the viewer again after a failure that may pass, by the rule that feeds follow. */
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

/** Reads a list again each time that the viewer comes back to the app: they may have used another device. */
export function useReadingOnReturn(read: () => void): void {
  useEffect(
    () =>
      getHost().appState.subscribe((state) => {
        if (state === "active") read();
      }),
    [read],
  );
}
