import type { UIComponentRecord } from "@sunvale/config/formats";
import { applyTransform } from "@sunvale/config/values/transforms";
import { useCallback, useEffect, useRef, useState } from "react";
import { Animated, Easing } from "react-native";

const FADE: Omit<Animated.TimingAnimationConfig, "toValue"> = {
  duration: 300,
  easing: Easing.bezier(0.25, 0.1, 0.25, 1),
  useNativeDriver: true,
};

/** Hides a group while the focus is below it, if its rules ask for that. */
export function useFadeOutWhenBlurred(
  { rules }: UIComponentRecord,
  settings: Partial<Animated.TimingAnimationConfig> = FADE,
) {
  const opacity = useRef(new Animated.Value(1)).current;
  const [isVisible, setIsVisible] = useState(true);
  const fades = Boolean(applyTransform("switch")(rules?.fade_out_when_blurred));
  const animation = useRef(settings);
  useEffect(() => {
    if (!fades) return;
    const fade = Animated.timing(opacity, {
      ...FADE,
      ...animation.current,
      toValue: isVisible ? 1 : 0,
    });
    fade.start();
    return () => fade.stop();
  }, [isVisible, fades, opacity]);
  const willReceiveFocus = useCallback(() => setIsVisible(true), []);
  const hasLostFocus = useCallback((_group: unknown, direction: { value?: string } | undefined) => {
    if (direction?.value === "down") setIsVisible(false);
  }, []);
  return { opacity, willReceiveFocus, hasLostFocus };
}
