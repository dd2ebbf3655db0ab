import { type ReactNode, useCallback, useEffect, useRef, useState } from "react";
import { Pressable, StyleSheet } from "react-native";
import { listenToPlayer } from "../../../core/controller/listenToPlayer";
import type { Player } from "../../../core/instance/Player";
import { createHideTimer } from "../../hideTimer";
import { usePlayerValue } from "../../usePlayerValue";
import type { ControlsLayoutState } from "../model";

interface VisibilityHandlerProps {
  /** Each new record is another layout, for which the controls go and come again. */
  layoutState: ControlsLayoutState;
  /** Keeps the controls shown, whatever is touched. */
  disabled: boolean;
  onTimeout?: () => void;
  /** Draws the controls, shown or not; each use of them puts off the moment in which they go. */
  children: (visible: boolean, keepAlive: () => void) => ReactNode;
}

/** Milliseconds in which a new layout settles. */
const LAYOUT_DELAY = 200;

const noop = () => {};
const isAdvert = (player: Player | null) => player?.isAd() ?? false;

/** A touch anywhere shows the controls or hides them; they go once nobody uses them. */
export function VisibilityHandler(props: VisibilityHandlerProps) {
  const { layoutState, disabled, onTimeout = noop, children } = props;
  const [visible, setVisible] = useState(true);
  const [timer] = useState(createHideTimer);
  const isAd = usePlayerValue(isAdvert);
  const latest = useRef({ visible, disabled, onTimeout });
  latest.current = { visible, disabled, onTimeout };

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

  // biome-ignore lint/correctness/useExhaustiveDependencies: who sees that the controls stay or go needs them
  useEffect(keepAlive, [disabled, keepAlive]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each layout is a period of its own
  useEffect(() => {
    const isWanted = latest.current.visible || latest.current.disabled;
    const pending = isWanted ? setTimeout(keepAlive, LAYOUT_DELAY) : undefined;
    return () => {
      clearTimeout(pending);
      hide();
    };
  }, [layoutState, keepAlive, hide]);
  useEffect(() => listenToPlayer({ "ad-clicked": keepAlive, "ad-tapped": keepAlive }), [keepAlive]);

  // An advert takes the touches itself, but the bar of a docked film is never hidden.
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
