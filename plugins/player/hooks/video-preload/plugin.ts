import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { loadFilm } from "../../loadFilm";

/** Fetches an entry again and signs its stream before it plays. */
export const videoPreload = {
  isFlowBlocker: () => true,
  presentFullScreen: true,
  /** The viewer can browse on while the film that follows a docked one is prepared. */
  worksUnseen: true,
  Component: drawOnDemand(async () => (await loadFilm()).VideoPreloadScreen),
};
