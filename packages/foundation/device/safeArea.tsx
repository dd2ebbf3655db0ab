import { type ReactNode, useContext, useMemo } from "react";
import {
  type DimensionValue,
  I18nManager,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from "react-native";
import type { Edge, EdgeInsets } from "react-native-safe-area-context";
import { SafeAreaInsetsContext } from "./insets";

export {
  getInitialInsets,
  SafeAreaInsetsContext,
  SafeAreaProvider,
  useSafeAreaFrame,
} from "./insets";

export const ALL_EDGES: readonly Edge[] = ["top", "right", "bottom", "left"];

const PADDINGS = {
  top: ["paddingTop", "paddingVertical"],
  right: ["paddingRight", "paddingHorizontal"],
  bottom: ["paddingBottom", "paddingVertical"],
  left: ["paddingLeft", "paddingHorizontal"],
} as const;

/**
 * The side in a style for an edge of the screen: in right-to-left languages styles swap left and right, but a notch
 * does not move.
 */
function styleSide(edge: Edge): Edge {
  if (!I18nManager.isRTL) return edge;
  if (edge === "left") return "right";
  return edge === "right" ? "left" : edge;
}

const asNumber = (value: DimensionValue | undefined) => (typeof value === "number" ? value : 0);

function safePadding(
  style: StyleProp<ViewStyle>,
  edges: readonly Edge[],
  insets: EdgeInsets,
): ViewStyle {
  const own = StyleSheet.flatten(style) ?? {};
  const padding: ViewStyle = {};
  for (const edge of edges) {
    if (!insets[edge]) continue;
    const [side, axis] = PADDINGS[styleSide(edge)];
    padding[side] = insets[edge] + asNumber(own[side] ?? own[axis] ?? own.padding);
  }
  return padding;
}

/** For content that touches no edge of the screen. */
export const NO_INSETS: EdgeInsets = { top: 0, right: 0, bottom: 0, left: 0 };

/** Null outside of the provider. */
export const useSafeAreaInsets = (): EdgeInsets | null => useContext(SafeAreaInsetsContext);

interface SafeAreaViewProps extends ViewProps {
  edges?: readonly Edge[];
}

/** A view that keeps its content away from notches and system bars, on all edges or the given ones. */
export function SafeAreaView({ edges = ALL_EDGES, style, ...props }: SafeAreaViewProps) {
  const insets = useSafeAreaInsets() ?? NO_INSETS;
  return <View {...props} style={[style, safePadding(style, edges, insets)]} />;
}

/** The same for an area that holds screens: inside it, these edges count as free. */
export function SafeArea({
  edges = ALL_EDGES,
  children,
  ...props
}: SafeAreaViewProps & { children?: ReactNode }) {
  const insets = useSafeAreaInsets() ?? NO_INSETS;
  const rest = useMemo(() => {
    const left = { ...insets };
    for (const edge of edges) left[edge] = 0;
    return left;
  }, [insets, edges]);
  return (
    <SafeAreaView edges={edges} {...props}>
      <SafeAreaInsetsContext value={rest}>{children}</SafeAreaInsetsContext>
    </SafeAreaView>
  );
}
