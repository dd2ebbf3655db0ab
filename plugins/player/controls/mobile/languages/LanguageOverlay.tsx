import { SafeAreaView } from "@sunvale/foundation/device/safeArea";
import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { useCallback, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { LanguageTrack, TracksState } from "../../../core/model";
import { playerManager } from "../../../core/playerManager";
import { findTrack, SUBTITLES_OFF } from "../../trackRows";
import { Button } from "../buttons/Button";
import { delayedFadeIn, OUT_DURATION } from "../layers/animations";
import { Container } from "../layers/Container";
import type { ControlProps } from "../model";
import { LanguageList } from "./LanguageList";

/** Here the row counts as the first subtitle, on televisions as none. */
const OFF = { ...SUBTITLES_OFF, index: 0 };

interface LanguageOverlayProps extends Pick<ControlProps, "value" | "keepAlive"> {
  languageData: TracksState | null;
  overlayVisibility: boolean;
  setOverlayVisibility: (isOpen: boolean) => void;
}

/** Lets the viewer choose the audio track and the subtitles. It stays open until the viewer closes it. */
export function LanguageOverlay(props: LanguageOverlayProps) {
  const { languageData, overlayVisibility, setOverlayVisibility, keepAlive, value } = props;
  const { subtitles = [], audioTracks = [], subtitlesTrackId, audioTrackId } = languageData ?? {};
  const [isShown, setIsShown] = useState(true);
  const [chosen, setChosen] = useState<{ text?: LanguageTrack; audio?: LanguageTrack }>({});
  const subtitle = chosen.text ?? findTrack(subtitles, subtitlesTrackId);
  const audio = chosen.audio ?? findTrack(audioTracks, audioTrackId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each choice restarts the timer that hides the controls
  useEffect(keepAlive, [keepAlive, subtitle?.id, audio?.id]);
  useEffect(() => {
    if (isShown) return;
    const timer = setTimeout(setOverlayVisibility, OUT_DURATION + 1, false);
    return () => clearTimeout(timer);
  }, [isShown, setOverlayVisibility]);

  const choose = (track: LanguageTrack) => {
    playerManager.setLanguage(track);
    setChosen({ ...chosen, [track.trackType]: track });
  };
  const close = useCallback(() => {
    setIsShown(false);
    return true;
  }, []);
  useBackHandler(close);

  const visible = overlayVisibility && isShown;
  return (
    <Container visible={visible}>
      <AnimatedInOut animationConfig={delayedFadeIn} staticStyles={styles.panel} visible={visible}>
        <SafeAreaView style={styles.area}>
          <View style={styles.row}>
            <LanguageList
              data={audioTracks}
              label="Audio"
              selectedLanguage={audio}
              setLanguage={choose}
              value={value}
            />
            <View style={styles.line} />
            <LanguageList
              data={[OFF, ...subtitles]}
              label="Subtitles"
              selectedLanguage={subtitle}
              setLanguage={choose}
              value={value}
            />
            <Button
              icon="close"
              name="close"
              onPress={close}
              size="medium"
              style={styles.close}
              testID="language-overlay-close"
              value={value}
            />
          </View>
        </SafeAreaView>
      </AnimatedInOut>
    </Container>
  );
}

const styles = StyleSheet.create({
  /** Positioned over the heading's row, since the languages need the whole width of a small phone. */
  close: { position: "absolute", top: 20, right: 24 },
  panel: { ...StyleSheet.absoluteFill, zIndex: 200 },
  area: { flex: 1, backgroundColor: "rgba(0,0,0,1)" },
  row: {
    flex: 1,
    flexDirection: "row",
    justifyContent: "space-between",
    paddingHorizontal: 24,
    paddingTop: 20,
  },
  line: {
    width: 1,
    marginTop: 80,
    marginBottom: 40,
    marginHorizontal: 20,
    borderRightWidth: 1,
    borderRightColor: "rgba(255, 255, 255, 0.15)",
  },
});
