interface Start {
  initialOffset: number;
  paddingLeft: number;
  /** From the start of one cell to that of the next. */
  step: number;
  /** The feed may have got shorter since the viewer left. */
  count: number;
}

/** Where a recycling list starts: it wants a cell, and how far from that cell's place it shall stand. */
export function initialScroll({ initialOffset, paddingLeft, step, count }: Start) {
  if (initialOffset <= 0 || count === 0) return undefined;
  const initialScrollIndex = Math.min(count - 1, Math.floor(initialOffset / step));
  const viewOffset =
    Math.min(initialOffset, count * step) - initialScrollIndex * step - paddingLeft;
  return { initialScrollIndex, initialScrollIndexParams: { viewOffset } };
}
