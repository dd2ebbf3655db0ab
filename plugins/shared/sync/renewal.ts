import { kindOfFailure } from "@sunvale/foundation/http/failures";
import { networkReturn } from "@sunvale/foundation/network/connection";
import { pauseAfter } from "@sunvale/foundation/network/turns";
import { getHost } from "@sunvale/host/current";
import { useEffect } from "react";

/** Runs a request again after a temporary failure, with the same pauses as for feeds. */
export function createRetry(run: () => void) {
  let failingSince: number | undefined;
  let cancel = () => {};
  return {
    succeeded(): void {
      cancel();
      failingSince = undefined;
    },
    failed(failure: unknown): void {
      cancel();
      if (kindOfFailure(failure) === "refusal") return;
      const now = performance.now();
      failingSince ??= now;
      const timer = setTimeout(run, pauseAfter(now - failingSince, Math.random()));
      const unsubscribe = networkReturn.subscribe(() => {
        cancel();
        failingSince = undefined;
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
