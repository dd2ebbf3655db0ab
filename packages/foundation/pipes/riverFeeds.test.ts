import { expect, test } from "vitest";
import type { StoreDispatch } from "../store/appStore";
import {
  getDatasourceUrl,
  ignoreComponentsWithClearCacheFlag,
  loadDatasources,
  riverIsCurrentRoute,
} from "./riverFeeds";

test("a river loads early those feeds that need nothing but an address", () => {
  const urlOf = getDatasourceUrl({
    navigator: { screenData: { id: "from the navigator" } },
    entryContext: { id: 7 },
    searchContext: "",
    screenContext: null,
  });
  const source = "/{{id}}";
  const from = (context: string) => ({ id: { source: context, property: "id" } });
  expect(urlOf({ data: { source, mapping: from("entry") } })).toBe("/7");
  expect(urlOf({ data: { source, mapping: from("screen") } })).toBe("/from%20the%20navigator");
  expect(urlOf({ data: { source: "/lists", method: "POST" } })).toBeUndefined();
  expect(urlOf({ data: { type: "FAVOURITES" } })).toBeUndefined();
  expect(urlOf({})).toBeUndefined();

  const rules = [true, "true", false].map((clear_cache_on_reload) => ({
    rules: { clear_cache_on_reload },
  }));
  expect(ignoreComponentsWithClearCacheFlag(rules)).toEqual(rules.slice(1));
  expect(riverIsCurrentRoute("home", "/river/home")).toBe(true);
  expect(riverIsCurrentRoute("home", "/river/homes")).toBe(false);
});

test("the feeds of a chunk are asked for together, the next chunk when all have answered", async () => {
  const answers: (() => void)[] = [];
  const dispatch = (() => new Promise<void>((resolve) => answers.push(resolve))) as StoreDispatch;
  const loading = loadDatasources([["/1", "/2"], ["/3"]], "home", dispatch);
  expect(answers).toHaveLength(2);
  answers[1]?.();
  await Promise.resolve();
  expect(answers).toHaveLength(2);
  answers[0]?.();
  await expect.poll(() => answers).toHaveLength(3);
  answers[2]?.();
  await loading;
});
