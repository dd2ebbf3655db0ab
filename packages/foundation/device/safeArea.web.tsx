import type { ComponentProps, ReactNode } from "react";
import { useWindowDimensions, View } from "react-native";
import type { Edge, EdgeInsets, Rect } from "react-native-safe-area-context";

// Nothing covers a part of a page.
const NO_INSETS: EdgeInsets = { top: 0, right: 0, bottom: 0, left: 0 };

export const SafeAreaView = ({
  edges: _edges,
  ...props
}: ComponentProps<typeof View> & { edges?: readonly Edge[] }) => <View {...props} />;

export const SafeAreaProvider = ({ children }: { children?: ReactNode }) => children;

export const useSafeAreaInsets = (): EdgeInsets | null => NO_INSETS;

export function useSafeAreaFrame(): Rect | null {
  const { width, height } = useWindowDimensions();
  return { x: 0, y: 0, width, height };
}

export const initialInsets: EdgeInsets | undefined = NO_INSETS;
