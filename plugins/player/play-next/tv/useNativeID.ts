import { logger } from "@sunvale/foundation/logging/loggers";
import { getHost } from "@sunvale/host/current";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { useEffect } from "react";

const VIEW = "play-next-view";

/**
 * The id by which Apple TV's native player adopts the overlay's view. The player has to remove it when the overlay
 * is unmounted.
 */
export function useNativeID(): string | undefined {
  const isTaken = isTvOSPlatform();
  useEffect(() => {
    if (!isTaken) return;
    return () => {
      const { playerModule } = getHost();
      if (playerModule) playerModule.removeViewByNativeID?.(VIEW);
      else logger.error("KFPlayerModule not found");
    };
  }, [isTaken]);
  return isTaken ? VIEW : undefined;
}
