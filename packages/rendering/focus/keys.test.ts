/*
 * Checks how a remote's native codes become page keys, and how an event is matched by name or
 * number and given a direction.
 */
import { expect, test } from "vitest";
import { directionHelper, KEYS, keyCode, keyEventMapper } from "./keys";

test.each([
  [19, "ArrowUp", 38],
  [20, "ArrowDown", 40],
  [21, "ArrowLeft", 37],
  [22, "ArrowRight", 39],
  [23, "Enter", 13],
  [66, "EnterKeyboard", 66],
  [4, "Back", 8],
  [82, "None", 0],
])("the remote's key %i is %s", (native, code, number) => {
  expect(keyEventMapper(native)).toEqual({ code, keyCode: number });
});

test("a key matches by its name or by its number, never by what both lack", () => {
  // Name and number disagree here: 40 matches ArrowDown, yet the direction follows the name.
  const event = keyCode({ code: "ArrowUp", keyCode: 40 });
  expect(event.matchesAny("Enter", KEYS.ArrowDown)).toBe(true);
  expect(event.matches("ArrowUp")).toBe(true);
  expect(event.direction()?.value).toBe("up");
  // An event's missing number is not looked up from its name, so 77 meets undefined.
  expect(keyCode({ code: "m" }).matches({ keyCode: 77 })).toBe(false);
  expect(keyCode({ code: "Enter", keyCode: 13 }).direction()).toBeNull();
  expect(keyCode(keyEventMapper(66)).matches(KEYS.Enter)).toBe(false);
});

// A name outranks the number, and without a direction the axis is y.
test.each([
  [{ keyCode: "39" }, "right", "x"],
  [{ code: "ArrowDown", keyCode: 39 }, "down", "y"],
  [{ code: "KeyA", keyCode: 39 }, undefined, "y"],
])("%o points %s", (event, value, axis) => {
  expect(directionHelper(event)).toEqual({
    value,
    axis,
    isHorizontal: axis === "x",
    isVertical: axis === "y",
  });
});
