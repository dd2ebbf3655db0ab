import { useDimensions } from "@sunvale/foundation/device/dimensions";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { ThemeContext } from "@sunvale/foundation/theme/themeContext";
import { memo, type ReactNode, useMemo, useState } from "react";
import { makeThemes } from "./themes";

/** Makes the themes of the theme plugins, and remembers which one is selected. */
export const ThemeManager = memo(function ThemeManager({
  plugins,
  children,
}: {
  plugins: PluginList;
  children?: ReactNode;
}) {
  const [selectedThemeId, setSelectedThemeId] = useState("base-theme");
  const { deviceInfo } = useDimensions("screen");
  // biome-ignore lint/correctness/useExhaustiveDependencies: themes follow the plugins, not every turn of the device
  const themes = useMemo(() => makeThemes(plugins, deviceInfo.isTablet), [plugins]);
  const value = useMemo(
    () => ({ themes, selectedThemeId, setSelectedThemeId }),
    [themes, selectedThemeId],
  );
  return <ThemeContext.Provider value={value}>{children}</ThemeContext.Provider>;
});
