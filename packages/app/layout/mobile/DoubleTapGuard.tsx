import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { type ReactNode, useRef } from "react";
import { type GestureResponderEvent, StyleSheet, View } from "react-native";

const styles = StyleSheet.create({ fill: { flex: 1 } });

/** The longest time between the touches of a double tap, in milliseconds, and the longest distance, in points. */
const DOUBLE_TAP = { time: 450, distance: 40 };

interface Touch {
  time: number;
  x: number;
  y: number;
  /** Identifies the screen that was shown at the time. */
  shown: string;
}

const isDoubleTap = (first: Touch, second: Touch) =>
  second.time - first.time < DOUBLE_TAP.time &&
  Math.hypot(second.x - first.x, second.y - first.y) < DOUBLE_TAP.distance;

/** Ignores the second tap of a double tap when the first one has already opened something else. */
export function DoubleTapGuard({ children }: { children?: ReactNode }) {
  const { key, videoModalState } = useNavigation();
  const shown = [key, videoModalState.visible, videoModalState.mode].join();
  const last = useRef<Touch>(undefined);
  const isStray = useRef(false);
  const begin = ({
    nativeEvent: { timestamp: time, pageX: x, pageY: y },
  }: GestureResponderEvent) => {
    const touch = { time, x, y, shown };
    const first = last.current;
    isStray.current = first !== undefined && first.shown !== shown && isDoubleTap(first, touch);
    if (!isStray.current) last.current = touch;
    return isStray.current;
  };
  return (
    <View
      onStartShouldSetResponderCapture={begin}
      // A page clicks the element under the finger, whichever view has handled the touch.
      onTouchEndCapture={(event) => {
        if (isStray.current && event.cancelable) event.preventDefault();
      }}
      style={styles.fill}
    >
      {children}
    </View>
  );
}
