import type { ConfigurationValues } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { NavigationProps } from "@sunvale/foundation/navigation/navBar";
import type { ViewStyle } from "react-native";

/** A request to the menu: it acts whenever it receives another record than before. */
export type MenuSignal = Readonly<Record<string, never>>;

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
  general?: ConfigurationValues;
  setToggleMenu?: (signal: MenuSignal) => void;
  setCloseMenu?: (signal: MenuSignal) => void;
}
