import { DISPLAY_STATES, DisplayStateContext } from "@sunvale/foundation/contexts/sharedContexts";
import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusScopeContext } from "@sunvale/rendering/focus/Touchable";
import type { FocusElement } from "@sunvale/rendering/model";
import { ClickArea } from "@sunvale/rendering/views/ClickArea";
import {
  type ReactNode,
  type RefObject,
  useCallback,
  useContext,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from "react";
import { createHideTimer } from "../hideTimer";

interface VisibilityHandlerProps {
  /** The element that has the focus while the controls are hidden. */
  ref: RefObject<FocusElement | null>;
  /** Draws the controls. `keepAlive` shows them and restarts the timer that hides them. */
  children: (visible: boolean, keepAlive: () => void) => ReactNode;
  onTimeout?: () => void;
}

const noop = () => {};

/** Shows the controls at each key press, and hides them when they are not used. */
export function VisibilityHandler({ ref, children, onTimeout = noop }: VisibilityHandlerProps) {
  const display = useContext(DisplayStateContext.baseContext);
  const { displayState, setDisplayState, setResetHudTimer } = display;
  const [visible, setVisible] = useState(true);
  const [timer] = useState(createHideTimer);
  const whenHidden = useLatest(onTimeout);

  // Runs before the frame is painted, so that controls about to be hidden do not flash.
  useLayoutEffect(() => {
    if (displayState === DISPLAY_STATES.PLAYER) setVisible(false);
    if (displayState === DISPLAY_STATES.HUD) setVisible(true);
  }, [displayState]);

  const show = useCallback(() => {
    setVisible(true);
    timer.restart(() => {
      setVisible(false);
      whenHidden.current();
    });
  }, [timer]);

  const toggle = () => {
    if (visible) {
      setVisible(false);
      timer.stop();
    } else show();
  };

  useEffect(() => {
    setDisplayState(DISPLAY_STATES.HUD);
    setResetHudTimer(show);
    timer.restart(() => {
      setVisible(false);
      setDisplayState(DISPLAY_STATES.PLAYER);
    });
    return timer.stop;
  }, [show, timer, setDisplayState, setResetHudTimer]);
  useEffect(() => getHost().events.subscribe("onTvKeyDown", show), [show]);

  const content = children(visible, show);
  return isWeb() ? (
    <PageArea onClick={toggle} ref={ref}>
      {content}
    </PageArea>
  ) : (
    <Focusable id="transport-controls" onPress={toggle} ref={ref}>
      {() => content}
    </Focusable>
  );
}

interface PageAreaProps {
  ref: RefObject<FocusElement | null>;
  onClick: () => void;
  children: ReactNode;
}

/**
 * In browsers a click anywhere shows or hides the controls, as Enter does on devices, and the film's screen keeps
 * the focus.
 */
function PageArea({ ref, onClick, children }: PageAreaProps) {
  const scope = useContext(FocusScopeContext);
  useImperativeHandle<FocusElement | null, FocusElement | null>(ref, () => scope?.element ?? null, [
    scope,
  ]);
  return (
    <ClickArea onClick={({ isPrimary }) => isPrimary && onClick()} style={WHOLE_PAGE}>
      {children}
    </ClickArea>
  );
}

const WHOLE_PAGE = { position: "absolute", top: 0, left: 0, width: 1920, height: 1080 } as const;
