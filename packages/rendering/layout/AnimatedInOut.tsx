import { isAndroidPlatform } from "@sunvale/host/platform";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { Animated, type EasingFunction, type ViewStyle } from "react-native";

export interface AnimationConfiguration {
  duration: number;
  easing: EasingFunction;
  delay?: number;
  onAnimationEnd?: () => void;
  styles: (value: Animated.Value) => Animated.WithAnimatedObject<ViewStyle>;
}

interface AnimatedInOutProps {
  visible: boolean;
  /** One configuration serves both directions. */
  animationConfig:
    | AnimationConfiguration
    | { in: AnimationConfiguration; out: AnimationConfiguration };
  staticStyles?: ViewStyle;
  children?: ReactNode;
}

/** Follows `visible`: a change that comes while an animation runs is caught up with when it ends. */
export function AnimatedInOut({
  visible,
  animationConfig,
  staticStyles,
  children,
}: AnimatedInOutProps) {
  const [value] = useState(() => new Animated.Value(0));
  const [isAnimating, setIsAnimating] = useState(false);
  const shown = useRef(false);
  const configuration =
    "in" in animationConfig ? animationConfig[visible ? "in" : "out"] : animationConfig;
  const latest = useRef(configuration);
  latest.current = configuration;

  useEffect(() => {
    if (isAnimating || shown.current === visible) return;
    shown.current = visible;
    setIsAnimating(true);
    const { duration, easing, delay = 0, onAnimationEnd } = latest.current;
    Animated.timing(value, {
      toValue: visible ? 1 : 0,
      duration,
      easing,
      delay,
      useNativeDriver: true,
    }).start(({ finished }) => {
      setIsAnimating(false);
      if (finished) onAnimationEnd?.();
    });
  }, [visible, isAnimating, value]);
  useEffect(() => () => value.stopAnimation(), [value]);

  return (
    <Animated.View
      renderToHardwareTextureAndroid={isAndroidPlatform() && isAnimating}
      style={[configuration.styles(value), staticStyles]}
    >
      {children}
    </Animated.View>
  );
}
