import { expect, test } from "vitest";
import { getInflatedDataSourceUrl, getSearchContext } from "./inflation";

const id = { source: "entry", property: "id" };
const query = { source: "search", property: "term" };
const inflate = (source: string, mapping: Record<string, typeof id>, entry: object, search = "") =>
  getInflatedDataSourceUrl({
    source,
    mapping,
    contexts: { entry, screen: {}, search: getSearchContext(search, mapping) },
  });

test("an address is filled from its contexts, or stays as it is when a value is missing", () => {
  expect(inflate("/feed/{{id}}", { id }, { id: 42 })).toBe("/feed/42");
  expect(inflate("/feed/{{id}}", { id }, { id: "a/b" })).toBe("/feed/a%2Fb");
  expect(inflate("/feed/{{entry.id}}", {}, { id: 42 })).toBe("/feed/42");
  expect(inflate("/feed/{{id}}", { id }, {})).toBe("/feed/{{id}}");
  expect(inflate("/{{id}}/{{id}}", { id }, { id: 42 })).toBe("/{{id}}/{{id}}");
  expect(inflate("/feed", { id }, {})).toBe("/feed");
  expect(inflate("/find?q={{query}}", { query }, {}, "l'amour & co")).toBe(
    "/find?q=l%27amour%20%26%20co",
  );
});

test.each([
  ["star wars", "star%20wars"],
  ["star%20wars", "star%20wars"],
  ["Tom+%26+Jerry", "Tom+%26+Jerry"],
  ["שלום%20עולם", "שלום%20עולם"],
  ["100%", "100%25"],
  ["50%20 & more", "50%2520%20%26%20more"],
  ["a+b", "a%2Bb"],
])("the search text %s is encoded once", (text, encoded) => {
  expect(getSearchContext(text)).toEqual({ q: encoded });
  expect(getSearchContext(text, { query })).toEqual({ term: encoded });
});
