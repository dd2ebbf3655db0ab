/*
 * Declares the props that menu and bar plugins get from the mobile shell: a menu receives signals
 * to open, close and toggle, a bar may receive setters that accept such signals.
 */
import type { MenuSignal } from "@sunvale/foundation/contexts/sharedContexts";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { NavigationProps } from "@sunvale/foundation/navigation/navBar";
import type { ViewStyle } from "react-native";

export type { MenuSignal };

export interface MenuPluginProps extends Partial<NavigationProps> {
  navigator: Navigator;
  isRTL: boolean;
  toggleMenu: MenuSignal;
  closeMenu: MenuSignal;
  openMenu: MenuSignal;
  /** Adds to the style of the area in which the screen is drawn. */
  setContentExtraStyle: (style: ViewStyle) => void;
}

export interface NavBarPluginProps extends Partial<NavigationProps> {
  navigator: Navigator;
  /**
   * Both setters may be absent, so check before calling.
   */
  setToggleMenu?: (signal: MenuSignal) => void;
  setCloseMenu?: (signal: MenuSignal) => void;
}
