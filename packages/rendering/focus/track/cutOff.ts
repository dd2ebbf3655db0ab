import type { ViewStyle } from "react-native";

/**
 * Cuts a list off at its frame. On devices only a frame that may scroll measures its children by their content; in
 * any other frame, children that fill their place would get no height.
 */
export const CUT_OFF: ViewStyle = { overflow: "scroll" };
