import type { MenuSignal } from "@sunvale/foundation/contexts/sharedContexts";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { NavigationProps } from "@sunvale/foundation/navigation/navBar";
import type { ViewStyle } from "react-native";

export type { MenuSignal };

/** What the layout of phones gives to the menu around a screen. */
export interface MenuPluginProps extends Partial<NavigationProps> {
  navigator: Navigator;
  isRTL: boolean;
  toggleMenu: MenuSignal;
  closeMenu: MenuSignal;
  openMenu: MenuSignal;
  /** Lies over the style of the area that the screen is drawn in. */
  setContentExtraStyle: (style: ViewStyle) => void;
}

/** What the layout of phones gives to the bar above a screen. */
export interface NavBarPluginProps extends Partial<NavigationProps> {
  navigator: Navigator;
  setToggleMenu?: (signal: MenuSignal) => void;
  setCloseMenu?: (signal: MenuSignal) => void;
}
