import { isTV } from "@sunvale/host/platform";
import { useEffect, useRef } from "react";
import type { PlayerManagerEvents } from "../../core/events";
import { playerManager } from "../../core/playerManager";

const EVENTS = {
  onClose: "close",
  onEnded: "ended",
  onFullscreenPlayerWillPresent: "onFullscreenPlayerWillPresent",
  onFullscreenPlayerWillDismiss: "onFullscreenPlayerWillDismiss",
  toggleLock: "toggleLock",
} as const;

type Handler<Name extends keyof typeof EVENTS> = (
  ...payload: PlayerManagerEvents[(typeof EVENTS)[Name]]
) => void;

type Handlers = { [Name in keyof typeof EVENTS]: Handler<Name> };

/**
 * Hears what the player is about to do, for as long as the component is drawn. A television is not turned:
 * closing a film there must not ask it to stand upright.
 */
export function usePlayerManager(handlers: Handlers): void {
  const latest = useRef(handlers);
  latest.current = handlers;

  useEffect(() => {
    if (isTV()) return;
    const bind = <Name extends keyof Handlers>(name: Name) => {
      const handler: Handler<Name> = (...payload) => latest.current[name](...payload);
      playerManager.on(EVENTS[name], handler);
      return () => playerManager.removeHandler(EVENTS[name], handler);
    };
    const unbind = (Object.keys(EVENTS) as (keyof Handlers)[]).map(bind);
    return () => {
      for (const end of unbind) end();
    };
  }, []);
}
