import { useLatest } from "@sunvale/host/useLatest";
import { type ReactNode, useCallback, useEffect, useState } from "react";
import { Pressable, StyleSheet } from "react-native";
import { listenToPlayer } from "../../../core/controller/listenToPlayer";
import type { Player } from "../../../core/instance/Player";
import { createHideTimer } from "../../hideTimer";
import { usePlayerValue } from "../../usePlayerValue";
import type { ControlsLayoutState } from "../model";

interface VisibilityHandlerProps {
  /** With each new record the controls are hidden and shown again. */
  layoutState: ControlsLayoutState;
  /** Keeps the controls shown, whatever is touched. */
  disabled: boolean;
  onTimeout?: () => void;
  /** Draws the controls. `keepAlive` shows them and restarts the timer that hides them. */
  children: (visible: boolean, keepAlive: () => void) => ReactNode;
}

/** Milliseconds before the controls are shown again in a new layout. */
const LAYOUT_DELAY = 200;

const noop = () => {};
const isAdvert = (player: Player | null) => player?.isAd() ?? false;

/** Shows or hides the controls at each touch, and hides them when they are not used. */
export function VisibilityHandler(props: VisibilityHandlerProps) {
  const { layoutState, disabled, onTimeout = noop, children } = props;
  const [visible, setVisible] = useState(true);
  const [timer] = useState(createHideTimer);
  const isAd = usePlayerValue(isAdvert);
  const latest = useLatest({ visible, disabled, onTimeout });

  const hide = useCallback(() => {
    setVisible(false);
    timer.stop();
  }, [timer]);
  const keepAlive = useCallback(() => {
    setVisible(true);
    timer.restart(() => {
      if (latest.current.disabled) return;
      setVisible(false);
      latest.current.onTimeout();
    });
  }, [timer]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: starts the timer anew when `disabled` changes
  useEffect(keepAlive, [disabled, keepAlive]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for each new layout
  useEffect(() => {
    const isWanted = latest.current.visible || latest.current.disabled;
    const pending = isWanted ? setTimeout(keepAlive, LAYOUT_DELAY) : undefined;
    return () => {
      clearTimeout(pending);
      hide();
    };
  }, [layoutState, keepAlive, hide]);
  useEffect(() => listenToPlayer({ "ad-clicked": keepAlive, "ad-tapped": keepAlive }), [keepAlive]);

  // Hidden controls would take the touches from an advert. The bar of a docked film is never hidden.
  if (isAd && !visible && !layoutState.docked) return null;
  return (
    <Pressable
      accessible={false}
      disabled={disabled}
      onPress={visible ? hide : keepAlive}
      style={styles.area}
      testID="transport-controls"
    >
      {children(visible, keepAlive)}
    </Pressable>
  );
}

const styles = StyleSheet.create({ area: { ...StyleSheet.absoluteFill, cursor: "auto" } });
