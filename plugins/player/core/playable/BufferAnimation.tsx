import { Spinner } from "@sunvale/foundation/theme/Spinner";
import type { ComponentProps } from "react";
import { StyleSheet, View } from "react-native";

const styles = StyleSheet.create({
  place: { flex: 1, position: "absolute", alignItems: "center", justifyContent: "center" },
});

interface BufferAnimationProps extends ComponentProps<typeof Spinner> {
  videoStyle?: { width?: number; height?: number };
}

/** Shown in the place of a film that is about to be drawn. */
export const BufferAnimation = ({ videoStyle, ...props }: BufferAnimationProps) => (
  <View style={[styles.place, videoStyle]} testID="PlayerWrapper-BufferAnimationComponent">
    <Spinner size="large" {...props} />
  </View>
);
