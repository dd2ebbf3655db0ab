import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useMemo } from "react";
import type { FocusNeighbours } from "../model";

/**
 * A focusable gives its content the neighbours as they lie on the screen. To pass them on to further focusables, turn
 * them back into reading order first, because each focusable mirrors them again.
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
