import { isTV } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect } from "react";
import { listenToPlayer } from "../../core/controller/listenToPlayer";

interface Handlers {
  onClose: () => void;
  onEnded: () => void;
  onFullscreenPlayerWillPresent: () => void;
  onFullscreenPlayerWillDismiss: () => void;
  toggleLock: (event: { locked: boolean }) => void;
}

/**
 * Subscribes to events of the player that change the orientation. Does nothing on televisions, where closing a film
 * must not request portrait.
 */
export function usePlayerManager(handlers: Handlers): void {
  const latest = useLatest(handlers);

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
