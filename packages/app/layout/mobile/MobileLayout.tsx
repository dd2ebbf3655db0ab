import {
  ALL_EDGES,
  NO_INSETS,
  SafeArea,
  SafeAreaInsetsContext,
  useSafeAreaInsets,
} from "@sunvale/foundation/device/safeArea";
import { getMenuType, MenuTypes } from "@sunvale/foundation/navigation/navBar";
import { useIsMenuVisible, useIsNavBarVisible } from "@sunvale/foundation/navigation/navBarHooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { routeIsPlayerScreen } from "@sunvale/foundation/navigation/routes";
import { isAndroidPlatform } from "@sunvale/host/platform";
import { useConfiguration } from "@sunvale/plugins/player/core/modal/modalConfiguration";
import { useScreenConfiguration } from "@sunvale/rendering/screens/useScreenConfiguration";
import {
  DimensionsContext,
  type MeasuredDimensions,
} from "@sunvale/rendering/views/dimensionsContext";
import { type ReactNode, useMemo, useState } from "react";
import { type LayoutChangeEvent, StyleSheet, View, type ViewStyle } from "react-native";
import { ErrorBoundary } from "../../creation/ErrorBoundary";
import { useShownScreenId } from "../containers";
import { DoubleTapGuard } from "./DoubleTapGuard";
import { FilmAbove } from "./FilmAbove";
import { MenuArea } from "./MenuArea";
import { NavBarArea } from "./NavBarArea";
import { PhoneScreenLayout } from "./PhoneScreenLayout";
import { ScreenNetwork } from "./ScreenNetwork";
import { useShellPlugin } from "./useShellPlugin";

const styles = StyleSheet.create({
  fill: { flex: 1 },
  /** Keeps the `zIndex` of bars and menus inside, or devices draw them over a film. */
  screens: { flex: 1, isolation: "isolate" },
});

/** Android's system bar lies below the app; on iPhones it lies over the app's tabs. */
const BELOW = ["bottom"] as const;
const NOWHERE = [] as const;

/** The height of a docked film, which stays free below a screen. */
function useDockedHeight(): number | undefined {
  const { videoModalState, isVideoModalDocked } = useNavigation();
  const { minimised_height } = useConfiguration();
  return videoModalState.visible && isVideoModalDocked() ? minimised_height : undefined;
}

/** Bar, screen and menu, as the screen's navigations name them. */
function Shell({ children }: { children?: ReactNode }) {
  const { currentRoute, key, isBottomBarVisible } = useNavigation();
  const navBar = useShellPlugin("nav_bar");
  const menu = useShellPlugin("menu");
  const isMenuVisible = useIsMenuVisible();
  const [menuSpace, setMenuSpace] = useState<ViewStyle>();
  const [size, setSize] = useState<MeasuredDimensions>({ width: null, height: null });

  const bar = useIsNavBarVisible() ? navBar : null;
  const isDrawer = getMenuType(menu?.navigation) === MenuTypes.drawer;
  const shownMenu = isMenuVisible && (isDrawer || isBottomBarVisible) ? menu : null;

  const { backgroundColor } = useScreenConfiguration(useShownScreenId());
  const isFilm = routeIsPlayerScreen(currentRoute);
  const isBelowBar = bar !== null;
  const isAboveTabs = menuSpace !== undefined;
  const edges = useMemo(() => {
    const isTaken = { top: isBelowBar, bottom: isAboveTabs, left: false, right: false };
    return ALL_EDGES.filter((edge) => !isFilm && !isTaken[edge]);
  }, [isFilm, isBelowBar, isAboveTabs]);

  const dockedHeight = useDockedHeight();
  const insets = useSafeAreaInsets() ?? NO_INSETS;
  // A docked film rests on tabs, but covers the end of a drawer.
  const menuInsets =
    isDrawer && dockedHeight ? { ...insets, bottom: insets.bottom + dockedHeight } : insets;
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize({ width: layout.width, height: layout.height });
  return (
    <View onLayout={measure} style={styles.fill}>
      {/* A bar reads the styles of its buttons only when it is mounted. */}
      {bar && <NavBarArea key={key} {...bar} />}
      <SafeArea
        edges={edges}
        style={[styles.fill, { backgroundColor }, menuSpace]}
        testID="screen-container"
      >
        {/* Screens also cover their parent's padding, so the space for a docked film is a margin. */}
        <View key={key} style={[styles.fill, { marginBottom: dockedHeight }]}>
          <ScreenNetwork>{children}</ScreenNetwork>
        </View>
      </SafeArea>
      {shownMenu && (
        <DimensionsContext value={size}>
          <SafeAreaInsetsContext value={menuInsets}>
            <MenuArea
              key={shownMenu.navigation.navigation_type}
              {...shownMenu}
              setContentExtraStyle={setMenuSpace}
            />
          </SafeAreaInsetsContext>
        </DimensionsContext>
      )}
    </View>
  );
}

/** The layout of phones and tablets, which needs no focus. */
export function MobileLayout({ children }: { children?: ReactNode }) {
  // A film fills the whole screen, and keeps its controls away from the system bar itself.
  const isFilm = routeIsPlayerScreen(useNavigation().currentRoute);
  return (
    <DoubleTapGuard>
      {/* A film plays on above screens that fail. */}
      <ErrorBoundary isWithinLayout>
        <SafeArea
          edges={isAndroidPlatform() && !isFilm ? BELOW : NOWHERE}
          style={styles.screens}
          testID="layout-container"
        >
          <PhoneScreenLayout>
            <Shell>{children}</Shell>
          </PhoneScreenLayout>
        </SafeArea>
      </ErrorBoundary>
      <FilmAbove />
    </DoubleTapGuard>
  );
}
