import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumber } from "@sunvale/foundation/values/numbers";
import {
  type ScreenLayout,
  ScreenLayoutContext,
} from "@sunvale/rendering/screens/screenLayoutContext";
import { type ReactNode, useCallback, useMemo, useState } from "react";

const isSame = (layout: ScreenLayout, update: Partial<ScreenLayout>) => {
  for (const key in update) {
    if (Reflect.get(layout, key) !== Reflect.get(update, key)) return false;
  }
  return true;
};

/** The TV's canvas and margins, for the screens and components that place themselves on it. */
export function ScreenLayoutContextProvider({ children }: { children?: ReactNode }) {
  const theme = useTheme();
  const [layout, setLayout] = useState<ScreenLayout>(() => ({
    screenMarginTop: toNumber(theme.screen_margin_top) ?? null,
    screenMarginBottom: toNumber(theme.screen_margin_bottom) ?? null,
    componentAnchorPointY: toNumber(theme.component_anchor_point_y) ?? null,
    screenWidth: 1920,
    screenHeight: 1080,
    componentAvailableWidth: 1920,
    extraAnchorPointYOffset: 0,
  }));
  const [hasAnchorOffset, setHasAnchorOffset] = useState(false);
  const updateAnchorOffset = useCallback((offset: number) => setHasAnchorOffset(offset > 0), []);
  const setScreenLayout = useCallback(
    (update: Partial<ScreenLayout>) =>
      setLayout((current) => (isSame(current, update) ? current : { ...current, ...update })),
    [],
  );
  const value = useMemo(
    () => ({ ...layout, hasAnchorOffset, updateAnchorOffset, setScreenLayout }),
    [layout, hasAnchorOffset, updateAnchorOffset, setScreenLayout],
  );
  return <ScreenLayoutContext.Provider value={value}>{children}</ScreenLayoutContext.Provider>;
}
