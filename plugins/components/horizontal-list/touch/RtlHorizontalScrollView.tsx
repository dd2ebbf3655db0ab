import { useDimensions } from "@sunvale/foundation/device/dimensions";
import type { Ref } from "react";
import { ScrollView, type ScrollViewProps, View } from "react-native";

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
}

/** Scrolls a list that is read from right to left. The minimal width keeps a few cells at the right side. */
export function RtlHorizontalScrollView({ children, contentContainerStyle, ...props }: Props) {
  const { width } = useDimensions("screen", { fullDimensions: true });
  return (
    <ScrollView
      {...props}
      contentContainerStyle={[contentContainerStyle, { flex: 0, minWidth: width }]}
      horizontal
    >
      <View style={{ flex: 0, width: "100%" }}>{children}</View>
    </ScrollView>
  );
}
