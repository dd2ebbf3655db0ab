import { memberOf } from "@sunvale/foundation/values/memberOf";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import type { PlayableProps } from "@sunvale/rendering/screens/playablePort";
import { useRef } from "react";
import { StyleSheet, Text, View } from "react-native";

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: "black" },
  title: { color: "white", fontFamily: "Ubuntu-Bold", fontSize: 56 },
});

/** What an entry is played on. Back leaves it, as it leaves every screen. */
export function PlayableScreen({ item }: PlayableProps) {
  const screen = useRef<FocusElement>(null);
  useInitialFocus(true, screen, {});
  return (
    <Focusable id="player" ref={screen}>
      {() => (
        <View style={styles.screen}>
          <Text style={styles.title}>{String(memberOf(item, "title") ?? "")}</Text>
        </View>
      )}
    </Focusable>
  );
}
