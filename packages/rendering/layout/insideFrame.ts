import type { TextStyle } from "react-native";

/**
 * For a text that must end inside its frame, and for each box in there that is as wide as the text. A page lets them
 * grow past the frame, where a device's layout stops them.
 */
export const INSIDE_FRAME = { maxWidth: "100%" } as const satisfies TextStyle;
