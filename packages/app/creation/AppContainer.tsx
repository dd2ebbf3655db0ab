/*
 * Fills the screen with the app's background and draws the children on it. Televisions look the
 * colour up in the app styles by a path for their platform, while other devices take it from the
 * theme.
 */
import { colourOf } from "@sunvale/config/values/transforms";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isTV, platformSelect } from "@sunvale/host/platform";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

const onTV = (namespace: string) => [namespace, "background_color", "color"];

/** The app style that holds the background of each platform. */
const BACKGROUNDS = {
  ios: onTV("iphone"),
  tvos: onTV("universal"),
  samsung_tv: onTV("tv"),
  lg_tv: onTV("tv"),
  web: onTV("tv"),
  android: ["smartphone", "app_background_color", "color"],
  android_tv: ["android_tv", "app_background_color", "color"],
};

function styledBackground(styles: unknown): string | undefined {
  // Walks down one key at a time: on `tvos` it reads `universal`, then `background_color`, then
  // `color`. Without a path for the platform the result is undefined.
  const color = platformSelect<string[]>(BACKGROUNDS)?.reduce(memberOf, styles);
  return colourOf(color);
}

export function AppContainer({ styles, children }: { styles?: unknown; children?: ReactNode }) {
  const { app_background_color: themed } = useTheme();
  const backgroundColor = isTV() ? styledBackground(styles) : themed;
  return <View style={[StyleSheet.absoluteFill, { backgroundColor }]}>{children}</View>;
}
