import { useImperativeHandle, useRef, useState } from "react";
import { Animated, Easing, type View } from "react-native";
import type { SlidingViewProps } from "./sliding";

const DURATION = 250;

/** Moves its content as a whole, without drawing it again. */
export function SlidingView(props: SlidingViewProps) {
  const { ref, horizontal, isRTL, style, onResize, children } = props;
  const view = useRef<View>(null);
  const [translation] = useState(() => new Animated.Value(0));
  const target = useRef(0);
  useImperativeHandle(
    ref,
    () => ({
      get view() {
        return view.current;
      },
      slideTo(offset, animated) {
        const toValue = horizontal && isRTL ? offset : -offset;
        const isThere = toValue === target.current;
        target.current = toValue;
        if (!animated) return translation.setValue(toValue);
        if (isThere) return;
        Animated.timing(translation, {
          toValue,
          duration: DURATION,
          easing: Easing.out(Easing.cubic),
          useNativeDriver: true,
        }).start();
      },
    }),
    [translation, horizontal, isRTL],
  );
  const transform = [horizontal ? { translateX: translation } : { translateY: translation }];
  return (
    <Animated.View onLayout={onResize} ref={view} style={[style, { transform }]}>
      {children}
    </Animated.View>
  );
}
