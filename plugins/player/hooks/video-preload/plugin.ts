import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";

/** Brings an entry up to date, and its stream within reach, before it plays. */
export const videoPreload = {
  isFlowBlocker: () => true,
  presentFullScreen: true,
  Component: drawOnDemand(async () => (await import("./VideoPreloadScreen")).VideoPreloadScreen),
};
