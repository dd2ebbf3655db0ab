/*
 * Draws a thin bar whose width follows the loading progress of a page. The progress lives in a
 * store outside React state, so a step forward redraws this bar and not the web view around it.
 */
import { asText } from "@sunvale/foundation/values/text";
import { useContext, useSyncExternalStore } from "react";
import { StyleSheet, View } from "react-native";
import { ConfigurationContext } from "../configuration";
import type { Progress } from "./progress";

const sheet = StyleSheet.create({
  track: { position: "absolute", top: 0, left: 0, right: 0, height: 3 },
  bar: { height: 3 },
});

/** A progress bar over the top edge of a page while it loads. */
export function LoadingStripe({ progress }: { progress: Progress }) {
  const { styles } = useContext(ConfigurationContext);
  const loaded = useSyncExternalStore(progress.subscribe, progress.get);
  // The progress is treated as a fraction: 0.4 becomes a width of 40%.
  const width = `${loaded * 100}%` as const;
  return (
    <View pointerEvents="none" style={sheet.track} testID="loading-stripe">
      <View
        style={[sheet.bar, { width, backgroundColor: asText(styles.loading_progress_color) }]}
      />
    </View>
  );
}
