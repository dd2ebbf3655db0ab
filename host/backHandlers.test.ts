/*
 * Checks that a throwing handler of Back is reported once and that the remaining one still
 * answers.
 */
import { expect, test, vi } from "vitest";
import { createBackHandlers } from "./backHandlers";

test("a plugin's handler that fails leaves Back to the others", () => {
  const report = vi.spyOn(console, "error").mockReturnValue();
  const handlers = createBackHandlers();
  const goBack = vi.fn(() => true);
  handlers.add(goBack);
  // Added last, so emit, which goes backwards, meets it before goBack.
  handlers.add(() => {
    throw new Error("broken");
  });
  expect(handlers.emit()).toBe(true);
  expect(goBack).toHaveBeenCalledOnce();
  expect(report).toHaveBeenCalledOnce();
});
