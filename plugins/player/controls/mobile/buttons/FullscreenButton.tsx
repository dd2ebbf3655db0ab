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

function canLeaveFullscreen(player: Player | null): boolean {
  const { fullscreen, isModal } = player?.getState() ?? {};
  return fullscreen === true && isModal === true;
}

export const MaximizeButton = memo(function MaximizeButton(props: FullscreenButtonProps) {
  return props.value("disable_fullscreen") ? null : <ToggleButton {...props} fullscreen />;
});

/** Leaves full screen. A film with a screen of its own has no such button, since it is shown in no other way. */
export const MinimizeButton = memo(function MinimizeButton(props: FullscreenButtonProps) {
  return usePlayerValue(canLeaveFullscreen) ? <ToggleButton {...props} fullscreen={false} /> : null;
});

function ToggleButton(props: FullscreenButtonProps & { fullscreen: boolean }) {
  const { fullscreen, visible, keepAlive, value, style } = props;
  const icon = fullscreen ? "maximize" : "minimize";
  const toggle = () => playerManager.invokeHandler("toggleFullscreen", { fullscreen });
  return (
    <Button
      icon={icon}
      name={icon}
      onPress={visible ? toggle : keepAlive}
      size="medium"
      style={style}
      value={value}
    />
  );
}
