import { Dimensions } from "react-native";
import { expect, test, vi } from "vitest";
// The import names the file's ending, because pages have another one.
import { sharesScreen } from "./sharesScreen.ts";

test.each([
  ["a phone with system bars", [412, 915], [412, 843], false],
  ["a small phone that lies, with system bars", [640, 360], [592, 336], false],
  ["the upper half of a phone", [412, 915], [412, 440], true],
  ["two thirds of a tablet", [1280, 800], [845, 776], true],
])("%s", (_, screen, window, expected) => {
  const sizeOf = ([width = 0, height = 0]: number[]) => ({ width, height, scale: 1, fontScale: 1 });
  vi.spyOn(Dimensions, "get").mockReturnValue(sizeOf(screen));
  expect(sharesScreen(sizeOf(window))).toBe(expected);
});
