import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import type { PlayableProps } from "@sunvale/rendering/screens/playablePort";
import { useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useFilmAsLeft } from "./useFilmAsLeft";

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: "black" } });

const HandlePlayable = drawOnDemand(() =>
  import("./core/playable/HandlePlayable").then((module) => module.HandlePlayable),
);

/** A film on its own screen. The black view has the focus until the player's code is loaded. */
export function PlayableScreen({ item, ...props }: PlayableProps) {
  const screen = useRef<FocusElement>(null);
  useInitialFocus(true, screen, {});
  const film = useFilmAsLeft(item);
  return (
    <Focusable id="player" ref={screen}>
      {() => <View style={styles.screen}>{film && <HandlePlayable {...props} item={film} />}</View>}
    </Focusable>
  );
}
