import { type ReactNode, useContext } from "react";
import {
  type EdgeInsets,
  initialWindowMetrics,
  type Rect,
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  SafeAreaProvider as ToolkitProvider,
} from "react-native-safe-area-context";

/** What is covered on each side of the area that a component is drawn in. */
export { SafeAreaInsetsContext };

/** Measures what notches and system bars cover. */
export const SafeAreaProvider = ({ children }: { children?: ReactNode }) => (
  <ToolkitProvider initialMetrics={initialWindowMetrics}>{children}</ToolkitProvider>
);

/** The area that the provider measures; null outside of it. */
export const useSafeAreaFrame = (): Rect | null => useContext(SafeAreaFrameContext);

/** What was covered when the app started. */
export const getInitialInsets = (): EdgeInsets | undefined => initialWindowMetrics?.insets;
