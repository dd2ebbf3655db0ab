/*
 * Shares one flag, whether the row of tabs is shown, between a tabs screen and whatever is
 * rendered inside it. The provider holds the state; descendants read and change it through the
 * hook.
 */
import { createContext, type ReactNode, useContext, useMemo, useState } from "react";

interface TabsVisibility {
  isTabsVisible: boolean;
  setIsTabsVisible: (isVisible: boolean) => void;
}

/** Lets screens inside a tab hide the row of tabs. */
export const TabsVisibilityContext = createContext<TabsVisibility>({
  isTabsVisible: true,
  // Outside a provider the tabs count as visible and hiding them has no effect.
  setIsTabsVisible: () => {},
});

export const useTabsVisibility = () => useContext(TabsVisibilityContext);

export function TabsVisibilityProvider({ children }: { children: ReactNode }) {
  const [isTabsVisible, setIsTabsVisible] = useState(true);
  // React keeps the setter's identity, so consumers get a new value only when the flag changes.
  const value = useMemo(() => ({ isTabsVisible, setIsTabsVisible }), [isTabsVisible]);
  return <TabsVisibilityContext value={value}>{children}</TabsVisibilityContext>;
}
