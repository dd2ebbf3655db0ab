import type { ViewStyle } from "react-native";

/** Devices keep every drawn picture in memory, so only rows that may soon be visible are drawn. */
export const DRAWS_AT_REST = false;

export const rowBounds: ViewStyle = {};
