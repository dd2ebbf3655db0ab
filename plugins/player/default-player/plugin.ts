import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { PlayerControllerProps } from "../core/model";

/** Plays films on the device's own player. */
export const kiteframePlayer = drawOnDemand<PlayerControllerProps>(async () => {
  const { DefaultPlayer } = await import("./DefaultPlayer");
  return DefaultPlayer;
});
