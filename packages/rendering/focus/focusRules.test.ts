/*
 * Checks the search for a way on its own, without a manager: each case sketches a graph, asks for
 * one element and lists the ids the focus should pass through. The cases cover which neighbour
 * stands in for an element that refuses, and how far inside the search goes for a key and for a
 * program.
 */
import { expect, test } from "vitest";
import type { FocusOptions } from "../model";
import { findWay } from "./focusRules";
import { createGraph, type ElementSketch } from "./testing/graph";

/**
 * Down into group tries header first, which refuses, then rail and its first cell. Up to header
 * finds it refusing too and goes on to its upper neighbour, above.
 */
const group: Record<string, ElementSketch> = {
  above: { down: "group" },
  group: { up: "above", down: "below", contents: ["header", "rail"] },
  header: { up: "above", down: "rail", disableFocus: true },
  rail: { up: "header", down: "below", contents: ["cell", "next"] },
  cell: { up: "header", down: "below", right: "next" },
  next: { left: "cell" },
  below: { up: "group" },
};

// Vacancy counts only for keys: with b vacant and c beside it inside a, a key gets a, c and a
// program gets a, b.
test.each<{
  rule: string;
  elements: Record<string, ElementSketch>;
  target: string;
  /**
   * A direction stands for a key; an initial direction only chooses the neighbours to try. With
   * neither, down comes before right: a has nothing below and leads right to b, which leads down
   * to c.
   */
  options?: FocusOptions;
  /**
   * Ids from the outermost to the one that keeps the focus. Elements that refused are left out,
   * and the list is empty once the search finds only visited neighbours.
   */
  way: string[];
}>([
  { rule: "an open element", elements: { a: {} }, target: "a", way: ["a"] },
  {
    rule: "the next one along the key's direction",
    elements: {
      a: { left: "b", down: "d", disableFocus: true },
      b: { left: "c", down: "d", blockFocus: true },
      c: {},
      d: {},
    },
    target: "a",
    options: { direction: "left" },
    way: ["c"],
  },
  {
    rule: "the next one along the initial direction",
    elements: { a: { right: "b", down: "c", disabled: true }, b: {}, c: {} },
    target: "a",
    options: { initialFocusDirection: "right" },
    way: ["b"],
  },
  {
    rule: "downwards, else to the right, without a direction",
    elements: {
      a: { right: "b", disableFocus: true },
      b: { right: "a", down: "c", disableFocus: true },
      c: {},
    },
    target: "a",
    way: ["c"],
  },
  {
    rule: "nobody, where all around refuse",
    elements: { a: { right: "b", disableFocus: true }, b: { right: "a", disableFocus: true } },
    target: "a",
    options: { direction: "right" },
    way: [],
  },
  {
    rule: "through a group, past its header, to a cell",
    elements: group,
    target: "group",
    options: { direction: "down" },
    way: ["group", "rail", "cell"],
  },
  {
    rule: "what lies above a header",
    elements: group,
    target: "header",
    options: { direction: "up" },
    way: ["above"],
  },
  {
    rule: "what lies beyond an element with nothing to focus inside, for a key",
    elements: { a: { up: "b", contents: ["header"] }, header: { disableFocus: true }, b: {} },
    target: "a",
    options: { direction: "up" },
    way: ["b"],
  },
  {
    rule: "the first that can show it, for a key",
    elements: { a: { contents: ["b", "c"] }, b: { isVacant: true }, c: {} },
    target: "a",
    options: { direction: "down" },
    way: ["a", "c"],
  },
  {
    rule: "the one that comes first although it is still empty, for a program",
    elements: { a: { contents: ["b", "c"] }, b: { isVacant: true }, c: {} },
    target: "a",
    way: ["a", "b"],
  },
  {
    rule: "the element itself until its content comes, for a program",
    elements: { a: { down: "b", contents: [] }, b: {} },
    target: "a",
    way: ["a"],
  },
])("the focus goes to $rule", ({ elements, target, options, way }) => {
  const { get } = createGraph(elements);
  expect(findWay(get(target), options).map(({ props }) => props.id)).toEqual(way);
});
