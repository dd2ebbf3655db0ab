/*
 * Checks the automatic colours for light, dark, hexadecimal and absent backgrounds, and that a
 * configured indicator colour replaces that one colour alone.
 */
import { expect, it } from "vitest";
import { refreshColours } from "./refreshColours";

// White as "#ffffff" has no parentheses to read numbers from, so it gets the dark screen's
// colours.
it.each([
  ["rgba(255, 255, 255, 1)", { indicator: "gray", title: "gray", background: "white" }],
  ["rgba(0,0,0,1)", { indicator: "white", title: "white", background: "gray" }],
  ["#ffffff", { indicator: "white", title: "white", background: "gray" }],
  [undefined, { indicator: "white", title: "white", background: "gray" }],
])("pull to refresh stands out from %s", (screen_background_color, expected) => {
  expect(refreshColours({ screen_background_color })).toEqual(expected);
  const own = { screen_background_color, pull_to_refresh_indicator_color: "red" };
  expect(refreshColours(own)).toEqual({ ...expected, indicator: "red" });
});
