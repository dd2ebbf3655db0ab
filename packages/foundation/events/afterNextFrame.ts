/** Runs a function once the page has shown what is drawn until then. */
export const afterNextFrame = (run: () => void): void => {
  requestAnimationFrame(() => setTimeout(run));
};
