import { useEffect, useState } from "react";
import { View } from "react-native";
import type { FadingViewProps } from "./fading";

/** The page fades by itself: televisions need no animations of the toolkit's for their first screen. */
export function FadingView({ opacity, duration, style, children }: FadingViewProps) {
  const [shown, setShown] = useState(1);
  useEffect(() => setShown(opacity), [opacity]);
  const fade: object = {
    opacity: shown,
    transitionProperty: "opacity",
    transitionDuration: `${duration}ms`,
    transitionTimingFunction: "ease",
  };
  return <View style={[fade, style]}>{children}</View>;
}
