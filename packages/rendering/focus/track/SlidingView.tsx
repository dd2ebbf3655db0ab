import { useImperativeHandle, useRef, useState } from "react";
import { Animated, Easing, type View } from "react-native";
import { SLIDE_MILLISECONDS, type SlidingViewProps } from "./sliding";

/** Content that moves as a whole, without being drawn again. */
export function SlidingView({ ref, horizontal, style, onResize, children }: SlidingViewProps) {
  const view = useRef<View>(null);
  const [translation] = useState(() => new Animated.Value(0));
  useImperativeHandle(
    ref,
    () => ({
      get view() {
        return view.current;
      },
      slideTo(toValue, animated) {
        Animated.timing(translation, {
          toValue,
          duration: animated ? SLIDE_MILLISECONDS : 0,
          easing: Easing.out(Easing.cubic),
          useNativeDriver: true,
        }).start();
      },
    }),
    [translation],
  );
  const transform = [horizontal ? { translateX: translation } : { translateY: translation }];
  return (
    <Animated.View onLayout={onResize} ref={view} style={[style, { transform }]}>
      {children}
    </Animated.View>
  );
}
