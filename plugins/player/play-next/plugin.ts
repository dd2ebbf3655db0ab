import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { PlayNextOverlayProps } from "../default-player/frame/PlayNextOverlay";
import { useConfiguration, useTotalDuration } from "./configuration";
import { prefetchFeed } from "./prefetchFeed";

/** Offers the next film while one ends. */
export const playNextOverlay = {
  useConfiguration,
  useTotalDuration,
  prefetchFeed,
  PlayNextOverlay: drawOnDemand<PlayNextOverlayProps>(
    async () => (await import("./PlayNextOverlay")).PlayNextOverlay,
    // The network may be lost before the film ends.
    "film",
  ),
};
