/** Milliseconds after which unused controls are hidden. */
export const HIDE_DELAY = 5000;

/** The timer that hides the controls; each use of them restarts it. */
export function createHideTimer() {
  let pending: ReturnType<typeof setTimeout> | undefined;
  const stop = () => clearTimeout(pending);
  return {
    restart(hide: () => void) {
      stop();
      pending = setTimeout(hide, HIDE_DELAY);
    },
    stop,
  };
}
