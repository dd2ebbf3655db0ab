import { type ReactNode, useContext } from "react";
import {
  type EdgeInsets,
  initialWindowMetrics,
  type Rect,
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  SafeAreaProvider as ToolkitProvider,
} from "react-native-safe-area-context";

/** The covered width on each side of the area in which a component is drawn. */
export { SafeAreaInsetsContext };

/** Measures the areas that notches and system bars cover. */
export const SafeAreaProvider = ({ children }: { children?: ReactNode }) => (
  <ToolkitProvider initialMetrics={initialWindowMetrics}>{children}</ToolkitProvider>
);

/** The area that the provider measures; null outside of it. */
export const useSafeAreaFrame = (): Rect | null => useContext(SafeAreaFrameContext);

/** The insets at the start of the app. */
export const getInitialInsets = (): EdgeInsets | undefined => initialWindowMetrics?.insets;
