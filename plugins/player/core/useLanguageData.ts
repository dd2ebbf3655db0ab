/*
 * Keeps a component's copy of a player's tracks in step with `playerManager`: it reads them on
 * mount and again at each `tracksChanged`.
 */
import { dequal } from "dequal";
import { useContext, useEffect, useState } from "react";
import type { TracksState } from "./model";
import { PlayerStateContext } from "./PlayerStateContext";
import { playerManager } from "./playerManager";

/** The languages of the player around the component; null until they are known. */
export function useLanguageData(): TracksState | null {
  const { playerId } = useContext(PlayerStateContext);
  const [tracks, setTracks] = useState<TracksState | null>(null);

  useEffect(() => {
    const refresh = () => {
      const known = playerManager.getTracksState(playerId) || null;
      // Returning the held object for equal content lets React skip the redraw and keeps the
      // identity stable for effects that depend on it.
      setTracks((held) => (dequal(held, known) ? held : known));
    };
    // Tracks may be known before this handler is added, and no event would announce them again.
    refresh();
    playerManager.on("tracksChanged", refresh);
    return () => void playerManager.removeHandler("tracksChanged", refresh);
  }, [playerId]);

  return tracks;
}
