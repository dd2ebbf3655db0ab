/*
 * Checks which views leanTree drops and which it must keep. The first table expects a smaller
 * tree, the second an equal one. The label that each cell ends with gives the part under test a
 * neighbour.
 */
import { expect, it } from "vitest";
import type { CellElementSpec, StyleRecord } from "./cellConfiguration";
import { leanTree } from "./leanTree";
import { text, view } from "./specs";

const label = text({ color: "white" });
const cell = (style: StyleRecord, ...parts: CellElementSpec[]) => view(style, ...parts, label);
/**
 * Lies over the cell with a border colour but no width, so borderTopWidth decides in each row
 * whether anything shows.
 */
const cover = { position: "absolute", top: 0, bottom: 0, flex: 1, borderTopColor: "red" };

// In the last row flex may go because the frame is the only child; next to a label, as in the
// second table, it must stay.
it.each<[string, CellElementSpec, CellElementSpec]>([
  ["an edge without a width", cell({}, view({ ...cover, borderTopWidth: 0 })), cell({})],
  ["a group around one text", cell({}, view({ flexDirection: "column" }, label)), cell({}, label)],
  ["a frame without a width", view({}, view({ flex: 1, borderRadius: 6 }, label)), cell({})],
])("a cell does without %s", (_part, tree, lean) => {
  expect(leanTree(tree)).toEqual(lean);
});

it.each<[string, CellElementSpec]>([
  ["an edge that shows", cell({}, view({ ...cover, borderTopWidth: 2 }))],
  ["an empty place", cell({}, view({ flex: 1 }))],
  ["a background", cell({}, view({ backgroundColor: "red" }, label))],
  ["a group in a row", cell({ flexDirection: "row" }, view({ flexDirection: "column" }, label))],
  ["a group that takes what is left", cell({}, view({ flex: 1 }, label))],
  ["the measure of what lies on it", cell({}, view({}, view({ ...cover, borderTopWidth: 2 })))],
])("a cell keeps %s", (_part, tree) => {
  expect(leanTree(tree)).toEqual(tree);
});
