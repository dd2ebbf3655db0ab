import { pageInsets } from "@sunvale/host/browser/pageInsets";
import { createContext, type ReactNode, useSyncExternalStore } from "react";
import { useWindowDimensions } from "react-native";
import type { EdgeInsets, Rect } from "react-native-safe-area-context";

export const SafeAreaInsetsContext = createContext<EdgeInsets | null>(null);

let initialInsets: EdgeInsets | undefined;

export function SafeAreaProvider({ children }: { children?: ReactNode }) {
  const insets = useSyncExternalStore(pageInsets.subscribe, pageInsets.get);
  initialInsets ??= insets;
  return <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>;
}

export function useSafeAreaFrame(): Rect | null {
  const { width, height } = useWindowDimensions();
  return { x: 0, y: 0, width, height };
}

export const getInitialInsets = (): EdgeInsets | undefined => initialInsets;
