import type { TextStyle } from "react-native";

/** Native texts already read "left" as the side where reading starts. */
export const mirrorTextSide = (style: TextStyle | undefined, _isRTL: boolean) => style;
