import type { ViewStyle } from "react-native";

/** Cuts a list off at its frame. */
export const CUT_OFF: ViewStyle = { overflow: "hidden" };
