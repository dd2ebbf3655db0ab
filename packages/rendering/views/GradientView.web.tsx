/*
 * Draws the gradient as a CSS background on a `div`, created through React Native for Web so that
 * `style` is still resolved, with the locale's writing direction.
 */
import type { ViewStyle } from "react-native";
import { unstable_createElement, useLocaleContext } from "react-native-web";
import { type GradientStop, toGradient } from "./gradient";

interface GradientViewProps {
  stops: GradientStop[];
  style?: ViewStyle;
}

export function GradientView({ stops, style }: GradientViewProps) {
  const { direction } = useLocaleContext();
  return unstable_createElement(
    "div",
    { style: [style, { backgroundImage: toGradient(stops) }] },
    { writingDirection: direction },
  );
}
