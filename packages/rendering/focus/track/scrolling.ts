/** How far a list has moved towards its end; counted along the reading direction. */
export interface ScrollTarget {
  index: number;
  animated?: boolean;
  /** Where in the free space the item goes: 0 at its start, 1 at its end. */
  viewPosition?: number;
  /** Moves the item so far towards the end. */
  viewOffset?: number;
}

export interface Extent {
  start: number;
  length: number;
}

export interface TrackLengths {
  visible: number;
  content: number;
}

/** A list never shows more than its content. */
export const clampOffset = (offset: number, { visible, content }: TrackLengths): number =>
  Math.max(0, Math.min(offset, content - visible));

export function findOffset(
  { viewPosition = 0, viewOffset = 0 }: Omit<ScrollTarget, "index">,
  item: Extent,
  lengths: TrackLengths,
): number {
  const free = lengths.visible - item.length;
  const offset = Math.max(0, item.start - viewPosition * free) - viewOffset;
  return clampOffset(offset, lengths);
}
