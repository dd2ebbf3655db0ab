import { afterNextFrame } from "@sunvale/foundation/events/afterNextFrame";
import type { TrackHandle } from "@sunvale/rendering/focus/track/Track";
import type { RefObject } from "react";

/**
 * Scrolls a menu with more sections than fit: to the focused one, and back to the current one when the focus leaves
 * the menu.
 */
export function sectionsInSight(
  list: RefObject<Pick<TrackHandle, "scrollToIndex"> | null>,
  current: number,
  hasFocus: () => boolean,
) {
  const show = (index: number) => list.current?.scrollToIndex({ index, viewPosition: 0.5 });
  return {
    show,
    showCurrentOnceLeft: () =>
      afterNextFrame(() => {
        if (!hasFocus()) show(current);
      }),
  };
}
