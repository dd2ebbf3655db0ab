import { playNextPercents } from "@sunvale/foundation/navigation/playNextPercents";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { memo, useContext } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";
import { PlayerStateContext } from "../../../core/PlayerStateContext";
import { playerManager } from "../../../core/playerManager";
import type { ControlProps, LayoutProps } from "../model";
import { usePlayerState } from "../playerState";
import { Button } from "./Button";
import type { ButtonSpec, ControlName } from "./controlButtons";

interface ControlsProps
  extends ControlProps,
    Pick<LayoutProps, "playerState">,
    Partial<Pick<LayoutProps, "onDismissPlayNext">> {
  /** The buttons for the film's current state. */
  buttons: (isPaused: boolean, isBuffering: boolean) => readonly ButtonSpec[];
  style?: ViewStyle;
}

const SEEK_DURATION = 10;

export const Controls = memo(function Controls(props: ControlsProps) {
  const { value, visible, keepAlive, buttons, style, onDismissPlayNext } = props;
  const { playerId } = useContext(PlayerStateContext);
  const isPaused = usePlayerState(props.playerState, (state) => state.isPaused);
  const isBuffering = usePlayerState(props.playerState, (state) => state.isBuffering);

  const seconds = toNumber(value("seek_duration")) || SEEK_DURATION;
  const commands: Partial<Record<ControlName, () => void>> = {
    play: () => playerManager.play(playerId),
    pause: () => playerManager.pause(playerId),
    rewind: () => playerManager.rewind(seconds),
    forward: () => playerManager.forward(seconds),
  };
  const press = (name: ControlName) => {
    keepAlive();
    if (name === "play_next") onDismissPlayNext?.();
    else if (visible) commands[name]?.();
  };
  return (
    <View style={[styles.row, style]}>
      {buttons(isPaused, isBuffering).map(({ name, ...look }) => (
        <Button
          {...look}
          key={name}
          name={name}
          onPress={() => press(name)}
          playNextPercentsOfComplete={playNextPercents.get() ?? 0}
          value={value}
        />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", justifyContent: "center" },
});
