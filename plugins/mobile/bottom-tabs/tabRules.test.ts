/*
 * Checks the width of a tab on phones and tablets, at both limits and for an empty bar.
 */
import { expect, test } from "vitest";
import { calculateTabWidth } from "./tabRules";

// Twenty tabs on 1024 points would get 51.2 each and are raised to 80.
test.each([
  ["a phone's tabs share its width, whatever the limit", 40, 375, 5, false, 75],
  ["a tablet's tabs are no wider than 180", null, 1024, 5, true, 180],
  ["or than their limit, even one that is a text", "120", 1024, 4, true, 120],
  ["nor narrower than 80", null, 1024, 20, true, 80],
  ["a bar without tabs has a width for them all the same", null, 375, 0, false, 375],
])("%s", (_, maxTabWidth, width, count, isTablet, expected) => {
  expect(calculateTabWidth(maxTabWidth, width, count, isTablet)).toBe(expected);
});
