import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useMemo } from "react";
import type { FocusNeighbours } from "../model";

/**
 * A focusable hands its content the neighbours as they lie on the screen. Whoever hands them on to further
 * focusables turns them back into reading order first, since each of those lays them out once more.
 */
export function useReadingOrder({
  nextFocusUp,
  nextFocusDown,
  nextFocusLeft,
  nextFocusRight,
}: FocusNeighbours): FocusNeighbours {
  const isRTL = useIsRTL();
  return useMemo(
    () => ({
      nextFocusUp,
      nextFocusDown,
      nextFocusLeft: isRTL ? nextFocusRight : nextFocusLeft,
      nextFocusRight: isRTL ? nextFocusLeft : nextFocusRight,
    }),
    [nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight, isRTL],
  );
}
