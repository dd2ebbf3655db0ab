/** Loads the player's code while the film is still being prepared. If that fails, `PlayerView` reports it. */
export function loadPlayer(): void {
  import("./page/film").catch(() => {});
}
