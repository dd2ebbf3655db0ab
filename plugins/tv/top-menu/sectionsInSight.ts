import { afterNextFrame } from "@sunvale/foundation/events/afterNextFrame";
import type { TrackHandle } from "@sunvale/rendering/focus/track/Track";
import type { RefObject } from "react";

/** A menu may have more sections than fit: it shows the focused one, and the current one again once left. */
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
