export interface Lines {
  first: number;
  last: number;
}

interface Surroundings {
  /** The line that has the focus, or had it last. */
  active: number;
  count: number;
  /** How many lines the screen shows. */
  perScreen: number;
  /** How many lines are drawn beyond those, on either side. */
  spare: number;
}

/** The lines that must be on the page around the active one, which stands at the start of the visible ones. */
export function findLines({ active, count, perScreen, spare }: Surroundings): Lines {
  const firstVisible = Math.max(0, Math.min(active, count - perScreen));
  return {
    first: Math.max(0, firstVisible - spare),
    last: Math.min(count - 1, firstVisible + perScreen - 1 + spare),
  };
}

export const includes = (lines: Lines, wanted: Lines): boolean =>
  lines.first <= wanted.first && lines.last >= wanted.last;

/** Lines that are drawn stay a little longer: the viewer may turn back. */
export const moveLines = (drawn: Lines, wanted: Lines, slack: number): Lines => ({
  first: Math.min(wanted.first, Math.max(drawn.first, wanted.first - slack)),
  last: Math.max(wanted.last, Math.min(drawn.last, wanted.last + slack)),
});
