import { createListeners } from "@sunvale/host/listeners";

export type Progress = ReturnType<typeof createProgress>;

/** How far a page has loaded, from 0 to 1. It changes often, so only the stripe that shows it listens. */
export function createProgress() {
  const changes = createListeners<void>();
  let current = 0;
  return {
    get: () => current,
    set(progress: number) {
      current = Math.min(1, Math.max(0, progress || 0));
      changes.send();
    },
    subscribe: changes.subscribe,
  };
}
