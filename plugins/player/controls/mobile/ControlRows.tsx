import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { useEffect } from "react";
import { StyleSheet, Text, View } from "react-native";
import { readTextStyle } from "../../../shared/textStyle";
import { BufferingIndicator } from "./buttons/Button";
import { Controls } from "./buttons/Controls";
import type { controlButtons } from "./buttons/controlButtons";
import { MaximizeButton } from "./buttons/FullscreenButton";
import { delayedFadeIn, languageOverlayFadeIn } from "./layers/animations";
import { logger } from "./logger";
import type { LayoutProps } from "./model";
import { usePlayerState } from "./playerState";
import { LiveBar } from "./progress/LiveBar";
import { ProgressBar } from "./progress/ProgressBar";
import { TransportInfo } from "./TransportInfo";

interface RowsProps extends LayoutProps {
  live: boolean;
  isTablet: boolean;
  controlButtons: ReturnType<typeof controlButtons>;
}

/** The controls of a film or a channel. */
export function DefaultControls(props: RowsProps) {
  const { live, value, visible, keepAlive, layoutState, playerState } = props;
  useEffect(() => {
    logger.debug({ message: `DefaultControls: isLive ${live}`, data: playerState.get() });
  }, [live, playerState]);
  const bar = { value, visible, keepAlive, layoutState, playerState };
  return (
    <View style={styles.rows}>
      <TransportInfo
        actionButtons={props.actionButtons}
        content={props.playerContent}
        extraButtons={props.extraButtons}
        keepAlive={keepAlive}
        languageData={props.languageData}
        layoutState={layoutState}
        value={value}
        visible={visible}
      />
      <Middle {...props} />
      <View>
        {live && <LiveBar {...bar} onForceLive={props.onForceLive} />}
        {(!live || Boolean(value("liveSeekingEnabled"))) && (
          <ProgressBar {...bar} onPlayerSeek={props.onPlayerSeek} />
        )}
      </View>
    </View>
  );
}

/** The controls of an advert, which can be paused or closed but not sought in. */
export function AdControls(props: RowsProps) {
  const { value, visible, keepAlive } = props;
  return (
    <View style={styles.rows}>
      <TransportInfo
        actionButtons={props.actionButtons}
        extraButtons={props.extraButtons}
        keepAlive={keepAlive}
        layoutState={props.layoutState}
        value={value}
        visible={visible}
      />
      <Middle {...props} />
      <AnimatedInOut animationConfig={delayedFadeIn} staticStyles={styles.end} visible={visible}>
        <MaximizeButton keepAlive={keepAlive} value={value} visible={visible} />
      </AnimatedInOut>
    </View>
  );
}

function Middle(props: RowsProps) {
  const { value, visible, keepAlive, extraInfoText, playerState, isTablet } = props;
  const isBuffering = usePlayerState(playerState, (state) => state.isBuffering);
  return (
    <View>
      <AnimatedInOut animationConfig={delayedFadeIn} visible={visible}>
        {extraInfoText ? (
          <Text
            style={[styles.status, readTextStyle("controls", "extra_info_text", value, STATUS)]}
          >
            {extraInfoText}
          </Text>
        ) : null}
        <Controls
          buttons={props.controlButtons}
          keepAlive={keepAlive}
          playerState={playerState}
          style={isTablet ? styles.tabletControls : styles.phoneControls}
          value={value}
          visible={visible}
        />
      </AnimatedInOut>
      {/* Fades in while the same indicator in the hidden row fades out, so that it seems to stay. */}
      {isBuffering && (
        <AnimatedInOut
          animationConfig={languageOverlayFadeIn}
          staticStyles={styles.indicator}
          visible={!visible}
        >
          <BufferingIndicator size="big" value={value} />
        </AnimatedInOut>
      )}
    </View>
  );
}

const STATUS = { color: "white", fontSize: 13, lineHeight: 15 };

const styles = StyleSheet.create({
  rows: { flex: 1, justifyContent: "space-between" },
  phoneControls: { height: 50, marginHorizontal: 24 },
  tabletControls: { height: 96, marginHorizontal: 24 },
  status: { textAlign: "center" },
  indicator: { ...StyleSheet.absoluteFill, justifyContent: "center", pointerEvents: "none" },
  end: { flexDirection: "row", justifyContent: "flex-end" },
});
