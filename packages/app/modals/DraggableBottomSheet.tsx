/*
 * Slides a sheet up and down and lets the viewer drag it down to close it. Its position is the sum
 * of two animated values: offset follows the visible prop, from 0 for open to 1 for closed, and
 * drag follows the finger. The parent owns visible, so a release far enough down only calls
 * dismiss.
 */
import { useLatest } from "@sunvale/host/useLatest";
import { type ReactNode, useEffect, useMemo, useState } from "react";
import { Animated, PanResponder } from "react-native";

/** A sheet that is released below this share of its height closes. */
const DISMISS_SHARE = 0.3;
const SLIDE = 300;

interface DraggableBottomSheetProps {
  sheetHeight: number;
  visible: boolean;
  dismiss: () => void;
  hasHeader?: boolean;
  header?: (focused: boolean) => ReactNode;
  maxWidth: number;
  children?: ReactNode;
}

export function DraggableBottomSheet({
  sheetHeight,
  visible,
  dismiss,
  hasHeader = false,
  header,
  maxWidth,
  children,
}: DraggableBottomSheetProps) {
  const [offset] = useState(() => new Animated.Value(1));
  const [drag] = useState(() => new Animated.Value(0));
  const [isDragged, setIsDragged] = useState(false);
  // The pan responder is made once, so it reads the current height and callback through this.
  const latest = useLatest({ sheetHeight, dismiss });

  useEffect(() => {
    Animated.timing(offset, {
      toValue: visible ? 0 : 1,
      duration: SLIDE,
      useNativeDriver: true,
    }).start();
  }, [visible, offset]);

  const pan = useMemo(() => {
    const release = (distance: number) => {
      setIsDragged(false);
      // A sheet 400 high closes beyond 120; at 120 or less it springs back.
      if (distance > latest.current.sheetHeight * DISMISS_SHARE) return latest.current.dismiss();
      Animated.spring(drag, { toValue: 0, useNativeDriver: true }).start();
    };
    return PanResponder.create({
      // Claims only a clear downward move, which leaves taps and sideways swipes to the content.
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > 5 && dy > Math.abs(dx),
      onPanResponderGrant: () => setIsDragged(true),
      onPanResponderMove: (_, { dy }) => drag.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_, { dy }) => release(dy),
      // An interrupted gesture counts as no distance, so it never closes the sheet.
      onPanResponderTerminate: () => release(0),
    });
  }, [drag]);

  const travel = offset.interpolate({ inputRange: [0, 1], outputRange: [0, sheetHeight + 44] });
  return (
    <Animated.View
      {...pan.panHandlers}
      style={{
        alignSelf: "center",
        width: "100%",
        maxWidth,
        opacity:
          sheetHeight > 0 && (visible || isDragged)
            ? 1
            : offset.interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
        transform: [{ translateY: Animated.add(travel, drag) }],
      }}
    >
      {hasHeader && header?.(isDragged)}
      {children}
    </Animated.View>
  );
}
