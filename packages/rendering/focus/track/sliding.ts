import type { ReactNode, Ref } from "react";
import type { StyleProp, View, ViewStyle } from "react-native";

export interface SlidingHandle {
  readonly view: View | null;
  slideTo(translation: number, animated: boolean): void;
}

export interface SlidingViewProps {
  ref: Ref<SlidingHandle>;
  horizontal: boolean;
  style: StyleProp<ViewStyle>;
  onResize?: () => void;
  children: ReactNode;
}

export const SLIDE_MILLISECONDS = 250;
