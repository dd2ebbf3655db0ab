import type { ViewStyle } from "react-native";

/** How elements lie among their neighbours where the system needs a view of its own for each. */
export const FRAMES = {
  /** All that the neighbours leave. */
  fill: { flex: 1 },
  /** As wide as its content, or as what the neighbours leave. */
  beside: { flexShrink: 1 },
  /** Over the neighbours: what lies in it finds its own place. */
  over: { position: "absolute", top: 0, left: 0 },
  overWide: { position: "absolute", top: 0, left: 0, width: "100%" },
} satisfies Record<string, ViewStyle>;
