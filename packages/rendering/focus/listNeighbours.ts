import type { Direction } from "../model";

export interface ListShape {
  count: number;
  horizontal?: boolean;
  /** 1 for a column. */
  numColumns?: number;
  /** The last item of a row leads to the first one, and the other way round. */
  loop?: boolean;
}

/**
 * The index of the item beside another one, in reading order. It is "outside" at the list's edge, where the list's
 * own neighbour follows, and undefined below a full row when the last row is too short.
 */
export function findNeighbour(
  index: number,
  direction: Direction,
  { count, horizontal, numColumns, loop }: ListShape,
): number | "outside" | undefined {
  const last = count - 1;
  if (horizontal) {
    if (direction === "left") return index > 0 ? index - 1 : loop ? last : "outside";
    if (direction === "right") return index < last ? index + 1 : loop ? 0 : "outside";
    return "outside";
  }
  const columns = numColumns || 1;
  const column = index % columns;
  switch (direction) {
    case "up":
      return index < columns ? "outside" : index - columns;
    case "down":
      if (index - column + columns > last) return "outside";
      return index + columns <= last ? index + columns : undefined;
    case "left":
      return column === 0 ? "outside" : index - 1;
    case "right":
      return column === columns - 1 || index === last ? "outside" : index + 1;
  }
}
