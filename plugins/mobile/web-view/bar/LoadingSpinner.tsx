import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { StyleSheet, View } from "react-native";

const sheet = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
});

export const LoadingSpinner = ({ size = "small" }: { size?: "small" | "large" }) => (
  <View style={sheet.area}>
    <Spinner size={size} />
  </View>
);
