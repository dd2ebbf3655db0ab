/** Runs a function after the current drawing has been painted. */
export const afterNextFrame = (run: () => void): void => {
  requestAnimationFrame(() => setTimeout(run));
};
