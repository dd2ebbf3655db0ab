/** Those of a row's cells that are drawn: from the first up to, not including, the end. */
export interface CellRange {
  first: number;
  end: number;
}

/** The cells that lie in a view of the row, or so many views before and behind it. */
export function rangeAt(
  { offset, viewWidth, step }: { offset: number; viewWidth: number; step: number },
  views: number,
): CellRange {
  const margin = viewWidth * views;
  return {
    first: Math.max(0, Math.floor((offset - margin) / step)),
    end: Math.ceil((offset + viewWidth + margin) / step),
  };
}

/** Whether all cells of another range are drawn, as far as there are so many. */
export const holds = (drawn: CellRange, { first, end }: CellRange, count: number) =>
  drawn.first <= first && drawn.end >= Math.min(end, count);

export const join = (one: CellRange, other: CellRange): CellRange => ({
  first: Math.min(one.first, other.first),
  end: Math.max(one.end, other.end),
});
