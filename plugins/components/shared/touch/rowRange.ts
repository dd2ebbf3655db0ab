import type { VisibleArea } from "@sunvale/rendering/screens/touch/useVisibleArea";

/** Rows of a list: from one up to, not including, another. */
export interface RowRange {
  from: number;
  to: number;
}

/** Those that are drawn, and how many keep their room: the viewer scrolls no faster than rows are drawn. */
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
 * The rows to draw next, on the way to all that the viewer may see soon. Those that are drawn stay, unless the
 * viewer has jumped to where there are none.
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

/** What is left of them in a list that got shorter; nothing where the viewer was. */
export function kept(rows: DrawnRows, count: number): DrawnRows | undefined {
  const { from, to, reach } = rows;
  if (from > 0 && from >= count) return undefined;
  const furthest = Math.max(to, count);
  return reach > furthest ? { from, to, reach: furthest } : rows;
}

/** The same entries in rows of another length. */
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

/** What the rows before and behind the drawn ones take. Each row but the first has its gutter above it. */
export const roomAround = ({ from, to, reach }: DrawnRows, { height, gutter }: Rows) => ({
  paddingTop: from > 0 ? from * (height + gutter) - gutter : 0,
  paddingBottom: Math.max(0, reach - to) * (height + gutter),
});

/** How high one of these rows is, when all of them take so much. */
export const rowHeightIn = (length: number, { from, to }: RowRange, gutter: number): number =>
  (length + (from > 0 ? 0 : gutter)) / (to - from) - gutter;
