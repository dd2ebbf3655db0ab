/*
 * Checks the height that the dots add to a rail and the choice of dots where a feed has more
 * places than the row has room for.
 */
import { expect, it } from "vitest";
import { dotsInRow, getIndicatorHeight } from "./Indicator";

it.each([
  { given: {}, height: 38 },
  { given: { height: 0 }, height: 0 },
  { given: { toggled: false }, height: 0 },
])("the dots take $height of a rail's height with $given", ({ given, height }) => {
  // The given values override these defaults, which add up to 15 + 8 + 15 = 38.
  const dots = { toggled: true, height: 8, marginTop: 15, marginBottom: 15, ...given };
  expect(getIndicatorHeight(dots)).toBe(height);
});

it.each([
  { count: 5, active: 4, drawn: [0, 1, 2, 3, 4] },
  { count: 300, active: 0, drawn: [0, 1, 2, 3, 4] },
  { count: 300, active: 150, drawn: [148, 149, 150, 151, 152] },
  { count: 300, active: 299, drawn: [295, 296, 297, 298, 299] },
])("a row for five dots shows place $active of $count", ({ count, active, drawn }) => {
  const dots = Array.from({ length: count }, (_, index) => index);
  // Five dots fit, as 59 / (6 + 5) is 5.36 and is rounded down.
  expect(dotsInRow(dots, active, 59, { width: 6, gutterWidth: 5 })).toEqual(drawn);
});
