import type { ConfigurationValues } from "@sunvale/config/formats";
import { type ComponentType, useMemo } from "react";
import { resolveMenuStyles, TopMenuBarContext } from "./menuContext";
import { type TopMenuBarProps, TopMenuBarTV } from "./TopMenuBarTV";

interface TopMenuBarPluginProps extends TopMenuBarProps {
  /** The styles of the navigation that names the menu. */
  styles?: ConfigurationValues | null;
}

let Menu: ComponentType<TopMenuBarProps> = TopMenuBarTV;

/** For a television that draws its menu in its own way. */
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
