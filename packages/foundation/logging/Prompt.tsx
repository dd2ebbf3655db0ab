/*
 * Draws a full-size overlay that passes the typed PIN to its handler and then closes itself
 * through the context. It has to be drawn inside the provider that opened it, because
 * `disablePrompt` clears the state of the nearest one.
 */
import { useRef } from "react";
import { Pressable, StyleSheet, Text, TextInput, View } from "react-native";
import { type PinHandler, useGlint } from "./glintContext";

const styles = StyleSheet.create({
  overlay: {
    position: "absolute",
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    zIndex: 1,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "rgba(0, 0, 0, 0.9)",
  },
  message: { color: "white", fontSize: 24, textAlign: "center" },
  row: { flexDirection: "row", alignItems: "center", marginTop: 24 },
  field: { width: 200, padding: 12, fontSize: 24, color: "black", backgroundColor: "white" },
  submit: { padding: 12, marginLeft: 12 },
});

/** Covers the app with a question, and with a field for the PIN if there is a handler for it. */
export function Prompt({ message, handler }: { message: string; handler?: PinHandler }) {
  const { disablePrompt } = useGlint();
  // A ref and not state, since nothing drawn depends on the text and typing need not redraw the
  // prompt.
  const pin = useRef<string>(null);
  const submit = () => {
    // The handler goes first: for a null PIN, `addRemoteSink` opens the prompt again at once, and
    // the call below then closes it. In the reverse order it would stay open. The handler's
    // promise is not awaited, so the prompt does not wait for the server.
    handler?.({ pin: pin.current || null });
    disablePrompt();
  };
  // Without a handler there is no field or button, so the message stays until someone else calls
  // `disablePrompt`.
  return (
    <View style={styles.overlay} testID="glint-prompt">
      <Text style={styles.message}>{message}</Text>
      {handler && (
        <View style={styles.row}>
          <TextInput
            autoFocus
            keyboardType="numeric"
            maxLength={6}
            onChangeText={(text) => {
              pin.current = text;
            }}
            onSubmitEditing={submit}
            placeholder="Enter Pin"
            style={styles.field}
            testID="glint-pin"
          />
          <Pressable accessibilityRole="button" onPress={submit} style={styles.submit}>
            <Text style={styles.message}>⏎</Text>
          </Pressable>
        </View>
      )}
    </View>
  );
}
