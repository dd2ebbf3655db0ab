import { useState } from "react";
import type { ControlsPlayerState } from "../model";
import { progressStateOf } from "./progressState";

interface ProgressOptions {
  playerState: ControlsPlayerState;
  remainingTimeDisplay: boolean;
  isSliding: boolean;
}

/**
 * The bar's values, and the function that sets the time to which the viewer drags it, or null for none. The bar
 * stays there until the player has reached that time, or it would jump back for a moment.
 */
export function useProgressState({
  playerState,
  remainingTimeDisplay,
  isSliding,
}: ProgressOptions) {
  const { currentTime } = playerState;
  const [dragged, setDragged] = useState<{ time: number | null; from: number | null }>();
  // Forgets the dragged time once the player has moved, or the bar would show it again when the film returns to the
  // same position.
  if (!isSliding && dragged && dragged.from !== currentTime) setDragged(undefined);
  const isHeld = isSliding || dragged?.from === currentTime;
  const time = isHeld && dragged ? dragged.time : null;
  const update = (to: number | null) => setDragged({ time: to, from: currentTime });
  return [progressStateOf(playerState, time, remainingTimeDisplay), update] as const;
}
