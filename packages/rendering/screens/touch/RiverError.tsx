/*
 * Shows a fixed English message in the middle of the available height.
 */
import { Text, View } from "react-native";

export const RiverError = () => (
  <View style={{ height: "100%", alignItems: "center", justifyContent: "center" }}>
    <Text style={{ color: "#777777" }}>There has been an error loading this screen.</Text>
  </View>
);
