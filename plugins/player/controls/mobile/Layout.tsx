import { useOrientation } from "@sunvale/foundation/device/dimensions";
import { isLyingPhone, useIsTablet } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { asText } from "@sunvale/foundation/values/text";
import { memo, useMemo } from "react";
import { Dimensions, Keyboard, StyleSheet, TouchableOpacity, View } from "react-native";
import type { Player } from "../../core/instance/Player";
import { playerManager } from "../../core/playerManager";
import { usePlayerValue } from "../usePlayerValue";
import { Button } from "./buttons/Button";
import { Controls } from "./buttons/Controls";
import { controlButtons, dockedButton } from "./buttons/controlButtons";
import { ContentInfo } from "./ContentInfo";
import { AdControls, DefaultControls } from "./ControlRows";
import type { LayoutProps } from "./model";
import { ProgressBar } from "./progress/ProgressBar";

interface StreamFacts {
  live: boolean;
  isAd: boolean;
  hasDuration: boolean;
  hasSeekableDuration: boolean;
}

const isLive = (player: Player | null) => player?.isLive() ?? false;
const isAdvert = (player: Player | null) => player?.isAd() ?? false;
const hasDuration = (player: Player | null) => player?.hasContentDuration() ?? false;
const hasSeekableDuration = (player: Player | null) => player?.hasSeekableDuration() ?? false;

/** Draws the controls for the way in which the film is shown. */
export const Layout = memo(function Layout(props: LayoutProps) {
  const facts: StreamFacts = {
    live: usePlayerValue(isLive),
    isAd: usePlayerValue(isAdvert),
    hasDuration: usePlayerValue(hasDuration),
    hasSeekableDuration: usePlayerValue(hasSeekableDuration),
  };
  const Form = props.layoutState.docked ? DockedLayout : DefaultLayout;
  return <Form {...props} {...facts} />;
});

/** The controls over the picture, inline or full screen. */
export function DefaultLayout(props: LayoutProps & StreamFacts) {
  const { layoutState, value, live, isAd } = props;
  const isTablet = useIsTablet();
  const orientation = useOrientation();
  const isFullscreen = !layoutState.docked && !layoutState.inline;
  const hasTimes = live
    ? props.hasSeekableDuration && value("liveSeekingEnabled") === true
    : props.hasDuration;
  const isSeekable = hasTimes && !isAd;
  const stops = live && Boolean(value("live"));
  const buttons = useMemo(
    () => controlButtons({ isSeekable, stops, isTablet, isFullscreen, orientation }),
    [isSeekable, stops, isTablet, isFullscreen, orientation],
  );
  const Rows = isAd ? AdControls : DefaultControls;
  return <Rows {...props} controlButtons={buttons} isTablet={isTablet} />;
}

/** The bar of a docked film, which plays on while the viewer browses. */
export function DockedLayout(props: LayoutProps & StreamFacts) {
  const { value, keepAlive, playerState, isRunningPlayNext, onDismissPlayNext, live } = props;
  const isTablet = useIsTablet();
  const { maximiseVideoModal } = useNavigation();
  const stops = live && Boolean(value("live"));
  const buttons = useMemo(
    () => dockedButton({ isRunningPlayNext, stops }),
    [isRunningPlayNext, stops],
  );
  const backgroundColor = asText(value("docked_player_background_color"));
  const grow = () => {
    // It would cover the film.
    Keyboard.dismiss();
    if (isLyingPhone(Dimensions.get("window"))) enterFullscreen();
    else maximiseVideoModal();
  };
  return (
    <View style={styles.bar}>
      {!live && <ProgressBar {...props} visible />}
      <View style={styles.row}>
        <TouchableOpacity
          accessibilityRole="button"
          onPress={grow}
          style={[styles.about, { paddingLeft: props.playerDimensions.width || 100 }]}
          testID="docked-player"
        >
          <View style={[styles.info, { backgroundColor }]}>
            <ContentInfo content={props.playerContent} docked value={value} />
          </View>
        </TouchableOpacity>
        <View style={[styles.controls, { backgroundColor, paddingRight: isTablet ? 20 : 14 }]}>
          <Controls
            buttons={buttons}
            keepAlive={keepAlive}
            onDismissPlayNext={onDismissPlayNext}
            playerState={playerState}
            value={value}
            visible
          />
          <Button icon="close_mini" name="close" onPress={closeFilm} size="medium" value={value} />
        </View>
      </View>
    </View>
  );
}

const enterFullscreen = () => playerManager.invokeHandler("toggleFullscreen", { fullscreen: true });
const closeFilm = () => playerManager.close();

const styles = StyleSheet.create({
  bar: { flex: 1 },
  row: { flex: 1, flexDirection: "row" },
  about: { flex: 1 },
  info: { flex: 1, justifyContent: "center", paddingHorizontal: 12 },
  controls: { flexDirection: "row", alignItems: "center" },
});
