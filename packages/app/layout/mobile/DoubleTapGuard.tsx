import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { type ReactNode, useRef } from "react";
import { type GestureResponderEvent, StyleSheet, View } from "react-native";

const styles = StyleSheet.create({ fill: { flex: 1 } });

/** From one touch to the next, in milliseconds and points. */
const DOUBLE_TAP = { time: 450, distance: 40 };

interface Touch {
  time: number;
  x: number;
  y: number;
  /** What the viewer saw. */
  shown: string;
}

const isDoubleTap = (first: Touch, second: Touch) =>
  second.time - first.time < DOUBLE_TAP.time &&
  Math.hypot(second.x - first.x, second.y - first.y) < DOUBLE_TAP.distance;

/** Of a double tap that opens something, the second tap is not for what has just appeared under the finger. */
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
      // A page clicks what is under the finger, whoever has taken the touch.
      onTouchEndCapture={(event) => {
        if (isStray.current && event.cancelable) event.preventDefault();
      }}
      style={styles.fill}
    >
      {children}
    </View>
  );
}
