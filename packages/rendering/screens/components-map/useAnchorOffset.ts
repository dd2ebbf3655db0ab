import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { useCurrentScreenData } from "@sunvale/foundation/navigation/screenHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { useContext, useMemo } from "react";
import { ScreenLayoutContext } from "../screenLayoutContext";

/** Computes the configured heights of components on the television, moved down by `extraTop`. */
export function useAnchorOffset(extraTop = 0) {
  const theme = useTheme();
  const screen = useCurrentScreenData();
  const { updateAnchorOffset } = useContext(ScreenLayoutContext);
  // A full-screen screen has no margin.
  const marginTop = getBoolFromConfigValue(screen?.general?.present_full_screen)
    ? 0
    : toNumberWithDefaultZero(
        ifEmptyUseFallback(screen?.styles?.screen_margin_top, theme.screen_margin_top),
      );
  const themeAnchor = toNumberWithDefaultZero(theme.component_anchor_point_y);
  return useMemo(() => {
    const resolve = (anchorPoint: number | undefined) =>
      anchorPoint === undefined || Number.isNaN(anchorPoint) ? themeAnchor : anchorPoint;
    return {
      /** The distance of the anchor point from the top of the screen's content. */
      anchorOffset(anchorPoint: number | undefined) {
        const anchor = resolve(anchorPoint);
        const offset = anchor + extraTop - marginTop;
        // On Apple TV only components with the anchor point 0 may move into the screen's margin.
        return isTvOSPlatform() && anchor > 0 ? Math.max(0, offset) : offset;
      },
      /** Tells the menu above whether the content starts below it. */
      report: (anchorPoint: number | undefined) => updateAnchorOffset(resolve(anchorPoint)),
    };
  }, [themeAnchor, extraTop, marginTop, updateAnchorOffset]);
}
