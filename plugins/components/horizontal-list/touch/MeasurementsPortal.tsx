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

/** Tells how large something is, drawn where it moves nothing and nobody sees or touches it. */
export const MeasurementsPortal = ({ width, onLayout, children }: MeasurementsPortalProps) => (
  <View aria-hidden pointerEvents="none" style={styles.nowhere}>
    <View onLayout={onLayout} style={[styles.drawing, { width }]}>
      {children}
    </View>
  </View>
);
