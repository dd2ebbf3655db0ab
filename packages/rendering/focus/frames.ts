import type { ViewStyle } from "react-native";

/** The places of elements among their neighbours, on systems that need a view of its own for each element. */
export const FRAMES = {
  /** Fills the space that the neighbours leave. */
  fill: { flex: 1 },
  /** As wide as its content, but no wider than the space that the neighbours leave. */
  beside: { flexShrink: 1 },
  /** Over the neighbours; its content positions itself. */
  over: { position: "absolute", top: 0, left: 0 },
  overWide: { position: "absolute", top: 0, left: 0, width: "100%" },
} satisfies Record<string, ViewStyle>;
