/*
 * Part rows count by their share, and an exact fit is enough: 3.5 rows are 700 high with 2.5
 * gutters of 10, which fills 725 but not 726.
 */
import { expect, it } from "vitest";
import { fillsGrid } from "./useForceLoadNextPage";

it.each([
  ["four rows", 8, 800, true],
  ["four rows of a higher grid", 8, 900, false],
  ["three rows and a half", 7, 725, true],
  ["a little less than that", 7, 726, false],
])("%s of 200 with gutters of 10", (_name, itemsCount, gridHeight, expected) => {
  const size = { numColumns: 2, itemsCount, gutterHeight: 10 };
  expect(fillsGrid(size, 200, gridHeight)).toBe(expected);
});
