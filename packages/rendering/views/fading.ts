import type { ReactNode } from "react";
import type { ViewStyle } from "react-native";

export interface FadingViewProps {
  /** What it fades to. It starts opaque. */
  opacity: number;
  /** In milliseconds. */
  duration: number;
  style: ViewStyle;
  children?: ReactNode;
}
