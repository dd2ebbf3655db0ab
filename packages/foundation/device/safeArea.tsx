import { type ReactNode, useContext } from "react";
import {
  type EdgeInsets,
  initialWindowMetrics,
  type Rect,
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  SafeAreaProvider as ToolkitProvider,
} from "react-native-safe-area-context";

/** A view that keeps its content away from notches and system bars, on all edges or the given ones. */
export { SafeAreaView } from "react-native-safe-area-context";

/** Measures what notches and system bars cover. */
export const SafeAreaProvider = ({ children }: { children?: ReactNode }) => (
  <ToolkitProvider initialMetrics={initialWindowMetrics}>{children}</ToolkitProvider>
);

/** Null outside of the provider. */
export const useSafeAreaInsets = (): EdgeInsets | null => useContext(SafeAreaInsetsContext);

/** The area that the provider measures; null outside of it. */
export const useSafeAreaFrame = (): Rect | null => useContext(SafeAreaFrameContext);

/** What was covered when the app started. */
export const initialInsets: EdgeInsets | undefined = initialWindowMetrics?.insets;
