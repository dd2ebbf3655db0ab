import { expect, test } from "vitest";
import { liveProgressState, vodProgressState } from "./progressState";

test.each([
  [65, 3600, false, 65, ["01:05", "01:00:00"]],
  [65, 3600, true, 65, ["01:05", "-58:55"]],
  [65, 0, false, 0, ["00:00", "00:00"]],
])("a film at %s s of %s s, with what remains: %s", (time, duration, remains, value, texts) => {
  const { sliderValues, ...state } = vodProgressState(time, duration, remains);
  expect(state).toEqual({ time: texts, currentTime: value });
  expect(sliderValues).toEqual({ minimumValue: 0, maximumValue: duration || 9999, value });
});

test.each([
  [3, 0, ""],
  [6, -6, "-00:06"],
  [3600, -3600, "-01:00:00"],
  [4000, -3600, "-01:00:00"],
])("a live stream %s s behind its edge", (behind, value, text) => {
  const state = liveProgressState(-behind, 3600);
  expect(state.time).toEqual([text, ""]);
  expect(state.sliderValues).toEqual({ minimumValue: -3600, maximumValue: 0, value });
});
