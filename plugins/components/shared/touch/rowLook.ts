import type { ViewStyle } from "react-native";

/** A device holds each picture in its memory: only rows that may be seen soon are drawn. */
export const DRAWS_AT_REST = false;

export const rowBounds: ViewStyle = {};
