export interface ScrollTarget {
  index: number;
  animated?: boolean;
  /** Where in the free space the item goes: 0 at its start, 1 at its end. */
  viewPosition?: number;
  /** How far from there the item stands towards the end. */
  viewOffset?: number;
}

/** A place along the reading direction. */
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
