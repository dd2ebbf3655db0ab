import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { type LayoutChangeEvent, View, type ViewStyle } from "react-native";

interface MeasuredBoxProps {
  style?: ViewStyle;
  /** If given, the content is drawn at once for this width, and again if the measured width differs. */
  expectedWidth?: number;
  children: (width: number) => ReactNode;
}

/** The width of a page's view, which is known before anything is painted; 0 on other devices. */
const widthOf = (view: object | null): number => {
  const width = view && Reflect.get(view, "offsetWidth");
  return typeof width === "number" ? width : 0;
};

/** Draws its content once the available width is known. */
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
