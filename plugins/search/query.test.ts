/*
 * Pins down which characters the query filter keeps and which stack entries count as a search.
 */
import { expect, test } from "vitest";
import { hasSearchScreen, sanitizeQuery } from "./query";

test("what Apple's keyboard adds to a text is dropped, and what people write is kept", () => {
  // × (U+00D7) falls in a gap between the kept ranges, while ÷ (U+00F7) lies inside one.
  expect(sanitizeQuery("Él & Ü: 7 × 6 ÷ 2, שלום\u200f 🎬 Привет")).toBe(
    "Él & Ü: 7  6 ÷ 2, שלום\u200f  ",
  );
  expect(sanitizeQuery(7)).toBe("7");
});

test.each([
  [{ entry: { type: "kf_search_screen" } }, true],
  [{ screen: { type: "kf_search_screen" } }, true],
  [{ entry: { type: { value: "kf_search_screen" } } }, false],
  [{}, false],
])("%j is a search: %s", (state, expected) => {
  expect(hasSearchScreen({ key: "1", route: "/", action: "PUSH", state } as never)).toBe(expected);
});
