/*
 * Prepares a film's entry before the player opens, and shows a spinner or the reason for a failure
 * meanwhile. On mounting, the work either is skipped or runs through performPreload with an abort
 * signal. A finished entry goes straight to the callback as a success, while a failure is kept in
 * state and drawn until the viewer closes it. Unmounting aborts the signal, after which no outcome
 * is reported.
 */
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { loadPlayer } from "@sunvale/host/player/loadPlayer";
import { LateCloseButton } from "@sunvale/rendering/screens/phoneScreenPort";
import { useEffect, useRef, useState } from "react";
import { ActivityIndicator, StyleSheet, View } from "react-native";
import { getRiverData } from "../../../shared/riverData";
import type { PreloadConfiguration } from "./entrySource";
import { FailureView } from "./FailureView";
import type { PreloadFailure } from "./failure";
import { logger, naming, streamOf } from "./logger";
import { getStyles } from "./manifest";
import { performPreload, skipHook } from "./preloadHook";

interface VideoPreloadScreenProps {
  callback?: (result: HookResult) => void;
  payload: FeedEntry;
  hookPlugin: { id?: string; data?: PreloadConfiguration | null };
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: "100%", alignItems: "center", justifyContent: "center" },
});

const WHILE_WORKING = "rgba(0,0,0,0.20)";
const WITH_FAILURE = "rgba(0,0,0,0.50)";

/** Shown before the player while the film's entry is prepared. */
export function VideoPreloadScreen({ callback, payload, hookPlugin }: VideoPreloadScreenProps) {
  const { screen, failure } = usePreload({ callback, payload, hookPlugin });
  // The setting hides only the loading view, never a failure.
  if (payload.hideLoadingVideoPreloadHook && !failure) return null;

  const { background_color, activity_indicator_color, ok_button_focus_opacity } = getStyles(
    screen.styles,
  );
  // The configured colour applies only to a failure; the spinner keeps its fixed, lighter shade.
  const backgroundColor = failure ? String(background_color || WITH_FAILURE) : WHILE_WORKING;
  // Reports that the viewer gave up, with a null error even after a failure. It does not stop the
  // request itself; that happens when the screen unmounts.
  const cancel = () => callback?.({ success: false, error: null, payload });
  return (
    <View style={[styles.screen, { backgroundColor }]}>
      {failure ? (
        <FailureView
          failure={failure}
          onClose={cancel}
          pressedOpacity={Number(ok_button_focus_opacity)}
        />
      ) : (
        <>
          <ActivityIndicator color={String(activity_indicator_color || "white")} size="large" />
          <LateCloseButton onPress={cancel} />
        </>
      )}
    </View>
  );
}

/** Prepares the entry once, and reports the result. Closing the screen cancels the work. */
function usePreload({ callback, payload, hookPlugin }: VideoPreloadScreenProps) {
  const { rivers } = usePickFromState("rivers");
  const { screenData } = useNavigation();
  // The plugin's own id comes first, and a missing or empty one gives way to the id of the current
  // screen's data.
  const screen = getRiverData(rivers, hookPlugin.id || String(memberOf(screenData, "id")));
  const [failure, setFailure] = useState<PreloadFailure>();

  const close = (entry: FeedEntry) => {
    logger.debug(
      `closeHook: Dispatching payload with stream source: ${streamOf(entry)}, ${naming(entry)}`,
    );
    callback?.({ success: true, payload: entry });
  };

  const work = async (signal: AbortSignal) => {
    const outcome = await performPreload(payload, hookPlugin.data, signal);
    // The screen may have gone during the wait. Without this check, a viewer who went back would
    // still trigger the callback, and with it the film.
    if (signal.aborted) return;
    // An outcome holds either an entry or a failure, and the presence of the `entry` key tells
    // which.
    if ("entry" in outcome) {
      close(outcome.entry);
      return;
    }
    const { code, message } = outcome.failure;
    const { id, title } = payload;
    // Only the id and title of the entry are logged, not the whole entry.
    logger.warning({
      message: `Error preloading video, message: ${message}`,
      data: { code, message, entry: { id, title }, configuration: hookPlugin.data },
    });
    setFailure(outcome.failure);
  };

  // The ref keeps the function of the first render, so the work uses the props of that moment.
  // Later renders, such as the one that shows a failure, create new functions but never start the
  // work again.
  const start = useRef((signal: AbortSignal) => {
    if (skipHook(screen.general?.skip_hook_if_extension, payload)) close(payload);
    else void work(signal);
  });
  useEffect(() => {
    // Created inside the effect because an aborted controller cannot be used again; each mount
    // needs a fresh one.
    const closing = new AbortController();
    loadPlayer();
    start.current(closing.signal);
    // A browser holds the next request for the same address back until this one has ended.
    return () => closing.abort();
  }, []);
  return { screen, failure };
}
