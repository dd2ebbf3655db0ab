import { createListeners } from "@sunvale/host/listeners";
import { useSyncExternalStore } from "react";

const changes = createListeners<void>();
let current: number | null = null;

/** How much of the countdown to the next film is over. Each second changes it, so only who shows it listens. */
export const playNextPercents = {
  get: (): number | null => current,
  set(percents: number | null) {
    if (percents === current) return;
    current = percents;
    changes.send();
  },
  subscribe: changes.subscribe,
};

/** From 0 to 100; null while nothing counts down. */
export const usePlayNextPercentsOfComplete = (): number | null =>
  useSyncExternalStore(playNextPercents.subscribe, playNextPercents.get);
