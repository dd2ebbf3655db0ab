import { Text, type TextProps } from "react-native";

/** One line whose letters shrink until all of them fit: nobody can type a code that ends in "…". */
export const FittingText = (props: TextProps) => (
  <Text {...props} adjustsFontSizeToFit numberOfLines={1} />
);
