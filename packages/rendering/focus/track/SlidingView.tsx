import { useCallback, useImperativeHandle, useRef, useState } from "react";
import { Animated, Easing, type View } from "react-native";
import type { SlidingViewProps } from "./sliding";

/** Milliseconds. */
const DURATION = 250;
/** Under a held arrow key a slow movement would fall behind, and the focus would leave the screen. */
const HELD_DURATION = 100;

/** Moves its content as a whole, without drawing it again. */
export function SlidingView(props: SlidingViewProps) {
  const { ref, horizontal, isRTL, style, onResize, children } = props;
  const view = useRef<View>(null);
  // The toolkit clears this ref for a moment at each drawing, while the items inside are already measured.
  const keepView = useCallback((drawn: View | null) => {
    if (drawn) view.current = drawn;
  }, []);
  const [translation] = useState(() => new Animated.Value(0));
  const target = useRef(0);
  const isMoving = useRef(false);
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
        if (!animated) {
          isMoving.current = false;
          return translation.setValue(toValue);
        }
        if (isThere) return;
        const movement = Animated.timing(translation, {
          toValue,
          duration: isMoving.current ? HELD_DURATION : DURATION,
          easing: Easing.out(Easing.cubic),
          useNativeDriver: true,
        });
        isMoving.current = true;
        movement.start(({ finished }) => {
          if (finished) isMoving.current = false;
        });
      },
    }),
    [translation, horizontal, isRTL],
  );
  const transform = [horizontal ? { translateX: translation } : { translateY: translation }];
  return (
    <Animated.View onLayout={onResize} ref={keepView} style={[style, { transform }]}>
      {children}
    </Animated.View>
  );
}
