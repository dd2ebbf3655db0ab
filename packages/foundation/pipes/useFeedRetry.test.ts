/*
 * Checks which part of a feed slice findMissing picks for another request, by comparing the
 * address of the record it returns.
 */
import { expect, test } from "vitest";
import { createError } from "../http/failures";
import type { OrvoPipesData } from "./model";
import { findMissing } from "./useFeedRetry";

/**
 * The table expects a 503 to count as a failure that may pass, and a 404 as a refusal that is
 * final.
 */
const busy = createError(503, "busy");
const refused = createError(404, "missing");

const record = (url: string, members: Partial<OrvoPipesData>) => ({
  [url]: { url, loading: false, data: null, ...members },
});

test.each([
  ["a feed that never came", record("films", { error: busy }), "films"],
  ["a feed that was refused", record("films", { error: refused }), undefined],
  ["a feed that could not be refreshed", record("films", { error: busy, data: {} }), undefined],
  [
    "a next page that did not come",
    { ...record("films", { data: { next: "more" } }), ...record("more", { error: busy }) },
    "more",
  ],
  [
    "a next page that was refused",
    { ...record("films", { data: { next: "more" } }), ...record("more", { error: refused }) },
    undefined,
  ],
  ["a feed that was not asked for", {}, undefined],
])("the part that is requested again of %s", (_, feeds, expected) => {
  // Without a third argument the age is unknown, so no feed here counts as outdated.
  expect(findMissing(feeds, "films")?.url).toBe(expected);
});
