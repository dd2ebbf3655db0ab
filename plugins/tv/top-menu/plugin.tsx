import type { ConfigurationValues } from "@sunvale/config/formats";
import { useMemo } from "react";
import { resolveMenuStyles, TopMenuBarContext } from "./menuContext";
import { type TopMenuBarProps, TopMenuBarTV } from "./TopMenuBarTV";

interface TopMenuBarPluginProps extends TopMenuBarProps {
  /** The styles of the navigation that names the menu. */
  styles?: ConfigurationValues | null;
}

export function TopMenuBar({ styles, ...props }: TopMenuBarPluginProps) {
  const value = useMemo(() => ({ styles: resolveMenuStyles(styles) }), [styles]);
  return (
    <TopMenuBarContext.Provider value={value}>
      <TopMenuBarTV {...props} />
    </TopMenuBarContext.Provider>
  );
}
