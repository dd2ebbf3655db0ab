import { memo } from "react";
import type { ViewStyle } from "react-native";
import type { Player } from "../../../core/instance/Player";
import { playerManager } from "../../../core/playerManager";
import { usePlayerValue } from "../../usePlayerValue";
import type { ControlProps } from "../model";
import { Button } from "./Button";

interface FullscreenButtonProps extends ControlProps {
  style?: ViewStyle;
}

const isFullscreen = (player: Player | null) => player?.getState()?.fullscreen === true;

export const MaximizeButton = memo(function MaximizeButton(props: FullscreenButtonProps) {
  return props.value("disable_fullscreen") ? null : <ToggleButton {...props} fullscreen />;
});

/** Leaves full screen. Films that are shown only in full screen have no such button. */
export const MinimizeButton = memo(function MinimizeButton(props: FullscreenButtonProps) {
  return usePlayerValue(isFullscreen) ? <ToggleButton {...props} fullscreen={false} /> : null;
});

function ToggleButton(props: FullscreenButtonProps & { fullscreen: boolean }) {
  const { fullscreen, visible, keepAlive, value, style } = props;
  const icon = fullscreen ? "maximize" : "minimize";
  const toggle = () => playerManager.invokeHandler("toggleFullscreen", { fullscreen });
  return (
    <Button
      icon={icon}
      onPress={visible ? toggle : keepAlive}
      size="medium"
      style={style}
      testID={`transport-button-${icon}`}
      value={value}
    />
  );
}
