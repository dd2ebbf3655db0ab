import { logger } from "@sunvale/foundation/logging/loggers";
import { getHost } from "@sunvale/host/current";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { useEffect } from "react";

const VIEW = "play-next-view";

/** On Apple TV the player takes the overlay in under this name, and must be told when it goes. */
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
