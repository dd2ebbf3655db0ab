import { toNumber, toSize } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import type { FocusElement } from "@sunvale/rendering/model";
import { FittingText } from "@sunvale/rendering/views/FittingText";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { useEffect, useRef } from "react";
import { StyleSheet, Text, View } from "react-native";
import type { OverlayConfiguration } from "../configuration";
import { LIGHT } from "../tvFields";
import type { OverlayViewProps } from "../viewProps";
import { useHandleNativeRemoteEvents } from "./useHandleNativeRemoteEvents";
import { useNativeID } from "./useNativeID";

/** Keeps the texts legible on a bright picture. */
const SHADE = [
  { color: "rgba(0, 0, 0, 0)", position: 0 },
  { color: "rgba(0, 0, 0, 0.7)", position: 1 },
];

const PICTURE = { width: 384, height: 216 };
const TEXT_WIDTH = 400;

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    flexDirection: "row",
    alignItems: "flex-end",
    justifyContent: "flex-end",
    paddingBottom: 70,
    backgroundColor: "rgba(0, 0, 0, 0.5)",
  },
  shade: { position: "absolute", right: 0, bottom: 0, left: 0, height: 540 },
  column: { alignItems: "flex-start", justifyContent: "flex-end" },
  countdown: {
    maxWidth: TEXT_WIDTH,
    marginBottom: 30,
    color: "white",
    fontFamily: "Ubuntu-Bold",
    fontSize: 30,
    fontWeight: "600",
  },
  box: { ...PICTURE, marginBottom: 10, backgroundColor: "black" },
  picture: { ...PICTURE, boxSizing: "border-box", borderStyle: "solid", borderWidth: 1 },
  texts: { width: TEXT_WIDTH, marginTop: 10 },
  text: { fontFamily: "Ubuntu-Medium" },
});

const LAYERS = {
  native: { zIndex: 1000 },
  samsung_tv: { zIndex: 100 },
  lg_tv: { zIndex: 100 },
  web: { paddingRight: 108 },
};

const COLUMNS = {
  tvos: { paddingRight: 20, paddingBottom: 20 },
  android_tv: { paddingRight: 30, paddingBottom: 30 },
  web: { marginRight: 30 },
};

const UNREADABLE_SIZE = 18;

/** The font size and colour apply only when both are set. */
function textLook(configuration: OverlayConfiguration, key: string, fallback: string) {
  const size = configuration[key];
  const color = asText(configuration[`${key}_color`]);
  if (!size || !color) return { color: fallback, fontSize: 26 };
  return { color, fontSize: toSize(Number.parseInt(String(size), 10)) ?? UNREADABLE_SIZE };
}

/** Offers the next film in a corner of the dimmed screen: Enter plays it. */
export function TVPlayNextOverlay(props: OverlayViewProps) {
  const { configuration, countdownMessage, image, title, summary, onDismiss } = props;
  const target = useRef<FocusElement>(null);
  // Controls that appear at the same time take the focus twice: during layout, and again in an effect.
  useEffect(() => focusManager.setFocus(target), []);
  useHandleNativeRemoteEvents();
  const focusedColor = asText(configuration.play_next_header_color) ?? LIGHT;
  return (
    <View nativeID={useNativeID()} style={[styles.layer, platformSelect(LAYERS)]}>
      <GradientView stops={SHADE} style={styles.shade} />
      <Focusable id="play-next-overlay" onPress={onDismiss} ref={target}>
        {(isFocused) => (
          <PointerArea style={[styles.column, platformSelect(COLUMNS)]}>
            <FittingText style={styles.countdown}>{countdownMessage}</FittingText>
            <View style={styles.box}>
              <ImageView
                fadeDuration={0}
                source={{ uri: image }}
                style={[styles.picture, { borderColor: isFocused ? focusedColor : "transparent" }]}
              />
            </View>
            <View style={styles.texts}>
              <Text
                numberOfLines={1}
                style={[styles.text, textLook(configuration, "play_next_text_1", LIGHT)]}
              >
                {title}
              </Text>
              <Text
                numberOfLines={toNumber(configuration.play_next_text_2_number_of_lines) || 1}
                style={[
                  styles.text,
                  textLook(configuration, "play_next_text_2", "rgba(239,239,239,0.8)"),
                ]}
              >
                {summary}
              </Text>
            </View>
          </PointerArea>
        )}
      </Focusable>
    </View>
  );
}
