import type { ReactNode, Ref } from "react";
import type { StyleProp, View, ViewStyle } from "react-native";

export interface SlidingHandle {
  /** The whole content, also what lies beyond the visible part. */
  readonly view: View | null;
  /** The offset counts from where reading starts. */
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
