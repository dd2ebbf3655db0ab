import type { TextStyle } from "react-native";

/** In native texts "left" already means the side where reading starts. */
export const toReadingSide = (style: TextStyle | undefined, _isRTL: boolean) => ({ style });

/** Native texts are always cut off at their end, so each of them may be marked. */
export const startsWhereLanguageDoes = (_text: string) => true;
