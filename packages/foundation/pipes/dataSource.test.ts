/*
 * Checks how a component's data becomes the address of its feed, and how its limit rule is read.
 * The first test runs a table of data and expected addresses against one entry and a host whose
 * system is "android".
 */
import type { ComponentDataSource } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { itemLimit } from "./componentRules";
import { resolveDataSource } from "./dataSource";

// The id 7 of the entry fills the template. A service type turns a bare id into an address but
// leaves a full one alone. Body parameters join the address only for a POST, so { a: 1 } without a
// method changes nothing.
test("a component's data names its feed by address, template or id", () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const mapping = { id: { source: "entry", property: "id" } };
  const cases: [ComponentDataSource | null, string | undefined][] = [
    [{ source: "https://a.example/films" }, "https://a.example/films"],
    [{ source: "https://a.example/{{id}}", mapping }, "https://a.example/7"],
    [{ type: "FAVOURITES" }, "FAVOURITES"],
    [
      { type: "KESTOVA_COLLECTION", source: 123 },
      "kestova://fetchData?type=KESTOVA_COLLECTION&collectionId=123",
    ],
    [
      { type: "KESTOVA_CATEGORY", source: "9" },
      "kestova://fetchData?type=KESTOVA_CATEGORY&categoryId=9&platform=android",
    ],
    [{ type: "KESTOVA_COLLECTION", source: "https://a.example/c" }, "https://a.example/c"],
    [{ type: "KESTOVA_COLLECTION" }, undefined],
    [
      { source: "https://a.example/search", method: "POST", bodyParams: { genre: "Drama" } },
      "https://a.example/search#%7B%22genre%22%3A%22Drama%22%7D",
    ],
    [{ source: "https://a.example/films", bodyParams: { a: 1 } }, "https://a.example/films"],
    [null, undefined],
  ];
  for (const [data, url] of cases) {
    expect(resolveDataSource(data, { entry: { id: 7 }, screen: null, query: "" }).url).toBe(url);
  }
});

// A text that is no number gives 0, which hides every entry, whereas undefined leaves the feed
// whole.
test("a limit counts as a text or a number, and the number 0 is none", () => {
  const limits = [undefined, "", false, 0, "0", "3", 3, "many"].map((item_limit) =>
    itemLimit({ rules: { item_limit } }),
  );
  expect(limits).toEqual([undefined, undefined, undefined, undefined, 0, 3, 3, 0]);
});
