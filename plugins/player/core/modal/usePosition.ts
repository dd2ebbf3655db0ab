import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { MenuTypes } from "@sunvale/foundation/navigation/navBar";
import { useIsMenuVisible, useNavigationType } from "@sunvale/foundation/navigation/navBarHooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { platformSelect } from "@sunvale/host/platform";
import { useConfiguration } from "./modalConfiguration";

export function useGetBottomTabBarHeight(): number | undefined {
  const height = platformSelect({ ios: 49, android: 56 });
  const insets = useSafeAreaInsets();
  return height && height + (insets?.bottom ?? 0);
}

/** The modal's position: the whole screen or, when docked, a strip above the tabs or at the bottom edge. */
export function usePosition(): { top?: number; height?: number; bottom?: number } {
  const { minimised_height: height } = useConfiguration();
  const insets = useSafeAreaInsets();
  const tabBarHeight = useGetBottomTabBarHeight();
  const { isBottomBarVisible, isVideoModalDocked } = useNavigation();
  const isMenuVisible = useIsMenuVisible();
  const hasTabs = useNavigationType() !== MenuTypes.drawer;
  if (!isVideoModalDocked()) return { top: 0, bottom: 0 };
  const restsOnTabs = isMenuVisible && isBottomBarVisible && hasTabs;
  return { height, bottom: (restsOnTabs ? tabBarHeight : insets?.bottom) ?? 0 };
}
