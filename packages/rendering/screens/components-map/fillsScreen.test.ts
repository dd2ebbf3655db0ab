/*
 * Checks when home counts as loaded on a screen 1080 high. Heights add up from the top to the
 * first unknown one: 700 + 500 suffices, 700 before a gap does not.
 */
import { expect, it } from "vitest";
import { fillsScreen } from "./ScreenLoadingMeasurements";

it.each([
  ["one component below the screen's end", [700, 500, undefined], 1080, true],
  ["components that leave room", [700, undefined, 500], 1080, false],
  ["all components, however small", [100, 100], 1080, true],
  ["some that have nothing to show", [0, 500, 0], 1080, true],
  ["nothing to show at all", [0, 0], 1080, false],
  ["no components", [], 1080, true],
])("home has loaded with %s", (_name, heights, screenHeight, expected) => {
  expect(fillsScreen(heights, screenHeight)).toBe(expected);
});
