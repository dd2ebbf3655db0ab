import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { type ComponentType, type ReactNode, useCallback, useState } from "react";
import { type LayoutChangeEvent, StyleSheet, View } from "react-native";
import { DimensionsContext, type MeasuredDimensions } from "./dimensionsContext";

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Hidden but laid out, since content without a layout cannot be scrolled to its earlier position.
  unmeasured: { opacity: 0 },
});

/** Measures its area for its children, which become visible after that. */
export function DimensionsProvider({ children }: { children?: ReactNode }) {
  const [size, setSize] = useState<MeasuredDimensions>({ width: null, height: null });
  const measure = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    setSize((known) =>
      known.width === width && known.height === height ? known : { width, height },
    );
  }, []);
  return (
    <View onLayout={measure} style={styles.fill} testID="on-layout-view">
      <View style={[styles.fill, size.width === null && styles.unmeasured]}>
        <DimensionsContext value={size}>{children}</DimensionsContext>
      </View>
    </View>
  );
}

/** Adds the window's information about the device. */
export const withDimensionsProvider = <Props extends object>(Component: ComponentType<Props>) =>
  function WithDimensionsProvider(own: Omit<Props, "deviceInfo">) {
    const { deviceInfo } = useDimensions("window");
    const props: object = { ...own, deviceInfo };
    return (
      <DimensionsProvider>
        <Component {...(props as Props)} />
      </DimensionsProvider>
    );
  };
