import type { ReactNode, Ref } from "react";
import type { StyleProp, View, ViewStyle } from "react-native";

export interface SlidingHandle {
  /** The whole content, including the parts that are out of sight. */
  readonly view: View | null;
  /** The offset is counted from the side where reading starts. */
  slideTo(offset: number, animated: boolean): void;
}

export interface SlidingViewProps {
  ref: Ref<SlidingHandle>;
  horizontal: boolean;
  isRTL: boolean;
  style: StyleProp<ViewStyle>;
  onResize?: () => void;
  children: ReactNode;
}
