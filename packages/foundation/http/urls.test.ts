/*
 * Checks that addresses are split, extended and shortened as text, with each result written out in
 * full so that a change in encoding, order or fragment fails.
 */
import { expect, test } from "vitest";
import { dropUrlParams, replaceUrlParams, splitUrl } from "./urls";

test("an address is taken apart as the platform that requests it does", () => {
  // The host ends at the first "/", "?", "#" or backslash and starts after the last "@" before
  // that. Port 443 is dropped for https, while 8080 stays for http.
  const cases = {
    "HTTPS://Feeds.example:443/a/b?x=1#top": ["https", "Feeds.example", "/a/b", "x=1"],
    "https://feeds.example@evil.example/": ["https", "evil.example", "/", ""],
    "https://evil.example\\@feeds.example/": ["https", "evil.example", "\\@feeds.example/", ""],
    "http://127.0.0.1:8080?x=1": ["http", "127.0.0.1:8080", "", "x=1"],
    "pipesv2://continue-watching": ["pipesv2", "continue-watching", "", ""],
  };
  for (const [url, [scheme, host, path, query]] of Object.entries(cases)) {
    expect(splitUrl(url)).toEqual({ scheme, host, path, query });
  }
  expect(splitUrl("/films")).toBeNull();
});

test("parameters are added to and dropped from whatever the address holds", () => {
  const added = replaceUrlParams("https://a.example/f?x=1#top", {
    q: "l'été & co",
    none: null,
    deep: [1],
    since: new Date(0),
  });
  expect(added).toBe(
    "https://a.example/f?x=1&q=l'%C3%A9t%C3%A9%20%26%20co&deep=%5B1%5D&since=1970-01-01T00%3A00%3A00.000Z#top",
  );
  expect(dropUrlParams(["ctx"], "https://a.example/f?ctx=abc&x=1#top")).toBe(
    "https://a.example/f?x=1#top",
  );
  // When no pair is left, the "?" goes too.
  expect(dropUrlParams(["ctx"], "https://a.example/f?ctx=abc")).toBe("https://a.example/f");
});

test("a parameter replaces the one with its name, and the rest of the address stays unchanged", () => {
  // The first ctx hands its place to the new value, and user, which the address lacks, comes after
  // the last pair.
  const params = { user: "a b", ctx: "new", none: undefined };
  expect(replaceUrlParams("https://a.example/f?tag=1&ctx=old&tag=2&ctx=older#top", params)).toBe(
    "https://a.example/f?tag=1&ctx=new&tag=2&user=a%20b#top",
  );
  expect(replaceUrlParams("https://a.example/f", {})).toBe("https://a.example/f");
});
