import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { type ComponentType, type ReactNode, useCallback, useState } from "react";
import { type LayoutChangeEvent, StyleSheet, View } from "react-native";
import { DimensionsContext, type MeasuredDimensions } from "./dimensionsContext";

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Laid out all the same: what does not take part in the layout cannot be scrolled to where it was left.
  unmeasured: { opacity: 0 },
});

/** Measures its area for what it holds, which shows once that is done. */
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

/** Adds what the window says of the device. */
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
