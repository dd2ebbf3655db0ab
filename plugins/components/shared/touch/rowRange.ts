import type { VisibleArea } from "@sunvale/rendering/screens/touch/useVisibleArea";

/** A range of rows; `to` is not included. */
export interface RowRange {
  from: number;
  to: number;
}

/**
 * The drawn rows. `reach` is the number of rows that the list has room for: the viewer cannot scroll further than
 * rows have been drawn.
 */
export interface DrawnRows extends RowRange {
  reach: number;
}

type Seen = Pick<VisibleArea, "top" | "height">;

/** While the screen scrolls, rows are drawn this many screens before they are seen. */
const AHEAD = 2;

export const rowsIn = ({ top, height }: Seen, step: number, screensAround = 0): RowRange => ({
  from: Math.max(0, Math.floor((top - height * screensAround) / step)),
  to: Math.max(0, Math.ceil((top + height * (1 + screensAround)) / step)),
});

/**
 * The rows to draw next, a few more at each step, until all that may soon be visible are drawn. Drawn rows stay,
 * unless the viewer has jumped to a place without any.
 */
export function nextRange(
  drawn: DrawnRows,
  area: Seen,
  { step, count, atOnce }: { step: number; count: number; atOnce: number },
  ahead = AHEAD,
): DrawnRows {
  const within = ({ from, to }: RowRange) => ({ from, to: Math.min(to, count) });
  const seen = within(rowsIn(area, step));
  const hasJumped = seen.from < seen.to && (seen.to <= drawn.from || seen.from >= drawn.to);
  if (hasJumped) return { ...seen, reach: drawn.reach };
  const soon = within(rowsIn(area, step, ahead));
  const from = Math.min(drawn.from, Math.max(soon.from, drawn.from - atOnce));
  const to = Math.max(drawn.to, Math.min(soon.to, drawn.to + atOnce));
  return from === drawn.from && to === drawn.to
    ? drawn
    : { from, to, reach: Math.max(to, drawn.reach) };
}

/** The drawn rows within a list that got shorter; undefined when the list now ends before them. */
export function kept(rows: DrawnRows, count: number): DrawnRows | undefined {
  const { from, to, reach } = rows;
  if (from > 0 && from >= count) return undefined;
  const furthest = Math.max(to, count);
  return reach > furthest ? { from, to, reach: furthest } : rows;
}

/** The range of rows that holds the same entries when the number of columns changes. */
export function regrouped({ from, to, reach }: DrawnRows, before: number, now: number): DrawnRows {
  const share = before / now;
  return {
    from: Math.floor(from * share),
    to: Math.ceil(to * share),
    reach: Math.ceil(reach * share),
  };
}

interface Rows {
  height: number;
  gutter: number;
}

/** The room of the rows before and after the drawn ones. Each row but the first has a gutter above it. */
export const roomAround = ({ from, to, reach }: DrawnRows, { height, gutter }: Rows) => ({
  paddingTop: from > 0 ? from * (height + gutter) - gutter : 0,
  paddingBottom: Math.max(0, reach - to) * (height + gutter),
});

/** The height of one row, from the length of all rows in the range. */
export const rowHeightIn = (length: number, { from, to }: RowRange, gutter: number): number =>
  (length + (from > 0 ? 0 : gutter)) / (to - from) - gutter;
