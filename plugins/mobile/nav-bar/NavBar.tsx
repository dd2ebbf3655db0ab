/*
 * Draws the bar from its configuration, the navigator and the theme, and hands each of its three
 * parts what it needs. The analytics senders and the menu callbacks are obtained here and passed
 * down, so the buttons decide when to call them. Each part makes its own sheet from the same
 * styles.
 */
import { useAnalytics } from "@sunvale/foundation/analytics/useAnalytics";
import { SafeAreaView } from "@sunvale/foundation/device/safeArea";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import { StatusBar, View } from "react-native";
import { toBarStyle } from "../../shared/barStyle";
import type { NavBarPluginProps } from "../shell";
import { NavBarLeftButtons } from "./NavBarLeftButtons";
import { NavBarRightButtons } from "./NavBarRightButtons";
import { NavBarTitle } from "./NavBarTitle";
import { navBarStyles } from "./navBarStyles";

/**
 * The outer area takes only the top inset and the inner one only the sides, so the status area's
 * background is not cut short by the side insets.
 */
const ABOVE = ["top"] as const;
const BESIDE = ["left", "right"] as const;

/**
 * The bar at the top of a phone: a button that goes back or opens the menu, the title, and the screen's own buttons.
 */
export function NavBar({
  styles,
  assets,
  home = false,
  nav_items = [],
  navigator,
  setToggleMenu,
  setCloseMenu,
}: NavBarPluginProps) {
  const { sendOnNavItemClickEvent, sendMenuToggleEvent, sendBackButtonClickEvent } = useAnalytics();
  const { status_background_color, status_theme } = useTheme();
  const statusColour = asText(status_background_color);
  const sheet = navBarStyles(styles, { statusColour });
  const { screenTitle, screenData } = navigator;
  // An empty screenTitle also falls through, first to the title in the screen's data and then to
  // its name.
  const title = screenTitle || memberOf(screenData, "title") || memberOf(screenData, "name");
  // The menu callbacks may be absent, and then the optional calls do nothing.
  return (
    <SafeAreaView edges={ABOVE} style={sheet.statusArea}>
      <StatusBar backgroundColor={statusColour} barStyle={toBarStyle(status_theme)} />
      <SafeAreaView edges={BESIDE} style={sheet.bar}>
        <View style={sheet.container}>
          <NavBarTitle
            assets={assets}
            buttons={nav_items.length}
            home={home}
            styles={styles}
            title={asText(title) ?? ""}
          />
          <NavBarLeftButtons
            assets={assets}
            navigator={navigator}
            sendBackButtonClickEvent={sendBackButtonClickEvent}
            sendMenuToggleEvent={sendMenuToggleEvent}
            styles={styles}
            toggleMenu={() => setToggleMenu?.({})}
          />
          <NavBarRightButtons
            closeMenu={() => setCloseMenu?.({})}
            nav_items={nav_items}
            sendOnNavItemClickEvent={sendOnNavItemClickEvent}
            styles={styles}
          />
        </View>
      </SafeAreaView>
    </SafeAreaView>
  );
}
