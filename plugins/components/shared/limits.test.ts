/*
 * Runs the same limits over 20 entries in rows and in a rail, to pin down where the two agree and
 * where they differ.
 */
import { describe, expect, it } from "vitest";
import { limitEntries } from "../horizontal-list/railRules";
import { itemLimitForData } from "./entries";

const ENTRIES = Array.from({ length: 20 }, (_, id) => ({ id }));

describe("a component's own limit of entries", () => {
  // A limit of 2.5 leaves 2 entries, as slice drops the fraction. With -3 the rows see no limit,
  // while the rail keeps 20 - 3 = 17.
  it.each([
    { limit: 8, rows: 8, rail: 8 },
    { limit: "8", rows: 8, rail: 8 },
    { limit: 2.5, rows: 2, rail: 2 },
    { limit: 0, rows: 20, rail: 20 },
    { limit: "", rows: 20, rail: 20 },
    { limit: "all", rows: 20, rail: 20 },
    { limit: undefined, rows: 20, rail: 20 },
    { limit: -3, rows: 20, rail: 17 },
  ])("of $limit leaves $rows entries in rows, and $rail in a rail", ({ limit, rows, rail }) => {
    expect(itemLimitForData(ENTRIES, limit)).toHaveLength(rows);
    expect(limitEntries(ENTRIES, limit)).toHaveLength(rail);
  });
});
