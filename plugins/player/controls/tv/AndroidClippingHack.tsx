import { isTV } from "@sunvale/host/platform";
import { StyleSheet, View } from "react-native";
import { useAppState } from "./useAppState";

const styles = StyleSheet.create({
  veil: {
    position: "absolute",
    width: 1920,
    height: 1080,
    backgroundColor: "rgba(255, 255, 255, 0.01)",
  },
});

/**
 * Android clips a film at the views above it after the app was in the background, unless one of them covers it
 * meanwhile.
 */
export function AndroidClippingHack() {
  const isActive = useAppState(true);
  return isTV() && !isActive ? <View style={styles.veil} /> : null;
}
