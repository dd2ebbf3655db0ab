interface Start {
  initialOffset: number;
  padding: number;
  /** The distance between the starts of two neighbouring cells. */
  step: number;
  /** The feed may have got shorter since the viewer left. */
  count: number;
}

/** The first cell and offset for a recycling list, which takes an index and the distance from that cell's place. */
export function initialScroll({ initialOffset, padding, step, count }: Start) {
  if (initialOffset <= 0 || count === 0) return undefined;
  const initialScrollIndex = Math.min(count - 1, Math.floor(initialOffset / step));
  const viewOffset = Math.min(initialOffset, count * step) - initialScrollIndex * step - padding;
  return { initialScrollIndex, initialScrollIndexParams: { viewOffset } };
}
