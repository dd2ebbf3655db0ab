import { MenuToggleContext } from "@sunvale/foundation/contexts/sharedContexts";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { CloseButton } from "@sunvale/plugins/mobile/CloseButton";
import type { NavBarPluginProps } from "@sunvale/plugins/mobile/shell";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { useContext } from "react";
import type { ShellPlugin } from "./useShellPlugin";

/** The bar above a screen, which asks the menu to open and close. */
export function NavBarArea({ module: Plugin, navigationProps }: ShellPlugin) {
  const navigator = useNavigation();
  const { setToggleMenu, setCloseMenu } = useContext(MenuToggleContext.baseContext);
  if (!isComponent<NavBarPluginProps>(Plugin)) return null;
  // Some phones have no Back key, so a bar that fails must not take the way back with it.
  const wayBack = navigator.canGoBack() && <CloseButton onPress={() => navigator.goBack()} />;
  return (
    <PartBoundary drawnFrom={[]} fallback={wayBack}>
      <Plugin
        {...navigationProps}
        navigator={navigator}
        setCloseMenu={setCloseMenu}
        setToggleMenu={setToggleMenu}
      />
    </PartBoundary>
  );
}
