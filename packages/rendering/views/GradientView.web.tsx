import type { ViewStyle } from "react-native";
import { unstable_createElement } from "react-native-web";
import { type GradientStop, toGradient } from "./gradient";

interface GradientViewProps {
  stops: GradientStop[];
  style?: ViewStyle;
}

export const GradientView = ({ stops, style }: GradientViewProps) =>
  unstable_createElement("div", { style: [style, { backgroundImage: toGradient(stops) }] });
