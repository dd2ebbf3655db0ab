import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from "react";
import { Animated, Easing, type StyleProp, type View, type ViewStyle } from "react-native";

export interface SlidingHandle {
  readonly view: View | null;
  slideTo(translation: number, animated: boolean): void;
}

export interface SlidingViewProps {
  ref: Ref<SlidingHandle>;
  horizontal: boolean;
  style: StyleProp<ViewStyle>;
  onResize?: () => void;
  children: ReactNode;
}

export const SLIDE_MILLISECONDS = 250;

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
