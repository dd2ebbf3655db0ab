/*
 * Draws a view filled with a vertical gradient, which takes precedence over a background image in
 * `style`.
 */
import { View, type ViewStyle } from "react-native";
import { type GradientStop, toGradient } from "./gradient";

interface GradientViewProps {
  stops: GradientStop[];
  style?: ViewStyle;
}

export const GradientView = ({ stops, style }: GradientViewProps) => (
  <View style={[style, { experimental_backgroundImage: toGradient(stops) }]} />
);
