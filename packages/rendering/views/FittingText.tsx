import { Text, type TextProps } from "react-native";

/** One line whose font shrinks until the text fits, for example for a code that the viewer has to type. */
export const FittingText = (props: TextProps) => (
  <Text {...props} adjustsFontSizeToFit numberOfLines={1} />
);
