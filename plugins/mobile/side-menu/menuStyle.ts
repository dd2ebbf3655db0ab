/*
 * Computes the styles of the drawer's container, backdrop and panel from the window's size and the
 * height of the bar above them.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { colourOf } from "@sunvale/config/values/transforms";
import { StyleSheet } from "react-native";
import { MENU_LIST_WIDTH } from "./AnimationManager";

const BACKDROP_COLOR = "rgba(0,0,0,0.5)";

interface MenuPlace {
  width: number;
  height: number;
  /** The height of the bar and everything above it. */
  topMargin: number;
  styles: ConfigurationValues | null | undefined;
}

export function getMenuStyle({ width, height, topMargin, styles }: MenuPlace) {
  // Before the size is known the height is 0, and the margin would make the result negative. With
  // 812 and a margin of 56 it is 756.
  const menuHeight = Math.max(height - topMargin, 0);
  // The backdrop is a square with the longer side, so it fills the container in both directions:
  // 375 by 756 gives 756.
  const side = Math.max(width, menuHeight);
  return StyleSheet.create({
    container: {
      position: "absolute",
      top: topMargin,
      left: 0,
      height: menuHeight,
      zIndex: 1,
      elevation: 1,
    },
    backdrop: { width: side, height: side, backgroundColor: BACKDROP_COLOR },
    drawer: {
      position: "absolute",
      top: 0,
      left: 0,
      width: MENU_LIST_WIDTH,
      height: menuHeight,
      backgroundColor: colourOf(styles?.side_menu_background_color),
    },
  });
}
