import type { ViewStyle } from "react-native";

/** On devices the layout keeps texts, and boxes that are as wide as their text, inside the surrounding frame. */
export const insideFrame = (_marginLeft = 0, _marginRight = 0): Pick<ViewStyle, "maxWidth"> => ({});
