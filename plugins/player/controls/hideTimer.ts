/** How long controls stay that nobody uses, in milliseconds. */
export const HIDE_DELAY = 5000;

/** One pending moment in which the controls go; each use of them puts it off. */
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
