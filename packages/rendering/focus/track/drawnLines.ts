/** A line is an item of a row or a column, or a whole row of a grid. */
export interface Lines {
  first: number;
  last: number;
}

interface Surroundings {
  /** The line that has the focus or had it last. */
  active: number;
  count: number;
  /** How many lines the screen shows. */
  perScreen: number;
  /** The number of further lines that are drawn on either side. */
  spare: number;
}

/** The lines to keep on the page: those on the screen, beginning with the active one, and some around them. */
export function findLines({ active, count, perScreen, spare }: Surroundings): Lines {
  const leading = Math.max(0, Math.min(active, count - perScreen));
  return {
    first: Math.max(0, leading - spare),
    last: Math.min(count, leading + perScreen + spare) - 1,
  };
}

export const holds = (lines: Lines, wanted: Lines): boolean =>
  lines.first <= wanted.first && lines.last >= wanted.last;

/** Lines that are already drawn stay for a while, since the viewer may turn back. */
export const moveLines = (drawn: Lines, wanted: Lines, slack: number): Lines => ({
  first: Math.min(wanted.first, Math.max(drawn.first, wanted.first - slack)),
  last: Math.max(wanted.last, Math.min(drawn.last, wanted.last + slack)),
});
