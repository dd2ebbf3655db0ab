import { type ReactNode, useContext } from "react";
import {
  type EdgeInsets,
  initialWindowMetrics,
  SafeAreaInsetsContext,
  SafeAreaProvider as ToolkitProvider,
} from "react-native-safe-area-context";

/** Measures what notches and system bars cover. */
export const SafeAreaProvider = ({ children }: { children?: ReactNode }) => (
  <ToolkitProvider initialMetrics={initialWindowMetrics}>{children}</ToolkitProvider>
);

/** Null outside of the provider. */
export const useSafeAreaInsets = (): EdgeInsets | null => useContext(SafeAreaInsetsContext);
