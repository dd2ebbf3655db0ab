/*
 * Fades its children to the given opacity with a native animation, starting from fully opaque. The
 * ref holds the opacity last aimed for.
 */
import { useEffect, useRef, useState } from "react";
import { Animated, Easing } from "react-native";
import type { FadingViewProps } from "./fading";

const EASE = Easing.bezier(0.25, 0.1, 0.25, 1);

export function FadingView({ opacity, duration, style, children }: FadingViewProps) {
  const [value] = useState(() => new Animated.Value(1));
  const target = useRef(1);
  useEffect(() => {
    // With an opacity of 1 on mounting nothing is animated, since the value is already there.
    if (target.current === opacity) return;
    target.current = opacity;
    const settings = { toValue: opacity, duration, easing: EASE, useNativeDriver: true };
    Animated.timing(value, settings).start();
    return () => value.stopAnimation();
  }, [opacity, duration, value]);
  return <Animated.View style={[{ opacity: value }, style]}>{children}</Animated.View>;
}
