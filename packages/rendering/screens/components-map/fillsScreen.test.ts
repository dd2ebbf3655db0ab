import { expect, it } from "vitest";
import { fillsScreen } from "./ScreenLoadingMeasurements";

it.each([
  ["one component below the screen's end", [700, 500, 0], 1080, true],
  ["components that leave room", [700, 0, 0], 1080, false],
  ["all components, however small", [100, 100], 1080, true],
  ["no components", [], 1080, true],
])("home has loaded with %s", (_name, heights, screenHeight, expected) => {
  expect(fillsScreen(heights, screenHeight)).toBe(expected);
});
