/*
 * Chooses between the error screen, the app's screens and a spinner, judging by the launch flag in
 * the store and by where navigation stands.
 */
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { Spinner } from "@sunvale/foundation/theme/Spinner";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { ErrorScreen } from "../offline/ErrorScreen";

const styles = StyleSheet.create({
  splash: {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "rgba(0,0,0,0)",
  },
});

/** Covers the screens until start-up has ended and home has opened. */
export function Loader({ children }: { children?: ReactNode }) {
  const { appState } = usePickFromState("appState");
  const { currentRoute, inPlaceOfHome } = useNavigation();
  // Comes first, as the next line would show the screens on any route other than `/`.
  if (appState.appLaunched && inPlaceOfHome === "error") return <ErrorScreen />;
  // While the route is still `/`, home has not opened and the spinner stays.
  if (appState.appLaunched && currentRoute !== "/") return children;
  return (
    <View style={styles.splash}>
      <Spinner size="large" />
    </View>
  );
}
