import { isRecord } from "@sunvale/config/values/isRecord";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { valueAt } from "@sunvale/foundation/values/path";
import { useMemo } from "react";
import { StyleSheet, View } from "react-native";

/**
 * Whether a hook prepares the film that follows a docked one, and can do so unseen. This is decided when the hook
 * begins, since another film may open before it ends.
 */
export function useIsUnseen(screenData: unknown): boolean {
  const { videoModalState, isVideoModalDocked } = useNavigation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: decided once for each hook
  return useMemo(
    () =>
      valueAt(screenData, "hookPlugin.module.worksUnseen") === true &&
      videoModalState.visible &&
      isVideoModalDocked() &&
      valueAt(screenData, "payload.id") === videoModalState.item?.id,
    [screenData],
  );
}

/** Lets a hook work while the viewer browses on. Only its failure is drawn, over the whole screen. */
export function UnseenHook({ screenData }: { screenData: unknown }) {
  const Component = valueAt(screenData, "hookPlugin.module.Component");
  if (!isRecord(screenData) || !isComponent<Record<string, unknown>>(Component)) return null;
  const payload = { ...Object(screenData.payload), hideLoadingVideoPreloadHook: true };
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <Component {...screenData} payload={payload} />
    </View>
  );
}
