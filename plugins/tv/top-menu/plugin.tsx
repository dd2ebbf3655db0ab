import type { ConfigurationValues } from "@sunvale/config/formats";
import { type ComponentType, useMemo } from "react";
import { resolveMenuStyles, TopMenuBarContext } from "./menuContext";
import { type TopMenuBarProps, TopMenuBarTV } from "./TopMenuBarTV";

interface TopMenuBarPluginProps extends TopMenuBarProps {
  /** The styles of the navigation to which the menu belongs. */
  styles?: ConfigurationValues | null;
}

let Menu: ComponentType<TopMenuBarProps> = TopMenuBarTV;

/** Replaces the menu on televisions that need their own. */
export const registerTopMenuBar = (own: typeof Menu): void => {
  Menu = own;
};

export function TopMenuBar({ styles, ...props }: TopMenuBarPluginProps) {
  const value = useMemo(() => ({ styles: resolveMenuStyles(styles) }), [styles]);
  return (
    <TopMenuBarContext.Provider value={value}>
      <Menu {...props} />
    </TopMenuBarContext.Provider>
  );
}
