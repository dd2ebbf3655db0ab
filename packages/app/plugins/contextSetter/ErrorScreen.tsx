import { getHost } from "@sunvale/host/current";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import { useEffect, useRef } from "react";
import { StyleSheet, Text, TouchableOpacity, View } from "react-native";
import { logger } from "./loggers";

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center" },
  panel: { padding: 48, alignItems: "center", backgroundColor: "#ffffff" },
  sign: { fontSize: 96 },
  title: { fontSize: 28, fontWeight: "bold", color: "#000000" },
  message: { fontSize: 24, color: "#000000", marginVertical: 24 },
  button: { paddingHorizontal: 32, paddingVertical: 12, backgroundColor: "#d32f2f" },
  label: { fontSize: 24, color: "#ffffff" },
});

/** Set in release builds, where messages for developers are not shown. */
export const releaseBuild = () => getHost().settings.with_release || null;

interface ErrorScreenProps {
  message: string;
  onDismiss: () => void;
  focused?: boolean;
}

export function ErrorScreen({ message, onDismiss, focused }: ErrorScreenProps) {
  useEffect(() => logger.warning(message), [message]);
  const button = useRef<FocusElement>(null);
  useInitialFocus(focused, button);
  if (releaseBuild()) {
    return (
      <View onLayout={onDismiss} style={styles.screen}>
        <Text style={styles.title}>Could not open screen</Text>
      </View>
    );
  }
  return (
    <View style={styles.screen}>
      <View style={styles.panel}>
        <Text style={styles.sign}>{"\u26A0\uFE0F"}</Text>
        <Text style={styles.title}>Could not open screen:</Text>
        <Text style={styles.message}>{message}</Text>
        <TouchableOpacity onPress={onDismiss} style={styles.button}>
          <Focusable id="context-setter-dismiss" onPress={onDismiss} ref={button}>
            {() => <Text style={styles.label}>Dismiss</Text>}
          </Focusable>
        </TouchableOpacity>
      </View>
    </View>
  );
}
