/*
 * Reads rivers from the store: the whole map, the home river, or the one with a given id. The
 * other hooks build on useRivers, so they follow the same state.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import type { Rivers } from "@sunvale/foundation/store/model";
import { findHomeRiver } from "@sunvale/foundation/store/rivers";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useEffect } from "react";

const logger = utilsLogger.addSubsystem("useScreenData");

export const useRivers = (): Rivers => usePickFromState("rivers").rivers;

export const useHomeRiver = (): LayoutScreen | undefined => findHomeRiver(useRivers());

export function useScreenData(screenId: string | undefined): LayoutScreen | undefined {
  const rivers = useRivers();
  // Warns from an effect, so a missing or empty id is reported when it occurs and not on every
  // render.
  useEffect(() => {
    if (screenId) return;
    logger.warning({
      message:
        "Missing screenId parameter. Provide screen id or use useCurrentScreenData hook to retrieve screenData of the currently displayed screen.",
      data: { screenId },
    });
  }, [screenId]);
  return ownMember(rivers, screenId);
}
