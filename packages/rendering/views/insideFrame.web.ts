import type { ViewStyle } from "react-native";

/** In a page a text that does not wrap, and each box that is as wide as the text, would grow past the frame around them. */
export function insideFrame(marginLeft = 0, marginRight = 0): Pick<ViewStyle, "maxWidth"> {
  const style: object = { maxWidth: `calc(100% - ${marginLeft + marginRight}px)` };
  return style;
}
