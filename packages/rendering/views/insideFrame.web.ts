import type { ViewStyle } from "react-native";

/**
 * In a page a text without line breaks, and each box that is as wide as that text, would grow beyond the surrounding
 * frame.
 */
export function insideFrame(marginLeft = 0, marginRight = 0): Pick<ViewStyle, "maxWidth"> {
  const style: object = { maxWidth: `calc(100% - ${marginLeft + marginRight}px)` };
  return style;
}
