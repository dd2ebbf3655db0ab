/*
 * Checks the index that each arrow key leads to from a place in a row, a grid or a column,
 * including edges and gaps.
 */
import { expect, test } from "vitest";
import { findNeighbour, type ListShape } from "./listNeighbours";

/**
 * A horizontal list ignores numColumns, so up and down lead outside.
 */
const row: ListShape = { count: 3, horizontal: true, numColumns: 4 };
const loop: ListShape = { ...row, loop: true };
/**
 * The rows are 0 to 3, 4 to 7 and 8 to 9. Below 6 would be 10, which does not exist although a
 * last row does, hence undefined.
 */
const grid: ListShape = { count: 10, numColumns: 4 };
/**
 * Only horizontal lists loop.
 */
const column: ListShape = { count: 2, loop: true };
const out = "outside";

test.each<[string, ListShape, number, (number | string | undefined)[]]>([
  ["the first of a row", row, 0, [out, out, out, 1]],
  ["the last of a row", row, 2, [out, out, 1, out]],
  ["the first of a row whose ends meet", loop, 0, [out, out, 2, 1]],
  ["the last of a row whose ends meet", loop, 2, [out, out, 1, 0]],
  ["the middle of a grid", grid, 5, [1, 9, 4, 6]],
  ["a cell above the gap in the last row", grid, 6, [2, undefined, 5, 7]],
  ["the last column of a grid", grid, 7, [3, undefined, 6, out]],
  ["the start of the last row", grid, 8, [4, out, out, 9]],
  ["the last cell of a grid", grid, 9, [5, out, 8, out]],
  ["the top of a column", column, 0, [out, 1, out, out]],
  ["the end of a column", column, 1, [0, out, out, out]],
])("%s knows its neighbours", (_place, shape, index, [up, down, left, right]) => {
  const around = (direction: "up" | "down" | "left" | "right") =>
    findNeighbour(index, direction, shape);
  expect([around("up"), around("down"), around("left"), around("right")]).toEqual([
    up,
    down,
    left,
    right,
  ]);
});
