/*
 * Tests the pure functions that decide which children a group has and which entries each of them
 * gets. Small builders make children, groups and feeds, and ranges shortens each share to its
 * first and last id. The first block covers repetition, focus ids, the empty state and paging; the
 * second covers the limits in splitFeed and the reuse of earlier records.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import type { OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { describe, expect, it } from "vitest";
import {
  focusIdOf,
  generateRepeatableUIComponents,
  getEmptyGroup,
  hasPagination,
  splitFeed,
} from "./groupData";

/**
 * The type doubles as the id, so two children of one type share an id just as copies do.
 */
const child = (component_type: string, item_limit?: unknown): UIComponentRecord => ({
  id: component_type,
  component_type,
  rules: { item_limit },
});
const HEADER = child("group-info-kf");
const rail = (limit?: unknown) => child("horizontal_list_kf", limit);
const grid = (limit?: unknown) => child("grid-kf", limit);

const group = (ui_components: UIComponentRecord[], rules = {}): UIComponentRecord => ({
  id: "group",
  component_type: "group-kf",
  rules,
  ui_components,
});

const feed = (count: number): OrvoPipesData => ({
  loading: false,
  data: { entry: Array.from({ length: count }, (_, id) => ({ id })) },
});

/** The ids of each child's entries, from the first to the last. */
const ranges = (children: UIComponentRecord[], data: OrvoPipesData) =>
  splitFeed(children, data).map((share) => {
    // Entry ids are numbers from 0, and a missing or empty share is written as "none".
    const ids = share?.data?.entry?.map(({ id }) => id) ?? [];
    return ids.length ? `${ids[0]}-${ids.at(-1)}` : "none";
  });

describe("a group's children", () => {
  it("repeats the last ones until the entries are used up", () => {
    // The limits 10 and "6" add up to 16, which leaves 24 of the 40 entries. The pattern of the
    // last two children takes 16 per round, so ceil(24 / 16) = 2 rounds are added.
    const children = generateRepeatableUIComponents(
      group([HEADER, rail(10), grid("6")], {
        repeat_pattern_type: "last",
        repeat_num_of_components: 2,
      }),
      40,
    );
    expect(children.map(({ component_type }) => component_type)).toEqual([
      "group-info-kf",
      ...["horizontal_list_kf", "grid-kf", "horizontal_list_kf", "grid-kf"],
      ...["horizontal_list_kf", "grid-kf"],
    ]);
    // The header gets the whole feed and uses none of it up. The last rail finds 8 entries instead
    // of 10, and the grid after it finds none.
    expect(ranges(children, feed(40))).toEqual([
      ...["0-39", "0-9", "10-15", "16-25", "26-31", "32-39", "none"],
    ]);
  });

  it("gives each copy of a child its own focus id", () => {
    // After the first 10 of 25 entries, 15 are left, so two copies follow. The original keeps its
    // plain id, and the copies add their position.
    const children = generateRepeatableUIComponents(
      group([rail(10)], { repeat_pattern_type: "all" }),
      25,
    );
    expect(children.map((each, position) => focusIdOf(children, each, position))).toEqual([
      "horizontal_list_kf",
      "horizontal_list_kf-1",
      "horizontal_list_kf-2",
    ]);
  });

  it("repeats nothing that would take no entries", () => {
    // A rail without a limit counts as 0 in the capacity, so no number of copies could be worked
    // out from it.
    const children = generateRepeatableUIComponents(
      group([rail()], { repeat_pattern_type: "all" }),
      25,
    );
    expect(children).toHaveLength(1);
  });

  it("draws the empty state's children without the lists", () => {
    const empty = child("empty_group_component");
    expect(getEmptyGroup(group([HEADER, empty, rail(10)]))).toEqual([HEADER, empty]);
    // The empty state's child is left out before positions are counted, so the rail is at 1 here
    // although it is configured third.
    const loadsPages = hasPagination(group([HEADER, empty, rail(10)]));
    expect([0, 1, 2].filter(loadsPages)).toEqual([1]);
  });
});

describe("splitFeed", () => {
  it.each([
    {
      name: "a child without a limit takes the rest",
      limits: [2, undefined, 3],
      expected: ["0-1", "2-9", "none"],
    },
    {
      name: "a limit of 0 takes everything and moves nothing",
      limits: [2, 0, 3],
      expected: ["0-1", "0-9", "2-4"],
    },
    { name: "a limit may be a text", limits: ["4", "4"], expected: ["0-3", "4-7"] },
    {
      name: "what follows a limit that is no number gets nothing",
      limits: ["x", 3],
      expected: ["0-9", "none"],
    },
  ])("$name", ({ limits, expected }) => {
    // A missing limit moves the start to infinity and a text like "x" makes it NaN. In both cases
    // the next child's start is no longer finite, and it gets an empty share.
    expect(ranges(limits.map(rail), feed(10))).toEqual(expected);
  });

  it("keeps the record of a child whose entries stayed the same", () => {
    // The first rail takes entries 0 to 9 and the second takes 10 and 11, so an entry added at the
    // end changes the second share alone.
    const first = feed(12);
    const children = [rail(10), rail()];
    const before = splitFeed(children, first);
    const entries = first.data?.entry ?? [];
    const after = splitFeed(
      children,
      { ...first, data: { entry: [...entries, { id: "new" }] } },
      before,
    );
    // Compared by identity, because an unchanged record is what saves the child from being drawn
    // again.
    expect(after[0]).toBe(before[0]);
    expect(after[1]).not.toBe(before[1]);
  });
});
