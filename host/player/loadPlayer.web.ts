/** Fetches what it takes to play, while the film itself is still being prepared. Whoever plays reports a failure. */
export function loadPlayer(): void {
  import("./page/film").catch(() => {});
}
