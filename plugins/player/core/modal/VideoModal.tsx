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
import { BufferAnimation } from "../playable/BufferAnimation";
import { HandlePlayable } from "../playable/HandlePlayable";
import { useBackgroundColor } from "./modalConfiguration";
import { useInitialPlayerState } from "./useInitialPlayerState";
import { useModalSize } from "./useModalSize";
import { usePosition } from "./usePosition";

/** A docked film keeps its distance from a notch beside it; otherwise the player does so itself. */
const BESIDE = ["left", "right"] as const;
const NOWHERE = [] as const;

const styles = StyleSheet.create({ layer: { position: "absolute", left: 0, right: 0 } });

/** The film to play, once the hooks of the entry's screen have finished. They may change the entry, also its id. */
function useFilm(item: NavigationItem | null): NavigationItem | null {
  const { closeVideoModal, setVideoModalItem } = useNavigation();
  const reportScreen = useVideoModalAnalytics();
  const [ready, setReady] = useState<{ id: NavigationItem["id"]; film: NavigationItem | null }>();
  const id = item?.id;

  // The same entry may return after another one: its hooks then run again, and nothing plays until they finish.
  // biome-ignore lint/correctness/useExhaustiveDependencies: depends on the entry only
  useLayoutEffect(() => setReady(undefined), [id]);
  useOrvoHooksForEntry(item, {
    handleHookComplete({ payload }) {
      // Keeps the type, since another one may have no player.
      const film = isRecord(payload) ? { ...payload, type: item?.type } : item;
      if (!dequal(film, item)) {
        reportScreen();
        // Keeps the id in the modal, since another one would run the hooks again, endlessly.
        setVideoModalItem({ ...film, id });
      }
      setReady({ id, film });
    },
    handleHookError: closeVideoModal,
    handleHookCancel: closeVideoModal,
  });
  return id !== undefined && ready?.id === id ? ready.film : null;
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
  const film = useFilm(item);
  const isReady = film !== null;
  const isDocked = mode === "MINIMIZED";
  const width = isDocked ? window.width - insets.left - insets.right : size.width;
  const height = isDocked ? position.height : size.height;

  // biome-ignore lint/correctness/useExhaustiveDependencies: one navigation is logged
  useEffect(() => logNavigation(String(item?.id ?? "")), []);

  // Afterwards the player sets the orientation when it enters full screen.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the film appears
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
      {/* Until the player is drawn and handles Back itself, Back closes the modal. */}
      {!isReady && !isDocked && <BackCloses close={closeVideoModal} />}
      {/* The hooks of a docked film do not cover the screen while they work. */}
      {!isReady && isDocked && <BufferAnimation videoStyle={{ width, height }} />}
      {isRecord(film) && (
        <SafeAreaInsetsContext value={isDocked ? NO_INSETS : insets}>
          <HandlePlayable isModal item={film} modalHeight={height} modalWidth={width} mode={mode} />
        </SafeAreaInsetsContext>
      )}
    </SafeAreaView>
  );
}

/** The film in the modal above the app's screens, in full size or docked. */
export const VideoModal = withModalNavigationContextProvider(Modal);
