/*
 * Checks the row arithmetic with plain numbers and no screen: which rows are drawn next, how a
 * range changes with the columns, and whether padding and drawn rows add up to the list's full
 * length.
 */
import { expect, it } from "vitest";
import { nextRange, regrouped, roomAround, rowHeightIn } from "./rowRange";

/**
 * At the top, a view of 500 looks two screens ahead, to row 15, but one step adds at most four
 * rows.
 */
const ROWS = { step: 100, count: 50, atOnce: 4 };
const drawn = (from: number, to: number, reach = to) => ({ from, to, reach });
/** Five rows. */
const seenAt = (top: number) => ({ top, height: 500 });

it.each([
  ["more rows before they are seen, a few at once", drawn(0, 5), seenAt(0), drawn(0, 9)],
  ["none that are too far away", drawn(0, 15), seenAt(0), drawn(0, 15)],
  ["no more than there are", drawn(0, 48), seenAt(4500), drawn(0, 50)],
  [
    "those above and below, where a viewer comes back",
    drawn(20, 25, 50),
    seenAt(2000),
    drawn(16, 29, 50),
  ],
  ["at once what a jump leads to", drawn(20, 40, 50), seenAt(0), drawn(0, 5, 50)],
])("draws %s", (_name, before, seen, after) => {
  expect(nextRange(before, seen, ROWS)).toEqual(after);
});

it("a turned phone draws the entries that it drew before, in longer rows and back", () => {
  // Halving gives 2.5 to 6; the start is rounded down so that no entry is lost, hence 4 and not 5
  // on the way back.
  expect(regrouped(drawn(5, 12, 30), 3, 6)).toEqual(drawn(2, 6, 15));
  expect(regrouped(drawn(2, 6, 15), 6, 3)).toEqual(drawn(4, 12, 30));
});

it.each([drawn(0, 8, 8), drawn(3, 8, 20), drawn(0, 4, 20)])(
  "rows that are not drawn keep their room: %o",
  (rows) => {
    const [height, gutter] = [90, 10];
    const { paddingTop, paddingBottom } = roomAround(rows, { height, gutter });
    // The first row has no gutter above it.
    const own = (rows.to - rows.from) * (height + gutter) - (rows.from > 0 ? 0 : gutter);
    expect(paddingTop + own + paddingBottom).toBe(rows.reach * (height + gutter) - gutter);
    expect(rowHeightIn(own, rows, gutter)).toBe(height);
  },
);
