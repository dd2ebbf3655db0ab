import type { NavigationRecord } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { isAndroidPlatform, isApplePlatform, isTV, platformSelect } from "@sunvale/host/platform";
import { useMemo, useState } from "react";
import { StatusBar } from "react-native";
import { useSafeAreaInsets } from "../device/safeArea";
import type { Navigator } from "./model";
import {
  findNavigation,
  getMenuType,
  isMenuVisible,
  isNavBarVisible,
  type PresentedScreen,
} from "./navBar";
import { useNavigation } from "./navigationContext";
import { routeIsPlayerScreen } from "./routes";
import { useCurrentScreenData } from "./screenHooks";
import { shownScreen } from "./shownScreen";

const isPresentedScreen = (value: unknown): value is PresentedScreen => isRecord(value);

/** The record of the topmost screen. For a hook's screen it is the navigator's data, which names the hook. */
function usePresentedScreen(): PresentedScreen | undefined {
  const { screenData } = useNavigation();
  const screen = useCurrentScreenData();
  return isPresentedScreen(screenData) && screenData.hookPlugin ? screenData : screen;
}

export function useIsNavBarVisible(): boolean {
  const { currentRoute, isNavBarVisible: flag, canGoBack, key } = useNavigation();
  const screen = usePresentedScreen();
  // biome-ignore lint/correctness/useExhaustiveDependencies: worked out once for each screen
  return useMemo(
    () =>
      isNavBarVisible(
        currentRoute,
        screen,
        flag && !routeIsPlayerScreen(currentRoute),
        canGoBack(),
      ),
    [flag, currentRoute, screen?.id, key],
  );
}

export function useIsMenuVisible(): boolean {
  const { currentRoute, screenData } = useNavigation();
  return isMenuVisible(currentRoute, isPresentedScreen(screenData) ? screenData : undefined);
}

/** For a screen that may lie below another one: returns the state from when it was last the topmost screen. */
export function useNavBarStateForScreen(
  route: string,
): Pick<Navigator, "isNavBarVisible" | "canGoBack"> {
  const { currentRoute, isNavBarVisible: current, canGoBack } = useNavigation();
  const [seen, setSeen] = useState({ current, route, isNavBarVisible: current });
  if (seen.current !== current || seen.route !== route) {
    const isNavBarVisible = currentRoute === route ? current : seen.isNavBarVisible;
    setSeen({ current, route, isNavBarVisible });
  }
  return { isNavBarVisible: seen.isNavBarVisible, canGoBack };
}

/** The menu of the current screen, or of the one that it leads to. */
export function useNavigationPluginData(): NavigationRecord | undefined {
  const { screenData } = useNavigation();
  return findNavigation("menu", shownScreen(screenData).navigations);
}

export const useNavigationType = () => getMenuType(useNavigationPluginData());

const NAV_BAR_HEIGHTS = { ios: 44, android: 56 };

export function useCurrentNavbarHeight(): number {
  const { isNavBarVisible: isVisible } = useNavigation();
  if (!isVisible) return 0;
  return isTV() ? 60 : (platformSelect(NAV_BAR_HEIGHTS) ?? 0);
}

export function useStatusBarHeight(): number {
  const insets = useSafeAreaInsets();
  if (isTV()) return 0;
  if (isApplePlatform()) return insets?.top ?? 0;
  return isAndroidPlatform() ? (StatusBar.currentHeight ?? 0) : 0;
}
