import type { TextStyle } from "react-native";

/** Native texts already read "left" as the side where reading starts. */
export const toReadingSide = (style: TextStyle | undefined, _isRTL: boolean) => ({ style });

/** Native texts cut any text off at its end. */
export const startsWhereLanguageDoes = (_text: string) => true;
