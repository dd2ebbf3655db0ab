import type { KeptPlace } from "./keptPlaces";
import { DRAWN_FIRST } from "./screenListProps";

/** The items of a list that are drawn, from `from` to the one before `to`. */
export interface DrawnRange {
  from: number;
  to: number;
}

/** A new screen opens with its first items; a screen to which the viewer returns, with the items that they saw. */
export function firstRange(place: KeptPlace | undefined, height: number): DrawnRange {
  const { offset = 0, lengths = [] } = place ?? {};
  let top = 0;
  const seen = lengths.map((length) => {
    const isSeen = top + length > offset && top < offset + height;
    top += length;
    return isSeen;
  });
  const from = seen.indexOf(true);
  return from < 0
    ? { from: 0, to: Math.max(DRAWN_FIRST, lengths.length) }
    : { from, to: seen.lastIndexOf(true) + 1 };
}

export const widened = ({ from, to }: DrawnRange): DrawnRange => ({
  from: Math.max(0, from - 1),
  to: to + 1,
});
