import { Text, type TextProps } from "react-native";
import { INSIDE_FRAME } from "./insideFrame";

/** One line whose letters shrink until all of them fit: nobody can type a code that ends in "…". */
export const FittingText = ({ style, ...props }: TextProps) => (
  <Text {...props} adjustsFontSizeToFit numberOfLines={1} style={[INSIDE_FRAME, style]} />
);
