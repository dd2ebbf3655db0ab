import type { SliderProps } from "@miblanchard/react-native-slider";
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { asText } from "@sunvale/foundation/values/text";
import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { memo, type ReactNode, useEffect, useState } from "react";
import { StyleSheet, Text, type TextStyle, TouchableOpacity, View } from "react-native";
import { playerManager } from "../../../core/playerManager";
import { Button } from "../buttons/Button";
import { MaximizeButton, MinimizeButton } from "../buttons/FullscreenButton";
import { delayedFadeIn, FadeInFromBottom } from "../layers/animations";
import type { ControlProps, ControlsLayoutState } from "../model";
import type { ProgressState } from "./progressState";

interface FormProps extends ControlProps {
  /** Draws the slider, with the props of this layout. */
  renderSlider: (own: Partial<SliderProps>) => ReactNode;
  time: ProgressState["time"];
  timeStyle: TextStyle;
  /** Switches between the film's length and the remaining time. */
  onTimePress: () => void;
}

/** The progress bar below a docked film, at the edge of an inline picture, or in full screen. */
export function SliderLayout({
  layoutState: { docked, inline },
  ...props
}: FormProps & { layoutState: ControlsLayoutState }) {
  if (docked) return <DockedLayout {...props} />;
  return inline ? <InlineLayout {...props} /> : <FullscreenLayout {...props} />;
}

/** A line that shows the progress and takes no touches. */
export function DockedLayout({ value, renderSlider }: FormProps) {
  const backgroundColor = asText(value("docked_player_background_color"));
  return (
    <View pointerEvents="none" style={[styles.docked, { backgroundColor }]}>
      {renderSlider({
        disabled: true,
        containerStyle: styles.line,
        trackStyle: styles.track,
        thumbStyle: styles.noThumb,
        minimumTrackTintColor: asText(value("docked_scrub_progress")),
        maximumTrackTintColor: asText(value("docked_scrub_total")),
      })}
    </View>
  );
}

/** Milliseconds before the bar appears, after the other controls. */
const SLIDER_DELAY = 300;

export function InlineLayout(props: FormProps) {
  const { value, visible, keepAlive, renderSlider, time, timeStyle, onTimePress } = props;
  const [first = "", second = ""] = useReadable(time);
  const isTablet = useIsTablet();
  const total = { color: asText(value("scrub_color_duration_inline")), opacity: 0.65 };
  const [isDrawn, setIsDrawn] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setIsDrawn, SLIDER_DELAY, true);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.above}>
      <AnimatedInOut
        animationConfig={delayedFadeIn}
        staticStyles={isTablet ? styles.tabletRow : styles.phoneRow}
        visible={visible}
      >
        <TouchableOpacity
          disabled={second === ""}
          onPress={onTimePress}
          style={styles.times}
          testID="progress-times"
        >
          {first !== "" && <Text style={timeStyle}>{first}</Text>}
          {second !== "" &&
            [" / ", second].map((text) => (
              <Text key={text} style={[timeStyle, total]}>
                {text}
              </Text>
            ))}
        </TouchableOpacity>
        <MaximizeButton keepAlive={keepAlive} value={value} visible={visible} />
      </AnimatedInOut>
      <AnimatedInOut animationConfig={delayedFadeIn} visible={isDrawn}>
        {renderSlider({
          ...tints(value),
          containerStyle: styles.edge,
          trackStyle: styles.track,
          thumbTouchSize: { width: 30, height: 30 },
        })}
      </AnimatedInOut>
    </View>
  );
}

export function FullscreenLayout(props: FormProps) {
  const { value, visible, keepAlive, renderSlider, time, timeStyle, onTimePress } = props;
  const [first = "", second = ""] = useReadable(time);
  const isTablet = useIsTablet();
  return (
    <AnimatedInOut
      animationConfig={FadeInFromBottom}
      staticStyles={isTablet ? styles.tabletScreen : styles.phoneScreen}
      visible={visible}
    >
      {first !== "" && (
        <View style={styles.first}>
          <Text style={timeStyle}>{first}</Text>
        </View>
      )}
      <View style={styles.between}>{renderSlider(tints(value))}</View>
      {second !== "" && (
        <TouchableOpacity
          onPress={onTimePress}
          style={[styles.second, { marginRight: isTablet ? 48 : 24 }]}
        >
          <Text style={timeStyle}>{second}</Text>
        </TouchableOpacity>
      )}
      <LockButton keepAlive={keepAlive} value={value} visible={visible} />
      <MinimizeButton keepAlive={keepAlive} value={value} visible={visible} />
    </AnimatedInOut>
  );
}

const lock = () => playerManager.invokeHandler("toggleLock", { locked: true });

const LockButton = memo(function LockButton({ value, visible, keepAlive }: ControlProps) {
  return value("lock_enabled") ? (
    <Button
      icon="lock"
      name="lock"
      onPress={visible ? lock : keepAlive}
      size="medium"
      style={styles.lock}
      value={value}
    />
  ) : null;
});

const tints = (value: ControlProps["value"]): Partial<SliderProps> => ({
  minimumTrackTintColor: asText(value("scrub_progress")),
  maximumTrackTintColor: asText(value("scrub_total")),
  thumbTintColor: asText(value("scrub_handle")),
});

/** In right-to-left texts a minus sign would move to the other side of its number without this mark. */
function useReadable(time: ProgressState["time"]) {
  const isRTL = useIsRTL();
  return isRTL ? time.map((text) => text.replace("-", "\u200E-")) : time;
}

const row = { flexDirection: "row", alignItems: "center" } as const;
/** The bar's touch area overlaps this row, so the row's buttons are above it. */
const buttons = {
  ...row,
  justifyContent: "space-between",
  pointerEvents: "box-none",
  zIndex: 1,
} as const;
const screen = { ...row, height: 40, marginBottom: 20, zIndex: 200 } as const;
const styles = StyleSheet.create({
  docked: { height: 3, marginTop: -3, zIndex: 200 },
  line: { height: 3 },
  track: { height: 3, borderRadius: 0 },
  noThumb: { width: 0, height: 0 },
  above: { zIndex: 200 },
  phoneRow: { ...buttons, marginLeft: 16, marginRight: 10 },
  tabletRow: { ...buttons, marginLeft: 18, marginRight: 12 },
  times: { ...row, height: 40 },
  edge: { height: 20 },
  phoneScreen: { ...screen, marginHorizontal: 10 },
  tabletScreen: { ...screen, marginHorizontal: 24 },
  /** At least this wide: many viewers have their phone enlarge all texts. */
  first: { minWidth: 65, alignItems: "flex-start" },
  between: { flex: 1, marginHorizontal: 8 },
  second: { minWidth: 65, height: 40, alignItems: "flex-end", justifyContent: "center" },
  lock: { marginRight: 12 },
});
