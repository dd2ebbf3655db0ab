import { memo } from "react";
import { View } from "react-native";

export const Gutter = memo(function Gutter({ width }: { width: number }) {
  return <View style={{ width }} />;
});
