import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { loadPlayer } from "@sunvale/host/player/loadPlayer";
import { installControls } from "../controls/install";
import type { PlayerControllerProps } from "../core/model";

/** Plays films on the device's own player. */
export const kiteframePlayer = drawOnDemand<PlayerControllerProps>(async () => {
  loadPlayer();
  const [{ DefaultPlayer }] = await Promise.all([import("./DefaultPlayer"), installControls()]);
  return DefaultPlayer;
});
