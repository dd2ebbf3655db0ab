/*
 * Tells the viewer why a film cannot play and offers one way out. The text comes from the failure
 * if it holds a readable reason, and otherwise from the remote configuration. The back action, a
 * touch and a press on the focused button all end in the same `onClose`; the view itself keeps no
 * state and closes nothing.
 */
import { BackCloses } from "@sunvale/foundation/navigation/BackCloses";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import { useRef } from "react";
import { StyleSheet, Text, TouchableOpacity, View } from "react-native";
import { streamErrorMessage } from "../../core/ErrorDisplay";
import { type PreloadFailure, reasonOf } from "./failure";

const centred = { alignItems: "center", justifyContent: "center" } as const;

const styles = StyleSheet.create({
  box: { height: "50%", alignItems: "center", justifyContent: "space-evenly" },
  text: { color: "white", textAlign: "center", fontFamily: "Ubuntu-Medium" },
  button: { ...centred, borderRadius: 10, backgroundColor: "white" },
  label: { color: "black", fontFamily: "Ubuntu-Medium" },
});

/**
 * Sizes for a screen seen from across the room; the touch set below has the same shape, so the
 * drawing code need not tell them apart.
 */
const TV = { padding: 50, fontSize: 40, button: { width: 375, height: 75 } };
const TOUCH = { padding: 20, fontSize: 20, button: { width: 250, height: 50 } };

interface FailureViewProps {
  failure: PreloadFailure;
  onClose: () => void;
  /**
   * The opacity of the button while a finger holds it, from 0 to 1.
   */
  pressedOpacity: number;
}

/** The reason why the film cannot play, and a button that goes back. */
export function FailureView({ failure, onClose, pressedOpacity }: FailureViewProps) {
  const { padding, fontSize, button } = isTV() ? TV : TOUCH;
  // Needed only for the fallback message, but hooks must run on each draw, so it is read even when
  // the failure brings its own reason.
  const { remoteConfigurations } = usePickFromState("remoteConfigurations");
  // The failure's own message may be the HTTP client's, which viewers cannot read.
  const reason = asText(reasonOf(failure.error)) ?? streamErrorMessage(remoteConfigurations);
  const ok = useRef<FocusElement>(null);
  // Puts the focus on the button, so that a remote control or keyboard can confirm without moving
  // first.
  useInitialFocus(true, ok);
  return (
    <View style={[styles.box, { padding }]}>
      <BackCloses close={onClose} />
      <Text style={[styles.text, { fontSize }]}>{reason}</Text>
      <Text style={[styles.text, { fontSize }]}>{` Code: ${failure.code ?? "unknown"}`}</Text>
      <TouchableOpacity
        activeOpacity={pressedOpacity}
        onPress={onClose}
        style={[styles.button, button]}
      >
        <Focusable id="video-preload-button" onPress={onClose} ref={ok}>
          {() => <Text style={[styles.label, { fontSize }]}>OK</Text>}
        </Focusable>
      </TouchableOpacity>
    </View>
  );
}
