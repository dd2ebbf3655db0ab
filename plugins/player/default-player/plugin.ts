/*
 * Prepares the player in order: loadPlayer is started without being awaited, then the film's code
 * arrives, and the controls are installed before DefaultPlayer is handed over.
 */
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { loadPlayer } from "@sunvale/host/player/loadPlayer";
import type { PlayerControllerProps } from "../core/model";
import { loadFilm } from "../loadFilm";

/** Plays films on the device's own player. */
export const kiteframePlayer = drawOnDemand<PlayerControllerProps>(async () => {
  loadPlayer();
  const { DefaultPlayer, installControls } = await loadFilm();
  await installControls();
  return DefaultPlayer;
}, "film");
