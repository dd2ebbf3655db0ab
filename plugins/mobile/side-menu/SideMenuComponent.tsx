/*
 * Draws the side drawer and turns three signals, the Back press and the viewer's taps into calls
 * on one drawer object. That object reports each change of its state to React, and the component
 * renders from it, while the animation supplies the backdrop's opacity and the panel's horizontal
 * offset. A chosen item is reported to analytics first, and then opens either outside the app or
 * as a screen through the navigator.
 */
import type { NavItem } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import {
  useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { logger } from "@sunvale/foundation/logging/loggers";
import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import { useCurrentNavbarHeight } from "@sunvale/foundation/navigation/navBarHooks";
import { openOutside } from "@sunvale/foundation/navigation/openOutside";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useLatest } from "@sunvale/host/useLatest";
import { DimensionsContext } from "@sunvale/rendering/views/dimensionsContext";
import { useCallback, useContext, useEffect, useRef, useState } from "react";
import { Animated, Pressable, View } from "react-native";
import { addressOf, destinationOf } from "../menuTargets";
import type { MenuPluginProps, MenuSignal } from "../shell";
import { AnimationManager } from "./AnimationManager";
import { CLOSED, createDrawer } from "./drawer";
import { MenuItems } from "./MenuItems";
import { getMenuStyle } from "./menuStyle";

function useDrawer(isRTL: boolean) {
  const [state, setState] = useState(CLOSED);
  // Both objects are made once per mount, because the drawer keeps its state in a closure and a
  // second one would start closed again. A later change of isRTL therefore doesn't reach the
  // animation.
  const [parts] = useState(() => {
    const animation = new AnimationManager({ isRTL });
    return { animation, drawer: createDrawer(animation, setState) };
  });
  useEffect(() => () => parts.animation.stop(), [parts]);
  useBackHandler(parts.drawer.onHardwareBackPress);
  return { ...state, ...parts };
}

/** Calls `act` for each new signal. The first one is only the initial value. */
function useSignal(signal: MenuSignal, act: () => void): void {
  const heard = useRef(signal);
  useEffect(() => {
    // The effect also runs on mount and whenever `act` changes, so the signal's identity decides.
    // A fresh empty object counts as a new signal, while the same object passed again does
    // nothing.
    if (heard.current === signal) return;
    heard.current = signal;
    act();
  }, [signal, act]);
}

/** The app's sections in a drawer, at the side where reading starts. */
export function SideMenuComponent({
  styles,
  isRTL,
  nav_items = [],
  selected,
  navigator,
  toggleMenu,
  closeMenu,
  openMenu,
}: MenuPluginProps) {
  const { drawer, animation, isMenuVisible, isBackdropVisible } = useDrawer(isRTL);
  useSignal(toggleMenu, drawer.toggleMenu);
  useSignal(closeMenu, drawer.closeMenu);
  useSignal(openMenu, drawer.openMenu);

  const { rivers } = usePickFromState("rivers");
  const { sendMenuClickEvent } = useAnalytics();
  const send = useSendAnalyticsEventWithFunction();
  const findScreen = (id?: string) => ownMember(rivers, id);
  const choose = useLatest((item: NavItem) => {
    send({ sendAnalyticsFunction: sendMenuClickEvent, extraProps: { item } });
    const address = addressOf(item);
    // Returning here skips drawer.leave(), so the drawer is still open when the viewer comes back
    // from the outside address.
    if (address) return openOutside(address, logger);
    const screen = findScreen(item.data?.target);
    // A label whose target matches no screen navigates nowhere, yet the drawer still closes. Items
    // of other types navigate even when no screen was found.
    if (screen || item.type !== "label") navigator.replace(destinationOf(item, screen));
    drawer.leave();
  });
  // The callback keeps one identity across renders and reads choose.current at the moment of the
  // press.
  const onItemSelected = useCallback((item: NavItem) => choose.current(item), []);

  const size = useContext(DimensionsContext);
  const width = size.width ?? 0;
  const topMargin = (useSafeAreaInsets()?.top ?? 0) + useCurrentNavbarHeight();
  const sheet = getMenuStyle({ width, height: size.height ?? 0, topMargin, styles });
  // The items stay mounted while the drawer is closed; the container then has no width, no opacity
  // and takes no touches. As soon as the backdrop shows, the container is as wide as the window
  // and clips the panel while it slides.
  return (
    <View
      aria-hidden={!isMenuVisible}
      style={[
        sheet.container,
        isBackdropVisible ? { width, overflow: "hidden" } : { width: 0 },
        isMenuVisible ? undefined : { opacity: 0, pointerEvents: "none" },
      ]}
      testID="side-menu"
    >
      {isBackdropVisible && (
        <Animated.View style={{ opacity: animation.opacity }}>
          <Pressable accessible={false} onPress={drawer.toggleMenu} style={sheet.backdrop} />
        </Animated.View>
      )}
      <Animated.View style={[sheet.drawer, { transform: [{ translateX: animation.translateX }] }]}>
        <MenuItems
          items={nav_items}
          onItemSelected={onItemSelected}
          selected={selected}
          styleAssets={styles}
        />
      </Animated.View>
    </View>
  );
}
