import { Animated, Easing } from "react-native";

export const MENU_LIST_WIDTH = 270;

/** Milliseconds. */
const DURATION = 500;

const BASE_ANIMATION_CONFIG = {
  duration: DURATION,
  useNativeDriver: true,
  easing: Easing.out(Easing.poly(5)),
};

/** Animates the drawer and the backdrop without drawing them again. */
export class AnimationManager {
  /** The visible part of the drawer. */
  private readonly swipe = new Animated.Value(0);
  readonly translateX;
  readonly opacity;

  constructor({ isRTL }: { isRTL: boolean }) {
    const inputRange = [0, MENU_LIST_WIDTH];
    const hidden = isRTL ? MENU_LIST_WIDTH : -MENU_LIST_WIDTH;
    this.translateX = this.swipe.interpolate({ inputRange, outputRange: [hidden, 0] });
    this.opacity = this.swipe.interpolate({ inputRange, outputRange: [0, 1] });
  }

  openMenu(onEnd: () => void): void {
    this.swipeTo(MENU_LIST_WIDTH, onEnd);
  }

  closeMenu(onEnd: () => void): void {
    this.swipeTo(0, onEnd);
  }

  stop(): void {
    this.swipe.stopAnimation();
  }

  private swipeTo(toValue: number, onEnd: () => void): void {
    Animated.timing(this.swipe, { ...BASE_ANIMATION_CONFIG, toValue }).start(({ finished }) => {
      // A later animation has interrupted this one and calls its own `onEnd`.
      if (finished) onEnd();
    });
  }
}
