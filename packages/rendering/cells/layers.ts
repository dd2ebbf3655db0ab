import type { ViewStyle } from "react-native";
import type { CellElementSpec } from "./cellConfiguration";

/** For a view that covers nothing, and in which nothing is positioned. */
export const WITHOUT_LAYER: ViewStyle = {};

export const withFewLayers = (parts: CellElementSpec[]): CellElementSpec[] => parts;
