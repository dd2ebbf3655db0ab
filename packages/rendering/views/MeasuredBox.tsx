import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { type LayoutChangeEvent, View, type ViewStyle } from "react-native";

interface MeasuredBoxProps {
  style?: ViewStyle;
  /** Content that only needs some room is drawn at once, as if there were so much. */
  expectedWidth?: number;
  children: (width: number) => ReactNode;
}

/** What a view offers that can tell its size at once, before anything is painted. */
const widthOf = (view: object | null): number => {
  const width = view && Reflect.get(view, "offsetWidth");
  return typeof width === "number" ? width : 0;
};

/** Draws its content once it knows how wide it may be. */
export function MeasuredBox({ style, expectedWidth = 0, children }: MeasuredBoxProps) {
  const box = useRef<View>(null);
  const [width, setWidth] = useState(expectedWidth);
  useLayoutEffect(() => {
    if (!expectedWidth) setWidth(widthOf(box.current));
  }, [expectedWidth]);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width);
  return (
    <View onLayout={onLayout} ref={box} style={style}>
      {width > 0 ? children(width) : <View />}
    </View>
  );
}
