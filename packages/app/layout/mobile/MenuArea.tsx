import { MenuToggleContext } from "@sunvale/foundation/contexts/sharedContexts";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import type { MenuPluginProps } from "@sunvale/plugins/mobile/shell";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { useContext, useLayoutEffect } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";
import type { ShellPlugin } from "./useShellPlugin";

/** Tabs lie at the lower edge, and a drawer positions itself. Touches beside them reach the screen below. */
const styles = StyleSheet.create({
  area: {
    ...StyleSheet.absoluteFill,
    justifyContent: "flex-end",
    pointerEvents: "box-none",
    zIndex: 1,
  },
});

interface MenuAreaProps extends ShellPlugin {
  setContentExtraStyle: (style: ViewStyle | undefined) => void;
}

/** The menu over a screen. The space that it has reserved is released with it. */
export function MenuArea({ module: Plugin, navigationProps, setContentExtraStyle }: MenuAreaProps) {
  const navigator = useNavigation();
  const isRTL = useIsRTL();
  const signals = useContext(MenuToggleContext.baseContext);
  useLayoutEffect(() => () => setContentExtraStyle(undefined), [setContentExtraStyle]);
  if (!isComponent<MenuPluginProps>(Plugin)) return null;
  return (
    <View style={styles.area}>
      <PartBoundary drawnFrom={[navigator.currentRoute]}>
        <Plugin
          {...navigationProps}
          closeMenu={signals.closeMenu}
          isRTL={isRTL}
          navigator={navigator}
          openMenu={signals.openMenu}
          setContentExtraStyle={setContentExtraStyle}
          toggleMenu={signals.toggleMenu}
        />
      </PartBoundary>
    </View>
  );
}
