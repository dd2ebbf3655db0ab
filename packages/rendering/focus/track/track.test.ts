/*
 * Checks the arithmetic of a track, which lines are drawn and how far the list moves, with plain
 * numbers and no page.
 */
import { expect, test } from "vitest";
import { findLines, moveLines } from "./drawnLines";
import { findOffset } from "./scrollTarget";

test.each([
  ["the start of a rail", { active: 0, count: 500 }, { first: 0, last: 7 }],
  ["its middle", { active: 250, count: 500 }, { first: 247, last: 257 }],
  ["its end, which fills the screen", { active: 499, count: 500 }, { first: 492, last: 499 }],
  ["a rail shorter than the screen", { active: 1, count: 3 }, { first: 0, last: 2 }],
])("at %s only the cells around the viewer are drawn", (_place, { active, count }, lines) => {
  // For the end of the rail, the leading line is held back to 500 - 5 = 495, so the spare lines
  // begin at 492.
  expect(findLines({ active, count, perScreen: 5, spare: 3 })).toEqual(lines);
});

test("cells stay a little longer than they are needed", () => {
  const drawn = { first: 0, last: 9 };
  expect(moveLines(drawn, { first: 2, last: 12 }, 3)).toEqual({ first: 0, last: 12 });
  // Drawn lines stay up to 3 before the wanted 5, so 0 and 1 go and 2 is the first.
  expect(moveLines(drawn, { first: 5, last: 15 }, 3)).toEqual({ first: 2, last: 15 });
});

const lengths = { visible: 1000, content: 3000 };
const item = { start: 1200, length: 200 };

test.each([
  ["its start", {}, 1200],
  ["its middle", { viewPosition: 0.5 }, 800],
  ["its end", { viewPosition: 1 }, 400],
  ["a line below its top", { viewOffset: 300 }, 900],
  ["its start, though the item lies before it", { viewOffset: 5000 }, 0],
  ["its start, as far as the content reaches", { viewOffset: -5000 }, 2000],
])("an item is brought to the list's visible part: %s", (_place, place, offset) => {
  // For the middle, the free space is 1000 - 200 = 800, which gives 1200 - 0.5 * 800 = 800.
  expect(findOffset(place, item, lengths)).toBe(offset);
});
