import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import type { RefObject } from "react";
import { useState } from "react";
import { View } from "react-native";
import { playerManager } from "../../core/playerManager";
import { useSeek } from "../../core/seeking/useSeek";
import { Button, type ButtonSize, type IconName } from "./Button";
import { useStyles } from "./transportStyles";

/** The function of a button, and its name. */
type Action = "rewind" | "forward" | "play" | "pause" | "togglePlayPause";

export interface TransportButtonSpec {
  id: string;
  size: ButtonSize;
  name: Action;
  icon: IconName;
  preferredFocus?: boolean;
}

interface ControlsProps extends FocusNeighbours {
  ref: RefObject<FocusElement | null>;
  buttons: readonly TransportButtonSpec[];
  keepAlive: () => void;
}

/** The row of buttons for playing, pausing and jumping. */
export function Controls({ ref, buttons, keepAlive, ...neighbours }: ControlsProps) {
  const styles = useStyles(["flexOne", "controls"]);
  const seek = useSeek(keepAlive);
  const [initialIndex] = useState(() => buttons.findIndex((button) => button.preferredFocus));
  const press: Record<Action, () => void> = {
    rewind: seek.onRewindPress,
    forward: seek.onForwardPress,
    play: () => playerManager.play(),
    pause: () => playerManager.pause(),
    togglePlayPause: () => playerManager.togglePlayPause(),
  };
  const hold: Partial<Record<Action, () => void>> = {
    rewind: seek.onRewindLongPress,
    forward: seek.onForwardLongPress,
  };

  return (
    <Focusable id="player-controls-container" ref={ref}>
      {() => (
        <View style={styles.flexOne}>
          <FocusableList
            {...neighbours}
            contentContainerStyle={styles.controls}
            data={buttons}
            horizontal
            id="player-controls-list"
            initialScrollIndex={initialIndex}
            keyExtractor={({ id }) => id}
            // Ends the jumps of a held button when the focus leaves it.
            onListElementBlur={seek.onForwardPressOut}
            onListElementLongPress={(_, { item }) => {
              keepAlive();
              hold[item.name]?.();
            }}
            onListElementPress={(_, { item }) => {
              keepAlive();
              press[item.name]();
            }}
            onListElementPressOut={() => {
              keepAlive();
              seek.onForwardPressOut();
            }}
            // All buttons are visible, so there is nothing to scroll to.
            omitPropsPropagation={["initialScrollIndex"]}
            renderItem={drawButton}
          />
        </View>
      )}
    </Focusable>
  );
}

const BESIDE_ONE_ANOTHER = { marginHorizontal: 20 };

const drawButton = ({ item, focused }: { item: TransportButtonSpec; focused: boolean }) => (
  <View style={BESIDE_ONE_ANOTHER}>
    <Button {...item} disableFocus focused={focused} />
  </View>
);
