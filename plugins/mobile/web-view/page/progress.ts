import { createListeners } from "@sunvale/host/listeners";

export type Progress = ReturnType<typeof createProgress>;

/** The progress of a loading page, from 0 to 1. It changes often, so only the progress bar subscribes to it. */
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
