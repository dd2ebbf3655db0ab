import { expect, test } from "vitest";
import { findTriggerTime } from "./playNext";

const NEVER = Number.MAX_SAFE_INTEGER;

test.each([
  ["a second before its countdown fits the end", 600, NEVER, 584],
  ["sooner when the film says so", 600, 100, 499],
  ["never in a film as short as the countdown", 16, NEVER, 0],
  ["never without a duration", 0, NEVER, 0],
])("the next film is offered %s", (_when, duration, overlayTrigger, expected) => {
  expect(findTriggerTime({ duration, totalDuration: 15, overlayTrigger })).toBe(expected);
});
