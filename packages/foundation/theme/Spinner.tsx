import { isAndroidTVPlatform } from "@sunvale/host/platform";
import type { ComponentProps } from "react";
import { ActivityIndicator } from "react-native";
import { useTheme } from "./themeContext";

/** A spinner in the theme's colour. Android TV's own one is left out, because it would draw nothing. */
export function Spinner(props: ComponentProps<typeof ActivityIndicator>) {
  const { loading_spinner_size: size, loading_spinner_color: color } = useTheme();
  return isAndroidTVPlatform() ? null : <ActivityIndicator color={color} size={size} {...props} />;
}

export { Spinner as SpinnerComponent };
