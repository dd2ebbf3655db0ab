import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";

/** Fetches an entry again and signs its stream before it plays. */
export const videoPreload = {
  isFlowBlocker: () => true,
  presentFullScreen: true,
  Component: drawOnDemand(async () => (await import("./VideoPreloadScreen")).VideoPreloadScreen),
};
