import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { useCurrentScreenData } from "@sunvale/foundation/navigation/screenHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { useContext, useMemo } from "react";
import { ScreenLayoutContext } from "../screenLayoutContext";

/** The heights on the television at which components want to stand, moved down by so much. */
export function useAnchorOffset(extraTop = 0) {
  const theme = useTheme();
  const screen = useCurrentScreenData();
  const { updateAnchorOffset } = useContext(ScreenLayoutContext);
  // A screen that fills the television has no margin to keep.
  const marginTop = screen?.general?.present_full_screen
    ? 0
    : toNumberWithDefaultZero(
        ifEmptyUseFallback(screen?.styles?.screen_margin_top, theme.screen_margin_top),
      );
  const themeAnchor = toNumberWithDefaultZero(theme.component_anchor_point_y);
  return useMemo(() => {
    const resolve = (anchorPoint: number | undefined) =>
      anchorPoint === undefined || Number.isNaN(anchorPoint) ? themeAnchor : anchorPoint;
    return {
      /** How far below the top of the screen's content the anchor point lies. */
      anchorOffset(anchorPoint: number | undefined) {
        const anchor = resolve(anchorPoint);
        const offset = anchor + extraTop - marginTop;
        // On Apple TV only what wants to stand at the very top leaves the screen's margin.
        return isTvOSPlatform() && anchor > 0 ? Math.max(0, offset) : offset;
      },
      /** Tells the menu above whether the content starts below it. */
      report: (anchorPoint: number | undefined) => updateAnchorOffset(resolve(anchorPoint)),
    };
  }, [themeAnchor, extraTop, marginTop, updateAnchorOffset]);
}
