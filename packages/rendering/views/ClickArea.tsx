import { View } from "react-native";
import type { ClickAreaProps } from "./clicks";

/** Only a page has a pointer. */
export const ClickArea = ({ style, children }: ClickAreaProps) => (
  <View style={style}>{children}</View>
);
