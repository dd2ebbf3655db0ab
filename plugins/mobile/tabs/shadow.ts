import { isApplePlatform } from "@sunvale/host/platform";
import type { ViewStyle } from "react-native";
import type { TabsConfiguration } from "./configuration";

/** The opacity of a colour such as "rgba(0, 0, 0, 0.10)"; other notations count as opaque. */
export function getOpacityFromHexColor(color: string | undefined): number {
  const alpha = color
    ?.match(/\(([^)]*)\)/)?.[1]
    ?.split(",")
    .at(-1);
  const opacity = Number.parseFloat(alpha ?? "");
  return Number.isNaN(opacity) ? 1 : opacity;
}

/** The shadow below the tabs, in each system's own properties. */
export const getShadow = (configuration: TabsConfiguration): ViewStyle =>
  isApplePlatform()
    ? {
        shadowColor: configuration.tab_bar_shadow_color,
        shadowOpacity: getOpacityFromHexColor(configuration.tab_bar_shadow_color),
        shadowOffset: { width: 0, height: configuration.tab_bar_shadow_offset_height },
        shadowRadius: configuration.tab_bar_shadow_radius,
        zIndex: 1,
      }
    : { elevation: configuration.tab_bar_elevation };
