import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { memo } from "react";
import { StyleSheet, TouchableOpacity, View, type ViewStyle } from "react-native";
import { defaultIcons } from "../buttons/defaultIcons";
import { MaximizeButton, MinimizeButton } from "../buttons/FullscreenButton";
import { delayedFadeIn, FadeInFromBottom } from "../layers/animations";
import type { ControlProps, ControlsPlayerState, LayoutProps } from "../model";
import { usePlayerState } from "../playerState";

type BarProps = ControlProps & Pick<LayoutProps, "playerState" | "onForceLive">;

/** Shows whether a live stream plays at its edge, and returns there when touched. */
export const LiveBar = memo(function LiveBar({
  layoutState: { docked, inline },
  ...props
}: BarProps & Pick<LayoutProps, "layoutState">) {
  return docked || inline ? <InlineLiveBar {...props} /> : <FullScreenLiveBar {...props} />;
});

/** With live seeking the progress bar below has the button that leaves full screen. */
export function FullScreenLiveBar(props: BarProps) {
  const { value, visible, keepAlive } = props;
  const isSeekable = Boolean(value("liveSeekingEnabled"));
  const side = useIsTablet() ? 24 : 10;
  return (
    <AnimatedInOut
      animationConfig={FadeInFromBottom}
      staticStyles={{ ...styles.row, ...(isSeekable ? styles.liftedScreen : styles.screen) }}
      visible={visible}
    >
      <Badge {...props} style={{ marginLeft: side }} />
      {!isSeekable && (
        <MinimizeButton
          keepAlive={keepAlive}
          style={{ marginRight: side }}
          value={value}
          visible={visible}
        />
      )}
    </AnimatedInOut>
  );
}

export function InlineLiveBar(props: BarProps) {
  const { value, visible, keepAlive } = props;
  const isSeekable = Boolean(value("liveSeekingEnabled"));
  const [marginLeft, marginRight] = useIsTablet() ? [18, 12] : [16, 10];
  return (
    <AnimatedInOut animationConfig={delayedFadeIn} staticStyles={styles.below} visible={visible}>
      <View
        style={[
          styles.row,
          isSeekable ? styles.liftedInline : styles.inline,
          { marginLeft, marginRight },
        ]}
      >
        <Badge {...props} />
        {!isSeekable && <MaximizeButton keepAlive={keepAlive} value={value} visible={visible} />}
      </View>
    </AnimatedInOut>
  );
}

/** Seconds behind the edge at which a stream still counts as live. */
const AT_LIVE = 10;

const isAtLive = ({ currentTime }: ControlsPlayerState) => (currentTime ?? 0) <= AT_LIVE;

interface BadgeProps
  extends Pick<BarProps, "value" | "playerState" | "onForceLive" | "visible" | "keepAlive"> {
  style?: ViewStyle;
}

export function Badge({ value, style, playerState, ...props }: BadgeProps) {
  // A touch of the hidden badge only shows the controls.
  const onPress = props.visible ? props.onForceLive : props.keepAlive;
  const atLive = usePlayerState(playerState, isAtLive);
  const isOff = value("liveSeekingEnabled") === false;
  const isActive = Boolean(value("live")) || atLive || isOff;
  return (
    <View style={[styles.badge, style]}>
      {Boolean(value("live_badge_enabled")) && (
        <TouchableOpacity disabled={isOff || atLive} onPress={onPress} testID="live-badge">
          <ImageView
            accessibilityLabel="LIVE"
            fadeDuration={0}
            resizeMode="contain"
            source={{ uri: defaultIcons[isActive ? "live" : "live_gray"] }}
            style={{
              width: toNumber(value("live_width")) || 38,
              height: toNumber(value("live_height")) || 20,
            }}
          />
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    height: 40,
    zIndex: 200,
    // Lets touches through to the progress bar, which it overlaps.
    pointerEvents: "box-none",
  },
  screen: { marginBottom: 20 },
  liftedScreen: { position: "absolute", left: 0, right: 0, top: -30 },
  below: { paddingBottom: 10 },
  inline: { marginBottom: 16 },
  liftedInline: { position: "absolute", left: 0, right: 0, bottom: -10 },
  badge: {
    flexDirection: "row",
    alignItems: "center",
    width: 230,
    height: 40,
    overflow: "hidden",
    pointerEvents: "box-none",
  },
});
