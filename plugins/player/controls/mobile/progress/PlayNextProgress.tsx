import { moduleAnswer } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { ProgressRing } from "../../../play-next/ProgressRing";

/** The ring's configuration in the plugin that offers the next film; its operations are React hooks. */
export function usePlayNextConfiguration() {
  const { plugins } = usePickFromState("plugins");
  const module = plugins.find(({ type }) => type === "player_overlay")?.module;
  const fields = valueAt(moduleAnswer(module, "useConfiguration"), "configurationFields");
  const read = (name: string) => asText(valueAt(fields, `${name}_for_miniplayer`)) ?? "";
  return {
    totalDuration: toNumberWithDefaultZero(moduleAnswer(module, "useTotalDuration")),
    circularProgressColor: read("circular_progress_color"),
    circularTotalColor: read("circular_total_color"),
    skipButtonAsset: read("skip_button_asset"),
  };
}

const SIZE = 40;

/** A ring that fills until the next film starts. */
export function PlayNextProgress({ percentsOfComplete }: { percentsOfComplete: number }) {
  const configuration = usePlayNextConfiguration();
  const [start] = useState(percentsOfComplete);
  return (
    <View style={styles.ring}>
      <ImageView
        fadeDuration={0}
        source={{ uri: configuration.skipButtonAsset || undefined }}
        style={styles.icon}
      />
      <ProgressRing
        color={configuration.circularProgressColor}
        fillIn={configuration.totalDuration * 1000}
        percent={start}
        size={SIZE}
        strokeWidth={2}
        trackColor={configuration.circularTotalColor}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { width: SIZE, height: SIZE },
  icon: { position: "absolute", width: SIZE, height: SIZE },
});
