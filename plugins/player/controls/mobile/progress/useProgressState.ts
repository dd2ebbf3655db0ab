import { useState } from "react";
import type { ControlsPlayerState } from "../model";
import { progressStateOf } from "./progressState";

interface ProgressOptions {
  playerState: ControlsPlayerState;
  remainingTimeDisplay: boolean;
  isSliding: boolean;
}

/**
 * What the bar shows, and the operation that takes the time to which the viewer drags it, or null for none. The bar
 * stays there until the player has followed, or it would jump back for a moment.
 */
export function useProgressState({
  playerState,
  remainingTimeDisplay,
  isSliding,
}: ProgressOptions) {
  const { currentTime } = playerState;
  const [dragged, setDragged] = useState<{ time: number | null; from: number | null }>();
  // Once the player has moved on, the drag is over, also when the film comes by the same place again.
  if (!isSliding && dragged && dragged.from !== currentTime) setDragged(undefined);
  const isHeld = isSliding || dragged?.from === currentTime;
  const time = isHeld && dragged ? dragged.time : null;
  const update = (to: number | null) => setDragged({ time: to, from: currentTime });
  return [progressStateOf(playerState, time, remainingTimeDisplay), update] as const;
}
