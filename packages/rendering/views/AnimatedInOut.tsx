/*
 * Drives one animated value between 0 (hidden) and 1 (visible), and lets the configuration
 * translate it into styles. Each change of `visible` stops the running animation and starts
 * another from the value reached so far. The children stay mounted throughout.
 */
import { isAndroidPlatform } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { type ReactNode, useLayoutEffect, useState } from "react";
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
  renderToHardwareTextureAndroid?: boolean;
  children?: ReactNode;
}

/** Shows and hides its children with an animation. Hidden children keep their place, and still take touches there. */
export function AnimatedInOut({
  visible,
  animationConfig,
  staticStyles,
  renderToHardwareTextureAndroid = true,
  children,
}: AnimatedInOutProps) {
  // Starting at 0 means that children which are visible from the beginning are animated in as
  // well.
  const [value] = useState(() => new Animated.Value(0));
  const [isAnimating, setIsAnimating] = useState(false);
  const configuration =
    "in" in animationConfig ? animationConfig[visible ? "in" : "out"] : animationConfig;
  const latest = useLatest(configuration);

  // The configuration is read from the ref when an animation starts, so a new configuration object
  // in a later render does not restart it.
  useLayoutEffect(() => {
    const { duration, easing, delay = 0, onAnimationEnd } = latest.current;
    setIsAnimating(true);
    const toValue = visible ? 1 : 0;
    // The native driver handles only properties that need no layout, such as opacity and
    // transforms, so `styles` has to keep to those.
    const animation = Animated.timing(value, {
      toValue,
      duration,
      easing,
      delay,
      useNativeDriver: true,
    });
    animation.start(({ finished }) => {
      // `visible` has changed again, and the next animation continues from here.
      if (!finished) return;
      setIsAnimating(false);
      onAnimationEnd?.();
    });
    // Stopping calls the callback above with `finished` false, so an interrupted animation does
    // not report its end, on unmounting either.
    return () => animation.stop();
  }, [visible, value]);

  return (
    <Animated.View
      renderToHardwareTextureAndroid={
        renderToHardwareTextureAndroid && isAndroidPlatform() && isAnimating
      }
      style={[configuration.styles(value), staticStyles]}
    >
      {children}
    </Animated.View>
  );
}
