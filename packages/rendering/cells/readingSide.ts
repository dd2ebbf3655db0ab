import type { TextStyle } from "react-native";

/** Native texts already read "left" as the side where reading starts. */
export const toReadingSide = (style: TextStyle | undefined, _isRTL: boolean) => ({ style });
