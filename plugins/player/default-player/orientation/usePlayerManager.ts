import { isTV } from "@sunvale/host/platform";
import { useEffect, useRef } from "react";
import { listenToPlayer } from "../../core/controller/listenToPlayer";

interface Handlers {
  onClose: () => void;
  onEnded: () => void;
  onFullscreenPlayerWillPresent: () => void;
  onFullscreenPlayerWillDismiss: () => void;
  toggleLock: (event: { locked: boolean }) => void;
}

/**
 * Hears what the player is about to do, for as long as the component is drawn. A television is not turned:
 * closing a film there must not ask it to stand upright.
 */
export function usePlayerManager(handlers: Handlers): void {
  const latest = useRef(handlers);
  latest.current = handlers;

  useEffect(() => {
    if (isTV()) return;
    return listenToPlayer({
      close: () => latest.current.onClose(),
      ended: () => latest.current.onEnded(),
      onFullscreenPlayerWillPresent: () => latest.current.onFullscreenPlayerWillPresent(),
      onFullscreenPlayerWillDismiss: () => latest.current.onFullscreenPlayerWillDismiss(),
      toggleLock: (event) => latest.current.toggleLock(event),
    });
  }, []);
}
