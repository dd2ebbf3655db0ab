/*
 * Builds the browser bar from the configuration and the page's context. Moving through the history
 * and reloading go straight to the page through that context, while closing, sharing and opening
 * the menu are left to the parent's callbacks. Whether the screen stands alone decides if there is
 * a close button and on which side of the title the forward button sits.
 */
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import { useContext, useState } from "react";
import { StyleSheet, View } from "react-native";
import { ConfigurationContext } from "../configuration";
import { WebViewContext } from "../model";
import { BarButton } from "./BarButton";
import {
  BackButtonIcon,
  CloseButtonIcon,
  ForwardButtonIcon,
  MoreButtonIcon,
  ReloadIcon,
  ShareButtonIcon,
} from "./glyphs";
import { PageInfo } from "./PageInfo";
import { shadowOf } from "./shadow";

const HEIGHTS = { ios: 44, android: 56 };

/**
 * Positions and sizes here depend on each other: the ground is absolute so that it adds nothing to
 * the row's width, and the zIndex keeps the bar above the page but below the menu's layer, which
 * has 2.
 */
const sheet = StyleSheet.create({
  bar: { flexDirection: "row", alignItems: "center", zIndex: 1 },
  /** Wider than the bar, to fill the area beside the notch of a phone in landscape. */
  ground: { position: "absolute", top: 0, bottom: 0, left: -100, right: -100 },
  actions: { flexDirection: "row" },
  spaced: { marginLeft: 42 },
});

interface ActionsProps {
  onMenuPress: () => void;
  onSharePress: () => void;
}

/** A button for sharing or reloading the page, or one that opens a menu when both are enabled. */
export function NavBarActions({ onMenuPress, onSharePress }: ActionsProps) {
  const { general, styles } = useContext(ConfigurationContext);
  const { reload } = useContext(WebViewContext);
  const { show_share_button: canShare, show_reload_button: canReload } = general;
  // The menu holds both actions, so this button only reports the press and the parent opens the
  // menu.
  if (canShare && canReload) {
    return (
      <BarButton
        asset={styles.more_button_asset}
        color={styles.more_button_color}
        Icon={MoreButtonIcon}
        onPress={onMenuPress}
        testID="menu-button"
      />
    );
  }
  if (canShare) {
    return (
      <BarButton
        asset={styles.share_button_asset}
        color={styles.share_button_color}
        Icon={ShareButtonIcon}
        onPress={onSharePress}
        testID="share-button"
      />
    );
  }
  // With neither action enabled there is no button, though the view around it remains in the row.
  return canReload ? (
    <BarButton
      asset={styles.refresh_button_asset}
      color={styles.refresh_button_color}
      Icon={ReloadIcon}
      onPress={reload}
      testID="reload-button"
    />
  ) : null;
}

/**
 * Whether there is no screen to return to, so that the bar has no close button. For a hook that is the case only
 * before home.
 */
function useIsStandAlone(isHook: boolean): boolean {
  const { canGoBack, previousAction, inPlaceOfHome } = useNavigation();
  // Decided once at mount, so the buttons do not move when the navigation state changes later. For
  // a screen that is no hook, both conditions must hold: if it cannot go back but the previous
  // action was "PUSH", it does not stand alone and keeps its close button.
  const [isStandAlone] = useState(() =>
    isHook ? inPlaceOfHome === "hook" : !canGoBack() && previousAction !== "PUSH",
  );
  return isStandAlone;
}

interface NavBarProps extends ActionsProps {
  isHook: boolean;
  onClosePress: () => void;
}

/** The bar with a browser's buttons: back, forward, reload. */
export function NavBar({ isHook, onClosePress, ...actions }: NavBarProps) {
  const { styles } = useContext(ConfigurationContext);
  const page = useContext(WebViewContext);
  const isStandAlone = useIsStandAlone(isHook);
  // The back and forward arrows point along the reading direction, so they are flipped for
  // right-to-left languages.
  const isMirrored = useIsRTL();

  // This changes the colour alone. The button stays touchable when there is nowhere to go, and its
  // press still reaches the page's context.
  const travelColor = (isPossible: boolean) =>
    isPossible ? styles.back_n_forwards_active_color : styles.back_n_forwards_inactive_color;
  // Built once and placed on one of two sides, to keep the title near the middle. Normally close
  // and back take 88 before it, and forward and one action take 88 after it. Standing alone, back
  // and forward take 88 before it, and the 42 margin plus one action takes 86 after it.
  const forward = (
    <BarButton
      asset={styles.forward_button_asset}
      color={travelColor(page.canGoForward)}
      Icon={ForwardButtonIcon}
      isMirrored={isMirrored}
      onPress={page.goForward}
      testID={isStandAlone ? "forward-button-b2b" : "forward-button"}
    />
  );

  // The ground comes first so that it is painted beneath the buttons. It carries the colour,
  // border and shadow because it is wider than the row itself.
  return (
    <View style={[sheet.bar, { height: platformSelect(HEIGHTS) }]}>
      <View
        style={[
          sheet.ground,
          shadowOf(styles, "navbar"),
          {
            backgroundColor: asText(styles.navbar_background_color),
            borderBottomWidth: toNumberWithDefaultZero(styles.navbar_border_bottom_width),
            borderBottomColor: asText(styles.navbar_border_bottom_color),
          },
        ]}
      />
      {!isStandAlone && (
        <BarButton
          asset={styles.close_button_asset}
          color={styles.close_button_color}
          Icon={CloseButtonIcon}
          onPress={onClosePress}
          testID="close-button"
        />
      )}
      <BarButton
        asset={styles.back_button_asset}
        color={travelColor(page.canGoBack)}
        Icon={BackButtonIcon}
        isMirrored={isMirrored}
        onPress={page.goBack}
        testID="back-button"
      />
      {isStandAlone && forward}
      <PageInfo address={page.uri} isLoading={page.isLoading} title={page.title} />
      {!isStandAlone && forward}
      <View style={[sheet.actions, isStandAlone && sheet.spaced]}>
        <NavBarActions {...actions} />
      </View>
    </View>
  );
}
