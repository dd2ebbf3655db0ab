import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { StyleSheet, View } from "react-native";

const sheet = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
});

/** For plugins from outside that show web pages. The app's own screen shows a stripe while a page loads. */
export const LoadingSpinner = ({ size = "small" }: { size?: "small" | "large" }) => (
  <View style={sheet.area}>
    <Spinner size={size} />
  </View>
);
