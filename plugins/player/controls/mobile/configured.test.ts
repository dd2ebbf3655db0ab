import { expect, test } from "vitest";
import { actionButtonsOf, isLiveSeekingAllowed } from "./configured";
import { shadeStops } from "./layers/shade";

test.each([
  [" favourites ,downloads, share", ["favourites", "downloads"]],
  ["favourites", ["favourites"]],
  [null, [""]],
])("%j has the buttons %j", (configured, expected) => {
  expect(actionButtonsOf(configured)).toEqual(expected);
});

test.each([
  [300, 299, false, false],
  ["300", 300, false, true],
  [300, 3600, true, false],
  [300, null, false, false],
  [undefined, null, false, true],
])("from %j s on, a live stream of %s s, cast: %s, can be sought: %s", (...row) => {
  const [minimum, seekableDuration, isCasting, expected] = row;
  expect(isLiveSeekingAllowed(minimum, { seekableDuration, isCasting })).toBe(expected);
});

test.each([
  ["rgba(255, 0, 0, 1)", "255, 0, 0"],
  ["", "0,0,0"],
  ["#ff0000", "0,0,0"],
])("a shade of %j", (color, tone) => {
  expect(shadeStops(color).map((stop) => stop.color)).toEqual(
    [0.8, 0.5, 0.5, 0.8].map((alpha) => `rgba(${tone}, ${alpha})`),
  );
});
