import { expect, test } from "vitest";
import {
  feedReducer,
  orvoPipesClear,
  orvoPipesNextFeedRequestComplete,
  orvoPipesRequestComplete,
  orvoPipesRequestFail,
  orvoPipesRequestStart,
} from "./feeds";
import type { FeedSlice } from "./model";

const URL = "https://feeds.example/films";
const film = (id: string, title = id) => ({ id, title, extensions: { tags: [id] } });

test("a feed stays on show while it is asked for again, and through a failure", () => {
  let state = feedReducer({}, orvoPipesRequestStart(URL, { silentRefresh: true }));
  expect(state[URL]).toEqual({ url: URL, loading: true, data: null });

  const data = { id: "films", entry: [film("a")] };
  state = feedReducer(state, orvoPipesRequestComplete(URL, data, { riverId: "home" }));
  expect(state[URL]).toEqual({ url: URL, loading: false, data, riverId: "home" });

  state = feedReducer(state, orvoPipesRequestStart(URL, { silentRefresh: true }));
  expect(state[URL]).toEqual({ url: URL, loading: false, data });
  expect(feedReducer(state, orvoPipesRequestStart(URL))[URL]).toMatchObject({
    loading: true,
    data,
  });

  state = feedReducer(state, orvoPipesRequestFail(URL, "gone"));
  expect(state[URL]).toEqual({ url: URL, loading: false, error: "gone", data });
});

test("the next page joins the feed, without what is there already", () => {
  const first = { title: "Films", entry: [film("a"), film("b")], next: "/2" };
  const second = { id: "2", entry: [film("b"), film("b", "another"), film("c")], next: "/3" };
  let state = feedReducer({}, orvoPipesRequestComplete(URL, first));
  state = feedReducer(state, orvoPipesNextFeedRequestComplete(URL, second));
  expect(state[URL]?.data).toEqual({
    id: "2",
    title: "Films",
    entry: [film("a"), film("b"), film("b", "another"), film("c")],
    next: "/3",
  });
  state = feedReducer(state, orvoPipesNextFeedRequestComplete(URL, { title: "Page 3", entry: [] }));
  expect(state[URL]?.data).toMatchObject({ title: "Films", next: undefined });
});

test("entries that come back unchanged stay the same objects", () => {
  const load = (state: FeedSlice, entry: ReturnType<typeof film>[]) =>
    feedReducer(state, orvoPipesRequestComplete(URL, { entry }));
  const first = load({}, [film("a"), film("b")]);
  const same = load(first, [film("a"), film("b")]);
  expect(same[URL]?.data).toBe(first[URL]?.data);

  const changed = load(first, [film("b", "new"), film("a")]);
  expect(changed[URL]?.data?.entry?.[0]).toEqual(film("b", "new"));
  expect(changed[URL]?.data?.entry?.[1]).toBe(first[URL]?.data?.entry?.[0]);
});

test("clearing empties one feed, and all of them when it names none that is there", () => {
  const other = { url: "/b", loading: false, data: {} };
  const state = { [URL]: { url: URL, loading: false, data: {}, riverId: "home" }, "/b": other };
  expect(feedReducer(state, orvoPipesClear(URL))).toEqual({
    [URL]: { url: URL, loading: false, data: null },
    "/b": other,
  });
  expect(feedReducer(state, orvoPipesClear())).toEqual({});
  expect(feedReducer(state, orvoPipesClear("/unknown"))).toEqual({});
});
