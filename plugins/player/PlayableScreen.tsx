import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import type { PlayableProps } from "@sunvale/rendering/screens/playablePort";
import { useRef } from "react";
import { StyleSheet, View } from "react-native";
import { loadFilm } from "./loadFilm";

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: "black" } });

const FilmAsLeft = drawOnDemand(async () => (await loadFilm()).FilmAsLeft);

/** A film on its own screen. The black view has the focus until the player's code is loaded. */
export function PlayableScreen(props: PlayableProps) {
  const screen = useRef<FocusElement>(null);
  useInitialFocus(true, screen, {});
  return (
    <Focusable id="player" ref={screen}>
      {() => (
        <View style={styles.screen}>
          <FilmAsLeft {...props} />
        </View>
      )}
    </Focusable>
  );
}
