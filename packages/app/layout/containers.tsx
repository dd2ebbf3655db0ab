import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { routeIsPlayerScreen } from "@sunvale/foundation/navigation/routes";
import { shownScreen } from "@sunvale/foundation/navigation/shownScreen";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { getHost } from "@sunvale/host/current";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { useScreenConfiguration } from "@sunvale/rendering/screens/useScreenConfiguration";
import { type ReactNode, useContext, useMemo } from "react";
import { ImageBackground, StyleSheet, View } from "react-native";

export const ASSETS = { APP_BACKGROUND_IMAGE: "tv_app_background" } as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  layout: { flex: 1, width: 1920, height: 1080 },
  navBar: { position: "absolute", top: 0, width: 1920, zIndex: 10 },
  background: { width: "100%", height: "100%" },
});

interface WithChildren {
  children?: ReactNode;
}

export const LayoutContainer = ({ children }: WithChildren) => (
  <View style={styles.layout} testID="layout-container">
    {children}
  </View>
);

export const useShownScreenId = () => String(shownScreen(useNavigation().screenData).id ?? "");

export function NavBarContainer({ isVisible, children }: WithChildren & { isVisible: boolean }) {
  const { marginTop } = useScreenConfiguration(useShownScreenId());
  const { screenMarginTop } = useContext(ScreenLayoutContext);
  if (!isVisible) return null;
  const maxHeight = marginTop ?? screenMarginTop ?? 0;
  return (
    <View style={[styles.navBar, { maxHeight }]} testID="nav-bar-container">
      {children}
    </View>
  );
}

const isFullScreen = (route: string, screenData: Record<string, unknown>) =>
  routeIsPlayerScreen(route) ||
  getBoolFromConfigValue(shownScreen(screenData).general?.present_full_screen) ||
  Boolean(memberOf(memberOf(screenData.hookPlugin, "module"), "presentFullScreen"));

export function ScreenContainer({ children }: WithChildren) {
  const { currentRoute, screenData } = useNavigation();
  const layout = useContext(ScreenLayoutContext);
  const theme = useTheme();
  const configured = useScreenConfiguration(useShownScreenId());
  // biome-ignore lint/correctness/useExhaustiveDependencies: a screen keeps its frame until the route changes
  const fillsScreen = useMemo(() => isFullScreen(currentRoute, screenData), [currentRoute]);
  const frame = fillsScreen
    ? undefined
    : {
        marginTop: configured.marginTop ?? layout.screenMarginTop ?? undefined,
        marginBottom: configured.marginBottom ?? layout.screenMarginBottom ?? undefined,
        backgroundColor: ifEmptyUseFallback(configured.backgroundColor, "transparent"),
        paddingTop: configured.paddingTop ?? theme.component_padding_top ?? 0,
        paddingBottom: configured.paddingBottom ?? theme.component_padding_bottom ?? 0,
      };
  const screenMarginTop = frame ? (frame.marginTop ?? null) : 0;
  const inside = useMemo(() => ({ ...layout, screenMarginTop }), [layout, screenMarginTop]);
  return (
    <View style={[styles.fill, frame]} testID="screen-container">
      <ScreenLayoutContext value={inside}>{children}</ScreenLayoutContext>
    </View>
  );
}

export interface BackgroundProps extends WithChildren {
  backgroundColor?: string;
  backgroundImageUrl?: string;
}

/** The packaged picture is there at once, so the configured colour and address are not used. */
export const BackgroundImage = ({ children }: BackgroundProps) => (
  <View style={styles.fill}>
    <ImageBackground
      source={{ uri: getHost().packagedImage(ASSETS.APP_BACKGROUND_IMAGE) }}
      style={styles.background}
    >
      {children}
    </ImageBackground>
  </View>
);
