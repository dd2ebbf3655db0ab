import type { AnimationConfiguration } from "@sunvale/rendering/views/AnimatedInOut";
import { type Animated, Easing } from "react-native";

export const easing = Easing.bezier(0.25, 0.1, 0.25, 1);

/** Milliseconds. */
export const IN_DURATION = 400;
export const OUT_DURATION = 350;

type Styles = AnimationConfiguration["styles"];

const to = (value: Animated.Value, from: number, end: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [from, end] });

const movingFrom =
  (offset: number): Styles =>
  (value) => ({ opacity: value, transform: [{ translateY: to(value, offset, 0) }] });

const scalingFrom =
  (scale: number): Styles =>
  (value) => ({ opacity: value, transform: [{ scale: to(value, scale, 1) }] });

export const fadeInOpacityStyles: Styles = (value) => ({ opacity: value });
export const fadeInFromTopStyles = movingFrom(-10);
export const fadeInFromBottomStyles = movingFrom(10);
export const fadeInScaleStyles = scalingFrom(0.5);
export const fadeOutScaleStyles = scalingFrom(1.3);

interface Preset {
  in: Styles;
  out?: Styles;
  /** Milliseconds before each direction starts. */
  delays?: readonly [delayIn: number, delayOut: number];
}

export const inOut = ({ in: comes, out: goes = comes, delays = [0, 0] }: Preset) => ({
  in: { duration: IN_DURATION, easing, delay: delays[0], styles: comes },
  out: { duration: OUT_DURATION, easing, delay: delays[1], styles: goes },
});

export const fadeInFromTop = inOut({ in: fadeInFromTopStyles, delays: [100, 0] });
export const FadeInFromBottom = inOut({ in: fadeInFromBottomStyles, delays: [100, 0] });
export const overlayFadeIn = inOut({ in: fadeInOpacityStyles });
export const delayedFadeIn = inOut({ in: fadeInOpacityStyles, delays: [100, 0] });
export const languageOverlayFadeIn = inOut({ in: fadeInOpacityStyles, delays: [0, 100] });
