import { SafeAreaView } from "@sunvale/foundation/device/safeArea";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { useState } from "react";
import { Pressable, StyleSheet, Text, type TextStyle, View } from "react-native";
import { readTextStyle } from "../../../../shared/textStyle";
import { playerManager } from "../../../core/playerManager";
import { buttonStyle, Icon } from "../buttons/Button";
import type { ControlProps } from "../model";
import {
  fadeInFromBottomStyles,
  fadeInFromTopStyles,
  fadeInOpacityStyles,
  fadeInScaleStyles,
  fadeOutScaleStyles,
  inOut,
} from "./animations";

/** The icon and message before the first touch, and before the second. */
const STEPS = [
  {
    icon: "locked",
    message: "message_locked",
    fill: null,
    border: "lock_border_color",
    iconMotion: inOut({ in: fadeInOpacityStyles, out: fadeOutScaleStyles }),
    messageMotion: inOut({ in: fadeInOpacityStyles, out: fadeInFromTopStyles }),
  },
  {
    icon: "unlock",
    message: "message_unlock",
    fill: "lock_background",
    border: "lock_background",
    iconMotion: inOut({ in: fadeInScaleStyles }),
    messageMotion: inOut({ in: fadeInFromBottomStyles, out: fadeInOpacityStyles }),
  },
] as const;

/** Milliseconds before the screen is unlocked, so that the viewer sees the effect of the last touch. */
const UNLOCK_DELAY = 300;

const unlock = () => playerManager.invokeHandler("toggleLock", { locked: false });

/** Replaces the controls while they are locked. Two touches unlock them. */
export function LockOverlay({ value, keepAlive }: Pick<ControlProps, "value" | "keepAlive">) {
  const [taps, setTaps] = useState(0);
  const press = () => {
    if (taps < STEPS.length) keepAlive();
    if (taps === STEPS.length - 1) setTimeout(unlock, UNLOCK_DELAY);
    setTaps(taps + 1);
  };
  const textStyle = messageStyle(value);
  return (
    <SafeAreaView edges={["bottom"]} pointerEvents="box-none" style={styles.place}>
      <Pressable
        accessibilityRole="button"
        onPress={press}
        style={styles.box}
        testID="lock-overlay"
      >
        {STEPS.map(({ icon, message, fill, border, iconMotion, messageMotion }, step) => (
          <View key={icon} style={styles.step}>
            <AnimatedInOut animationConfig={iconMotion} visible={taps === step}>
              <View
                style={[
                  styles.frame,
                  {
                    borderWidth: toNumberWithDefault(2, value("lock_border_width")),
                    borderColor: asText(value(border)),
                    backgroundColor: fill ? asText(value(fill)) : undefined,
                  },
                ]}
              >
                <Icon name={icon} style={styles.icon} value={value} />
              </View>
            </AnimatedInOut>
            <AnimatedInOut animationConfig={messageMotion} visible={taps === step}>
              <Text style={textStyle}>{asText(value(message))}</Text>
            </AnimatedInOut>
          </View>
        ))}
      </Pressable>
    </SafeAreaView>
  );
}

const TRANSFORMS = ["none", "uppercase", "lowercase", "capitalize"] as const;

function messageStyle(value: ControlProps["value"]): TextStyle {
  const transform = value("lock_message_text_transform");
  return {
    ...readTextStyle("controls", "lock", value),
    color: asText(value("lock_message_color")),
    fontSize: toNumberWithDefault(13, value("lock_font_size")),
    textTransform: TRANSFORMS.find((known) => known === transform),
    textAlign: "center",
  };
}

const styles = StyleSheet.create({
  place: {
    ...StyleSheet.absoluteFill,
    zIndex: 200,
    alignItems: "center",
    justifyContent: "flex-end",
  },
  box: { width: 350, maxWidth: "100%", height: 80 },
  step: { ...StyleSheet.absoluteFill, alignItems: "center", gap: 8 },
  frame: { ...buttonStyle, width: 40, height: 40, borderRadius: 20, overflow: "hidden" },
  icon: { width: 40, height: 40 },
});
