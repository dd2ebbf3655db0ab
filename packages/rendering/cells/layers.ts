import type { ViewStyle } from "react-native";
import type { CellElementSpec } from "./cellConfiguration";

/** For a view in which nothing is placed, and which covers nothing. */
export const WITHOUT_LAYER: ViewStyle = {};

export const withFewLayers = (parts: CellElementSpec[]): CellElementSpec[] => parts;
