import type { ViewStyle } from "react-native";

/**
 * Cuts a list off at its frame. A device measures what lies in it by its content only when the frame may scroll:
 * else each part that wants to fill its place gets no height at all.
 */
export const CUT_OFF: ViewStyle = { overflow: "scroll" };
