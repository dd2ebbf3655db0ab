import { Text, type TextProps } from "react-native";

/** The most lines of a text that does not shrink any further. */
const MOST_LINES = 4;

/**
 * One line whose font shrinks until the text fits, for example for a code that the viewer has to type. With a
 * `minimumFontScale`, longer texts take more lines instead.
 */
export const FittingText = (props: TextProps) => (
  <Text
    {...props}
    adjustsFontSizeToFit
    numberOfLines={props.minimumFontScale === undefined ? 1 : MOST_LINES}
  />
);
