import type { ReactNode } from "react";
import type { ViewStyle } from "react-native";

export interface Click {
  /** From 0 at the area's left edge to 1 at its right. */
  share: number;
  isPrimary: boolean;
}

export interface ClickAreaProps {
  /** If areas lie inside each other, only the innermost one gets the click. */
  onClick: (click: Click) => void;
  style?: ViewStyle;
  children?: ReactNode;
}
