import type { ReactNode } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import type { ControlProps } from "../model";

interface ShieldedProps extends Pick<ControlProps, "visible" | "keepAlive"> {
  children: ReactNode;
}

/** Wraps views that handle touches natively: while they are hidden, a touch in their place only shows the controls. */
export const Shielded = ({ visible, keepAlive, children }: ShieldedProps) => (
  <View>
    {children}
    {!visible && <Pressable onPress={keepAlive} style={StyleSheet.absoluteFill} />}
  </View>
);
