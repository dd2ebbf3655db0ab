import { MenuToggleContext } from "@sunvale/foundation/contexts/sharedContexts";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import type { NavBarPluginProps } from "@sunvale/plugins/mobile/shell";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { useContext } from "react";
import type { ShellPlugin } from "./useShellPlugin";

/** The bar above a screen, which asks the menu to open and close. */
export function NavBarArea({ module: Plugin, navigationProps }: ShellPlugin) {
  const navigator = useNavigation();
  const { setToggleMenu, setCloseMenu } = useContext(MenuToggleContext.baseContext);
  if (!isComponent<NavBarPluginProps>(Plugin)) return null;
  return (
    <PartBoundary drawnFrom={[]}>
      <Plugin
        {...navigationProps}
        navigator={navigator}
        setCloseMenu={setCloseMenu}
        setToggleMenu={setToggleMenu}
      />
    </PartBoundary>
  );
}
