/*
 * Checks which endpoint key, if any, is found for a URL, by running a table of addresses against
 * one small set of endpoints.
 */
import { expect, test } from "vitest";
import { findEndpointForUrl } from "./endpoints";

const get = { method: "get" } as const;
/**
 * Several keys can match one address: "/user/lists" fits both the bare host and "/user/", and the
 * longer key wins whatever their order here.
 */
const ENDPOINTS = {
  "https://feeds.example": get,
  "https://feeds.example/user/": get,
  "https://feeds.example/events": { method: "post" },
  "https://cloud.example/?resource=Lane": get,
  "pipesv2://continue-watching": get,
} as const;

// Without a method a row is looked up as "get". So "/films" is served by the bare host, but as
// "post" it has no endpoint, because only "/events" takes that.
test("a request goes only where the endpoints say, and the most exact of them serves it", () => {
  const served: [url: string, key: string | undefined, method?: string][] = [
    ["https://feeds.example/films?page=2", "https://feeds.example"],
    ["https://FEEDS.example:443", "https://feeds.example"],
    ["https://feeds.example/user/lists", "https://feeds.example/user/"],
    ["https://feeds.example/events/1", "https://feeds.example/events", "post"],
    ["https://feeds.example/films", undefined, "post"],
    ["https://cloud.example/?page=2&resource=Lane", "https://cloud.example/?resource=Lane"],
    ["https://cloud.example/?resource=Other", undefined],
    ["pipesv2://continue-watching", "pipesv2://continue-watching"],
    ["pipesv2://continue-watching-too", undefined],
    ["https://feeds.example.evil.example/films", undefined],
    ["https://feeds.example@evil.example/films", undefined],
    ["http://feeds.example/films", undefined],
    ["https://feeds.example:8443/films", undefined],
    ["https://feeds.example/user/../films", undefined],
    ["https://feeds.example/user/%2E%2e/films", undefined],
    ["https://feeds.example/user\\..\\films", undefined],
    ["https://feeds.example/user/.\t./films", undefined],
    ["https://feeds.example/user/.\n.", undefined],
    ["https://feeds.example/user/.. ", undefined],
    ["https://feeds.example/user/..films?from=/../", "https://feeds.example/user/"],
  ];
  for (const [url, key, method] of served) {
    // The URL is compared along with the key so that a failure shows which row it was.
    expect([url, findEndpointForUrl(url, ENDPOINTS, method)]).toEqual([url, key]);
  }
  // Having no endpoints at all is allowed and serves nothing.
  expect(findEndpointForUrl("https://feeds.example", null)).toBeUndefined();
});
