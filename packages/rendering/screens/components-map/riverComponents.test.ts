/*
 * Checks how anchor points, scroll targets and feed addresses are found in plain component
 * records. The tests share a header, a rail and a group that holds both, each with its own anchor,
 * so the number that comes back shows which record was chosen.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { describe, expect, it } from "vitest";
import {
  findScrollTarget,
  getContentAnchorPoint,
  getFeedUrl,
  getFirstComponentAnchorPoint,
  isLikeNumber,
  withoutHiddenComponents,
} from "./riverComponents";

/**
 * The id equals the type, which is why a lookup by `group-kf` finds the group.
 */
const component = (
  component_type: string,
  anchor?: unknown,
  ui_components?: UIComponentRecord[],
): UIComponentRecord => ({
  id: component_type,
  component_type,
  styles: { component_anchor_point_y: anchor },
  ui_components,
});

const HEADER = component("group-info-kf", 40);
const RAIL = component("horizontal_list_kf", "300");
const GROUP = component("group-kf", 10, [HEADER, RAIL]);

describe("the first anchor point", () => {
  it.each([
    ["passes over headers", [HEADER, RAIL], 300],
    ["lies inside a group", [GROUP, RAIL], 300],
    ["is missing without a component", [HEADER], undefined],
    ["is missing when it is empty", [component("grid-kf", "")], undefined],
    ["is the top for a screen picker", [component("screen-picker-kf-tv", 200)], 0],
  ])("%s", (_name, components, expected) => {
    expect(getFirstComponentAnchorPoint(components)).toBe(expected);
  });
});

// The group's empty string is not like a number, so the search goes on to its second child, the
// rail with 300.
it.each([
  ["a header", HEADER, 40],
  ["what stands below the header of a group", component("group-kf", "", [HEADER, RAIL]), 300],
  ["the theme", component("grid-kf", ""), undefined],
])("has a component of Apple TV stand where %s wants it", (_name, each, expected) => {
  expect(getContentAnchorPoint(each)).toBe(expected);
});

it("places a group by the child that asks", () => {
  // Inner index 1 is the rail, so its 300 counts and not the group's own 10.
  expect(findScrollTarget([HEADER, GROUP], "group-kf", 1)).toEqual({ index: 1, anchorPoint: 300 });
  expect(findScrollTarget([HEADER, GROUP], "gone", 0)).toEqual({
    index: -1,
    anchorPoint: undefined,
  });
});

it("drops only components that hide without data and can get none; the others keep their feeds", () => {
  const hiding = (id: string, source?: string) => ({
    ...RAIL,
    id,
    data: { source },
    rules: { hide_component_if_data_is_empty: true },
  });
  const source = (name: string) => ({ content: { src: `https://a.example/${name}` } });
  // Matched by position: `a` has only a page address and `e` has no entry, so both go. `c` stays
  // for its own source and `favourites` for its type.
  const entry = [source("page"), source("fetchData?b"), {}, source("fetchData?d")];
  const favourites = { ...hiding("favourites"), data: { type: "FAVOURITES" } };
  const all = [
    hiding("a"),
    hiding("b"),
    hiding("c", "https://a.example"),
    RAIL,
    hiding("e"),
    favourites,
  ];
  const { components, feed } = withoutHiddenComponents(all, { entry });
  // The feed loses its first entry together with `a`, so index 0 now gives the address that
  // belongs to `b`.
  expect(components.map(({ id }, index) => [id, getFeedUrl(feed, index)])).toEqual([
    ["b", "https://a.example/fetchData?b"],
    ["c", null],
    [RAIL.id, "https://a.example/fetchData?d"],
    ["favourites", null],
  ]);
});

it("knows numbers by their digits", () => {
  expect([12, "12", "", "12a", "-1", "1.5"].map(isLikeNumber)).toEqual([
    ...[true, true, false, false, false, false],
  ]);
});
