/*
 * Checks a row's offset with the rows above it measured, partly measured or not measured.
 */
import { expect, test } from "vitest";
import { rowOffset } from "./rowGeometry";

test.each([
  ["the first one, whatever stands above", [], 0, 0],
  ["one below rows that are measured", [200, 250.4], 2, 590],
  ["one that held arrows reach before those above are measured", [200, undefined, 300], 5, 1500],
  ["one while nothing is measured", [], 1, undefined],
])("a row's place: %s", (_row, heights, row, offset) => {
  // For row 5 the gaps borrow the height above: 100 + 2 * 220 + 3 * 320 = 1500.
  expect(rowOffset(heights, row, { gutter: 20, headerOffset: 100 })).toBe(offset);
});
