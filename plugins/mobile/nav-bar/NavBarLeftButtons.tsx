/*
 * Decides whether the bar's left button goes back, opens a replacement screen, opens the drawer or
 * is left out, and draws it. NavBarLeftButtons works this out from the navigator and the active
 * screen's navigations, then gives NavBarLeftIcon a picture and an action. Both actions send their
 * analytics event before they do anything else.
 */
import { ownMember } from "@sunvale/config/values/ownMember";
import {
  type useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { findNavigation, getMenuType, MenuTypes } from "@sunvale/foundation/navigation/navBar";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { asText } from "@sunvale/foundation/values/text";
import { useState } from "react";
import { Image, View } from "react-native";
import type { NavBarPluginProps } from "../shell";
import { Touchable } from "../Touchable";
import { packagedImage } from "./images";
import { NAV_BAR, navBarStyles } from "./navBarStyles";

type Senders = ReturnType<typeof useAnalytics>;

interface NavBarLeftButtonsProps
  extends Pick<NavBarPluginProps, "assets" | "styles" | "navigator">,
    Pick<Senders, "sendMenuToggleEvent" | "sendBackButtonClickEvent"> {
  toggleMenu: () => void;
}

type NavBarLeftIconProps = Pick<NavBarPluginProps, "styles"> & {
  icon: string;
  isMirrored: boolean;
  action: () => void;
};

export function NavBarLeftIcon({ icon, isMirrored, action, styles }: NavBarLeftIconProps) {
  const sheet = navBarStyles(styles, { isMirrored });
  return (
    <Touchable
      activeOpacity={0.5}
      onPress={action}
      style={sheet.menuIconBox}
      testID="nav_bar_left_icon"
    >
      <Image fadeDuration={0} resizeMode="contain" source={{ uri: icon }} style={sheet.menuIcon} />
    </Touchable>
  );
}

/** The button that goes back, or opens the menu where the viewer cannot go back. */
export function NavBarLeftButtons({
  navigator,
  assets,
  styles,
  toggleMenu,
  sendMenuToggleEvent,
  sendBackButtonClickEvent,
}: NavBarLeftButtonsProps) {
  const { rivers } = usePickFromState("rivers");
  const sendEvent = useSendAnalyticsEventWithFunction();
  const isRTL = useIsRTL();
  const { home, navigations } = navigator.activeRiver ?? {};
  // A screen configured on the bar to be opened in place of the menu. With a target the button
  // exists even if the screen has no menu.
  const target = navigations?.find(({ navigation_type }) => navigation_type === NAV_BAR)?.general
    ?.override_menu_target;
  const menu = findNavigation("menu", navigations);
  // A link may open a screen that has no menu, and nothing below it. The way back then leads home.
  const isBackButton = navigator.canGoBack() || (!target && !menu && !home);
  // The initializer belongs to the first render, so the picture and its mirroring stay as they
  // were then, while the action below follows isBackButton on each render. Only the back picture
  // is mirrored for right-to-left languages.
  const [look] = useState(() => ({
    icon: isBackButton
      ? (asText(assets?.back_button) ?? packagedImage("NAVBAR_BACK_BUTTON"))
      : (asText(assets?.menu_button) ?? packagedImage("NAVBAR_MENU_ICON")),
    isMirrored: isRTL && isBackButton,
  }));

  // Matters only where there is neither a way back nor a target.
  const hasDrawer = menu && getMenuType(menu) === MenuTypes.drawer;
  // An app with tabs has no menu to open, so there is no button.
  if (!isBackButton && !target && !hasDrawer) return null;

  const goBack = () => {
    sendBackButtonClickEvent();
    navigator.goBack();
  };
  const openMenu = () => {
    sendEvent({ sendAnalyticsFunction: sendMenuToggleEvent });
    // The target wins over a drawer, which opens only when no target is set.
    if (!target) return toggleMenu();
    // A target that names no screen leaves the press without effect apart from the event.
    const screen = ownMember(rivers, String(target));
    if (screen) navigator.push(screen);
  };
  return (
    <View style={navBarStyles(styles).leftGroup}>
      <NavBarLeftIcon {...look} action={isBackButton ? goBack : openMenu} styles={styles} />
    </View>
  );
}
