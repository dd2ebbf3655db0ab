import { KITEFRAME_EVENTS, sendKiteframeEvent } from "@sunvale/foundation/native/bridge";
import { isApplePlatform } from "@sunvale/host/platform";
import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { useEffect } from "react";
import { StyleSheet } from "react-native";
import type { ControlProps } from "../model";
import { overlayFadeIn } from "./animations";
import { shadeStops } from "./shade";

interface OverlayProps extends Pick<ControlProps, "value" | "visible"> {
  inline: boolean;
}

/** Darkens the picture, so that the controls are legible. */
export function Overlay({ visible, inline, value }: OverlayProps) {
  useHomeIndicator(visible, !inline);
  return (
    <AnimatedInOut
      animationConfig={overlayFadeIn}
      staticStyles={inline ? styles.aboveSlider : styles.fill}
      visible={visible}
    >
      <GradientView stops={shadeStops(value("overlay_color"))} style={styles.fill} />
    </AnimatedInOut>
  );
}

const preferHidden = (autoHidden: boolean) =>
  sendKiteframeEvent(KITEFRAME_EVENTS.SET_PREFERS_HOME_INDICATOR_AUTO_HIDDEN, { autoHidden });

/** In full screen, hides and shows an iPhone's home indicator together with the controls. */
function useHomeIndicator(visible: boolean, isFullscreen: boolean): void {
  const isFollowing = isFullscreen && isApplePlatform();
  useEffect(() => {
    if (isFollowing) preferHidden(!visible);
  }, [isFollowing, visible]);
  useEffect(() => {
    if (isFollowing) return () => preferHidden(false);
  }, [isFollowing]);
}

const styles = StyleSheet.create({
  fill: StyleSheet.absoluteFill,
  aboveSlider: { ...StyleSheet.absoluteFill, bottom: 10 },
});
