import { expect, test } from "vitest";
import { formatTimeDisplay } from "./playTime";

test.each([
  [undefined, "00:00"],
  [0, "00:00"],
  [59.9, "00:59"],
  [3599, "59:59"],
  [3600, "01:00:00"],
  [3725, "01:02:05"],
  [37_230, "10:20:30"],
  [432_000, "120:00:00"],
])("%s seconds read %s", (seconds, expected) => {
  expect(formatTimeDisplay(seconds)).toBe(expected);
});
