import { createListeners } from "@sunvale/host/listeners";
import { useSyncExternalStore } from "react";

const changes = createListeners<void>();
let current: number | null = null;

/**
 * The progress of the countdown to the next film. It changes every second, so it is kept outside the navigator, and
 * only the components that show it are drawn again.
 */
export const playNextPercents = {
  get: (): number | null => current,
  set(percents: number | null) {
    if (percents === current) return;
    current = percents;
    changes.send();
  },
  subscribe: changes.subscribe,
};

/** From 0 to 100; null if there is no countdown. */
export const usePlayNextPercentsOfComplete = (): number | null =>
  useSyncExternalStore(playNextPercents.subscribe, playNextPercents.get);
