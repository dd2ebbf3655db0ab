import { isRecord } from "@sunvale/config/values/isRecord";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import type { PlayableProps } from "@sunvale/rendering/screens/playablePort";
import { useRef } from "react";
import { StyleSheet, View } from "react-native";

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: "black" } });

const HandlePlayable = drawOnDemand(() =>
  import("./core/playable/HandlePlayable").then((module) => module.HandlePlayable),
);

/** A film on a screen of its own, which is black and has the focus before the player's code is there. */
export function PlayableScreen({ item, ...props }: PlayableProps) {
  const screen = useRef<FocusElement>(null);
  useInitialFocus(true, screen, {});
  return (
    <Focusable id="player" ref={screen}>
      {() => (
        <View style={styles.screen}>
          {isRecord(item) && <HandlePlayable {...props} item={item} />}
        </View>
      )}
    </Focusable>
  );
}
