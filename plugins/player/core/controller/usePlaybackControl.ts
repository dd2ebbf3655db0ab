import {
  DisplayStateContext,
  PlayerContentContext,
} from "@sunvale/foundation/contexts/sharedContexts";
import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useContext, useEffect, useLayoutEffect, useRef, useState } from "react";
import type { PlayerId, PlayheadUpdate } from "../model";
import { listenToPlayer } from "./listenToPlayer";
import { createPlaybackControl } from "./playbackControl";

interface PlaybackOptions {
  item: FeedEntry;
  mode: VideoModalMode;
  isModal: boolean;
  checkPlayNext: (update: PlayheadUpdate) => void;
  endFilm: (close: () => void) => void;
}

/** The control of one player, for as long as that is drawn. */
export function usePlaybackControl(playerId: PlayerId, options: PlaybackOptions) {
  const navigator = useNavigation();
  const { setDisplayState } = useContext(DisplayStateContext.baseContext);
  const { setPlayerContent } = useContext(PlayerContentContext.baseContext);
  const surroundings = { ...options, navigator, setDisplayState, setPlayerContent };
  const latest = useRef(surroundings);
  latest.current = surroundings;
  const [control] = useState(() => createPlaybackControl(playerId, () => latest.current));

  useEffect(() => listenToPlayer(control.events), [control]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each film is started once
  useEffect(control.startFilm, [options.item.id]);
  useEffect(control.open, []);
  useLayoutEffect(() => control.leave, [control]);
  useBackHandler(control.onBack);
  return control;
}
