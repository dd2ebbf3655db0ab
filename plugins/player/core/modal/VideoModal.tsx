import { isRecord } from "@sunvale/config/values/isRecord";
import { useVideoModalAnalytics } from "@sunvale/foundation/analytics/screenAnalytics";
import { withModalNavigationContextProvider } from "@sunvale/foundation/contexts/navigationFlags";
import { allowedOrientationsForScreen, ORIENTATIONS } from "@sunvale/foundation/device/orientation";
import {
  NO_INSETS,
  SafeAreaInsetsContext,
  SafeAreaView,
  useSafeAreaInsets,
} from "@sunvale/foundation/device/safeArea";
import { BackCloses } from "@sunvale/foundation/navigation/BackCloses";
import { useProfilerLogging } from "@sunvale/foundation/navigation/hooks";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useOrvoHooksForEntry } from "@sunvale/foundation/navigation/useOrvoHooksForEntry";
import { dequal } from "dequal/lite";
import { useEffect, useLayoutEffect, useState } from "react";
import { StyleSheet, useWindowDimensions } from "react-native";
import { HandlePlayable } from "../playable/HandlePlayable";
import { useBackgroundColor } from "./modalConfiguration";
import { useInitialPlayerState } from "./useInitialPlayerState";
import { useModalSize } from "./useModalSize";
import { usePosition } from "./usePosition";

/** The strip of a docked film keeps its distance to a notch beside it; full size, the player does so itself. */
const BESIDE = ["left", "right"] as const;
const NOWHERE = [] as const;

const styles = StyleSheet.create({ layer: { position: "absolute", left: 0, right: 0 } });

/** Whether the hooks of the entry's screen have let it through; they may have changed it by then. */
function useIsReady(item: NavigationItem | null): boolean {
  const { closeVideoModal, setVideoModalItem } = useNavigation();
  const reportScreen = useVideoModalAnalytics();
  const [readyId, setReadyId] = useState<NavigationItem["id"]>();
  const id = item?.id;

  // The same entry may come back after another one: its hooks run again, and until then nothing plays.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another entry is another film
  useLayoutEffect(() => setReadyId(undefined), [id]);
  useOrvoHooksForEntry(item, {
    handleHookComplete({ payload }) {
      if (isRecord(payload) && !dequal(payload, item)) {
        reportScreen();
        // Under another id the hooks would run again, without end; another type may have no player.
        setVideoModalItem({ ...payload, id, type: item?.type });
      }
      setReadyId(id);
    },
    handleHookError: closeVideoModal,
    handleHookCancel: closeVideoModal,
  });
  return id !== undefined && readyId === id;
}

function Modal() {
  const navigator = useNavigation();
  const { closeVideoModal, videoModalState } = navigator;
  const { item, mode } = videoModalState;
  const size = useModalSize();
  const backgroundColor = useBackgroundColor();
  const position = usePosition();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets() ?? NO_INSETS;
  const logNavigation = useProfilerLogging();
  useInitialPlayerState(navigator, item);
  const isReady = useIsReady(item);
  const isDocked = mode === "MINIMIZED";

  // biome-ignore lint/correctness/useExhaustiveDependencies: one navigation led here
  useEffect(() => logNavigation(String(item?.id ?? "")), []);

  // Later on, the player itself says when it fills the screen.
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked when a film appears
  useEffect(() => {
    if (isReady && mode === "FULLSCREEN") {
      allowedOrientationsForScreen(ORIENTATIONS.landscapeSensor);
    }
  }, [isReady]);

  return (
    <SafeAreaView
      edges={isDocked ? BESIDE : NOWHERE}
      style={[styles.layer, position, { backgroundColor }]}
      testID="video-modal"
    >
      {/* Until there is a player to answer Back, the viewer can still turn away from the film. */}
      {!isReady && !isDocked && <BackCloses close={closeVideoModal} />}
      {isReady && isRecord(item) && (
        <SafeAreaInsetsContext value={isDocked ? NO_INSETS : insets}>
          <HandlePlayable
            isModal
            item={item}
            modalHeight={isDocked ? position.height : size.height}
            modalWidth={isDocked ? window.width - insets.left - insets.right : size.width}
            mode={mode}
          />
        </SafeAreaInsetsContext>
      )}
    </SafeAreaView>
  );
}

/** The film that plays above the app's screens, while the viewer watches it or browses on. */
export const VideoModal = withModalNavigationContextProvider(Modal);
