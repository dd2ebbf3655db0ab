/*
 * Draws one screen of the layout inside a modal and gives everything in it a navigator of its own.
 * The provider has to stand around the shell, because the shell looks up its bar through the
 * navigator in the context and must find the modal's screen there, not the one beneath. The outer
 * navigator still does the real work: the wrapped calls close the modal and then pass on to it.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { ALL_EDGES, SafeArea } from "@sunvale/foundation/device/safeArea";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { findNavigation, isNavBarVisible } from "@sunvale/foundation/navigation/navBar";
import { NavigationContext, useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { useScreenConfiguration } from "@sunvale/rendering/screens/useScreenConfiguration";
import { type ReactNode, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import { NavBarArea } from "./NavBarArea";
import { useShellPlugin } from "./useShellPlugin";

/**
 * Used while a bar is drawn: the bar then takes the top of the screen, so the content must not
 * keep that inset free as well.
 */
const BELOW_BAR = ALL_EDGES.filter((edge) => edge !== "top");

const styles = StyleSheet.create({ fill: { flex: 1 } });

/** The navigator of a screen in a modal: going back closes the modal, and so does opening another screen. */
function useModalNavigator(screen: LayoutScreen): Navigator {
  const navigator = useNavigation();
  const [title, setScreenTitle] = useState<string | null>(screen.name ?? null);
  return useMemo(() => {
    const { dismissModal, activeRiver } = navigator;
    // Closes the modal before it navigates and hands the arguments on unchanged, so the new screen
    // does not open behind a modal that is still up.
    const leaving =
      <Parameters extends unknown[]>(go: (...parameters: Parameters) => void) =>
      (...parameters: Parameters) => {
        dismissModal();
        go(...parameters);
      };
    const hasBar = findNavigation("nav_bar", screen.navigations) !== undefined;
    return {
      ...navigator,
      // Some phones have no Back key, so there has to be a bar that closes the modal.
      activeRiver: hasBar ? screen : { ...screen, navigations: activeRiver?.navigations },
      data: { screen },
      screenData: { ...screen },
      screenTitle: title,
      setScreenTitle,
      // True even when the outer navigator is at its first screen, since the modal itself can be
      // left; NavBarArea draws its close button as a fallback only when this holds.
      canGoBack: () => true,
      goBack: dismissModal,
      goHome: leaving(navigator.goHome),
      push: leaving(navigator.push),
      replace: leaving(navigator.replace),
      replaceTop: leaving(navigator.replaceTop),
    };
  }, [navigator, screen, title]);
}

function ModalShell({ screen, children }: ModalScreenProps) {
  const { app_background_color } = useTheme();
  const { backgroundColor } = useScreenConfiguration(screen.id);
  const navBar = useShellPlugin("nav_bar");
  // The plugin is looked up even for a hidden bar, as a hook may not be called conditionally. Null
  // then drops the bar and gives the top inset back to the content.
  const bar = isNavBarVisible("", screen) ? navBar : null;
  return (
    <View style={[styles.fill, { backgroundColor: app_background_color }]}>
      {bar && <NavBarArea {...bar} />}
      <SafeArea edges={bar ? BELOW_BAR : ALL_EDGES} style={[styles.fill, { backgroundColor }]}>
        <View style={styles.fill}>{children}</View>
      </SafeArea>
    </View>
  );
}

interface ModalScreenProps {
  screen: LayoutScreen;
  children: ReactNode;
}

/** A screen of the layout in a modal on a phone, with the bar that closes it. */
export const ModalScreen = ({ screen, children }: ModalScreenProps) => (
  <NavigationContext value={useModalNavigator(screen)}>
    <ModalShell screen={screen}>{children}</ModalShell>
  </NavigationContext>
);
