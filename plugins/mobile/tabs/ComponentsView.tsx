/*
 * Puts a padded, coloured frame around the components above the tabs, with its measures taken from
 * the tabs' configuration.
 */
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { asText } from "@sunvale/foundation/values/text";
import { type ReactNode, useState } from "react";
import { View, type ViewStyle } from "react-native";
import { type TabsConfiguration, useConfiguration } from "./configuration";

export function getContainerStyle(
  configuration: TabsConfiguration,
  isTablet: boolean,
  themeBackground: unknown,
): ViewStyle {
  const hasTabletSpace = isTablet && configuration.tablet_theme;
  // The prefix picks the group of keys, so a tablet with tablet_theme set reads
  // "tablet_components_container_padding_top". A missing key means 0, not the phone's value, and
  // the background has one key for both kinds of device.
  const prefix = hasTabletSpace ? "tablet_components_container" : "components_container";
  return {
    paddingTop: configuration[`${prefix}_padding_top`] ?? 0,
    paddingRight: configuration[`${prefix}_padding_right`] ?? 0,
    paddingBottom: configuration[`${prefix}_padding_bottom`] ?? 0,
    paddingLeft: configuration[`${prefix}_padding_left`] ?? 0,
    backgroundColor: configuration.components_container_background_color ?? asText(themeBackground),
  };
}

/** The frame of the components above the tabs. */
export function ComponentsView({ children }: { children: ReactNode }) {
  const configuration = useConfiguration();
  const isTablet = useIsTablet();
  const { app_background_color } = useTheme();
  // The style is computed on the first render and kept, so a later change of configuration, theme
  // or device kind shows after a remount.
  const [style] = useState(() => getContainerStyle(configuration, isTablet, app_background_color));
  return <View style={style}>{children}</View>;
}
