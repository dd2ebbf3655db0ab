import type { ReactNode } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import type { ControlProps } from "../model";

interface ShieldedProps extends Pick<ControlProps, "visible" | "keepAlive"> {
  children: ReactNode;
}

/** Holds what answers touches by itself: while that is hidden, a touch in its place only shows the controls. */
export const Shielded = ({ visible, keepAlive, children }: ShieldedProps) => (
  <View>
    {children}
    {!visible && <Pressable onPress={keepAlive} style={StyleSheet.absoluteFill} />}
  </View>
);
