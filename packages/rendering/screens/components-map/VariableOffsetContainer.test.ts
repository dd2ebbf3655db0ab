/*
 * Traces offsets through a chain of moves, each taking the result of the one before, and checks
 * the numbers and the CSS that carries them.
 */
import { expect, it } from "vitest";
import { moveOffsets, startOffsets } from "./VariableOffsetContainer";

it("moves from where it stands, or from its start", () => {
  const way = { transitionDelay: 400, easing: "linear" };
  const start = startOffsets({ minHeight: 1080 }, 300);
  expect(start.styles).toEqual({ minHeight: 1080, transform: "translate3d(0px, 300px, 0)" });
  const up = { direction: "vertical", offset: -400 } as const;
  // Two relative moves add up: 300 - 400 - 400 = -500.
  const twice = moveOffsets(moveOffsets(start, way, up), way, up);
  expect(twice).toMatchObject({ verticalOffset: -500, horizontalOffset: 0 });
  const both = moveOffsets(twice, way, { direction: "both", offset: 10 });
  expect(both).toMatchObject({
    verticalOffset: -490,
    horizontalOffset: 10,
    styles: {
      minHeight: 1080,
      transition: "all 400ms linear",
      transform: "translate3d(10px, -490px, 0)",
    },
  });
  // With `relative: false` both axes count from 0, so the horizontal offset falls from 10 to 0
  // although only the vertical one is named.
  const back = { direction: "vertical", offset: 300, relative: false, animated: false } as const;
  expect(moveOffsets(both, way, back)).toMatchObject({
    verticalOffset: 300,
    horizontalOffset: 0,
    styles: { transition: "none 400ms linear" },
  });
});
