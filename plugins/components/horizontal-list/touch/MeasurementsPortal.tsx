import type { ReactNode } from "react";
import { StyleSheet, View, type ViewProps } from "react-native";

const styles = StyleSheet.create({
  nowhere: { position: "absolute", width: 0, height: 0, overflow: "hidden" },
  drawing: { position: "absolute" },
});

interface MeasurementsPortalProps extends Pick<ViewProps, "onLayout"> {
  width: number;
  children: ReactNode;
}

/** Measures its children: they are drawn invisibly, take no room and get no touches. */
export const MeasurementsPortal = ({ width, onLayout, children }: MeasurementsPortalProps) => (
  <View aria-hidden pointerEvents="none" style={styles.nowhere}>
    <View onLayout={onLayout} style={[styles.drawing, { width }]}>
      {children}
    </View>
  </View>
);
