import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect, useLayoutEffect, useState } from "react";
import type { PlayerId } from "../model";
import { listenToPlayer } from "./listenToPlayer";
import { createPlaybackControl, type Surroundings } from "./playbackControl";

/** Connects the playback control of one player to its component's life. */
export function usePlaybackControl(playerId: PlayerId, options: Omit<Surroundings, "navigator">) {
  const navigator = useNavigation();
  const latest = useLatest({ ...options, navigator });
  const [control] = useState(() => createPlaybackControl(playerId, () => latest.current));

  useEffect(() => listenToPlayer(control.events), [control]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each film is started once
  useEffect(control.startFilm, [options.item.id]);
  useEffect(control.open, []);
  useLayoutEffect(() => control.leave, [control]);
  useBackHandler(control.onBack);
  return control;
}
