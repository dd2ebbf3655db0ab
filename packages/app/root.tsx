/*
 * Draws a black, full-size view with the name Sunvale and, below it in smaller grey type, whatever
 * `getPlatform` returns. It takes no props and keeps no state.
 */
import { getPlatform } from "@sunvale/host/platform";
import { StyleSheet, Text, View } from "react-native";

export function Root() {
  return (
    <View style={styles.screen}>
      <Text style={styles.name}>Sunvale</Text>
      <Text style={styles.device}>{getPlatform()}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: "#000000" },
  name: { color: "#ffffff", fontFamily: "Ubuntu-Bold", fontSize: 72 },
  device: { color: "#a0a0a0", fontFamily: "Ubuntu-Medium", fontSize: 36 },
});
