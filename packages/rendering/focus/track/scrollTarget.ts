export interface ScrollTarget {
  index: number;
  animated?: boolean;
  /** The item's place in the free space: 0 at the start, 1 at the end. */
  viewPosition?: number;
  /** The distance from that place towards the end. */
  viewOffset?: number;
}

/** A position and a length along the reading direction. */
export interface Extent {
  start: number;
  length: number;
}

export interface Lengths {
  visible: number;
  content: number;
}

/** A list never moves beyond its content. */
export const clampOffset = (offset: number, { visible, content }: Lengths): number =>
  Math.max(0, Math.min(offset, content - visible));

export function findOffset(
  { viewPosition = 0, viewOffset = 0 }: Omit<ScrollTarget, "index">,
  { start, length }: Extent,
  lengths: Lengths,
): number {
  const aligned = Math.max(0, start - viewPosition * (lengths.visible - length));
  return clampOffset(aligned - viewOffset, lengths);
}
