import type { ViewStyle } from "react-native";

/** A device's layout stops every text, and each box that is as wide as its text, at the frame around them. */
export const insideFrame = (_marginLeft = 0, _marginRight = 0): Pick<ViewStyle, "maxWidth"> => ({});
