/*
 * Checks that only a text beginning with Latin letters gets direction marks.
 */
import { expect, it } from "vitest";
import { markForRTL } from "./TextElement";

it.each([
  ["TV סרטים", "\u200FTV\u202C סרטים"],
  ["סרטים TV", "סרטים TV"],
  ["4K סרטים", "4K סרטים"],
])("has %s start where Hebrew does", (text, marked) => {
  expect(markForRTL(text)).toBe(marked);
});
