import { expect, it } from "vitest";
import { getIndicatorHeight } from "./Indicator";

it.each([
  { given: {}, height: 38 },
  { given: { height: 0 }, height: 0 },
  { given: { toggled: false }, height: 0 },
])("the dots take $height of a rail's height with $given", ({ given, height }) => {
  const dots = { toggled: true, height: 8, marginTop: 15, marginBottom: 15, ...given };
  expect(getIndicatorHeight(dots)).toBe(height);
});
