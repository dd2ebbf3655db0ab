/*
 * Checks the plain functions behind links, without drawing anything: reading a URL, finding or
 * building an entry, choosing a screen, and deciding what a "present" link does. One small layout
 * serves the screen lookups, and loaded feeds are passed in as objects, so nothing here waits for
 * a request. The last test covers how a link run ends, which is the one part with state.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import type { Rivers } from "@sunvale/foundation/store/model";
import { describe, expect, it, vi } from "vitest";
import { createLinkRun } from "./linkRun";
import { parseUrl } from "./linkUrls";
import { formatEntry, getEntry, getTypeMappedScreen } from "./openLink";
import { decidePresentation } from "./presentLink";

const screen = (id: string): LayoutScreen => ({ id, type: "general_content" });
/**
 * Each key equals the id of its screen, so an expected id also shows which key was looked up.
 * "gone" is left out on purpose: the tests use it for a missing screen.
 */
const RIVERS: Rivers = { home: { ...screen("home"), home: true }, details: screen("details") };

describe("parseUrl", () => {
  // The sources show how far decoding may go. The third row from the end of the encoded ones is
  // escaped twice and needs two rounds. With `q=a%26b` it has to stop after one, since another
  // round would turn `%26` into an ampersand and split the value. `100%25` becomes `100%`, which
  // cannot be decoded again and is kept.
  it.each([
    ["a host in capitals", "sunvale://Present?screen_id=home", "present", { screen_id: "home" }],
    [
      "escaped ampersands",
      "sunvale://open?id=7&amp;type=video",
      "open",
      { id: "7", type: "video" },
    ],
    ["a repeated key", "sunvale://open?tag=a&tag=b&tag=c", "open", { tag: ["a", "b", "c"] }],
    [
      "an encoded source",
      "sunvale://present?data_source=https%253A%252F%252Fa.example%252Ff",
      "present",
      { data_source: "https://a.example/f" },
    ],
    [
      "a source with an encoded value",
      `sunvale://present?data_source=${encodeURIComponent("https://a.example/f?q=a%26b")}`,
      "present",
      { data_source: "https://a.example/f?q=a%26b" },
    ],
    [
      "a source that cannot be decoded",
      "sunvale://present?data_source=100%25",
      "present",
      { data_source: "100%" },
    ],
    ["nothing at all", "", "", {}],
  ])("reads %s", (_name, url, host, query) => {
    expect(parseUrl(url)).toMatchObject({ host, query });
  });
});

describe("a link to an entry", () => {
  // A string, a number and an id with a slash: a link carries only text, so 2 has to be found by
  // "2", and "c/1" by its escaped form.
  const ENTRIES = [{ id: "a" }, { id: 2 }, { id: "c/1" }];
  // Positions count from one, so "3" is the last entry, while "0" falls back to the first. An id
  // without a match finds nothing rather than the first entry.
  it.each([
    [{ id: "2" }, 2],
    [{ id: "c%2F1" }, "c/1"],
    [{ id: "gone" }, undefined],
    [{ position: "3" }, "c/1"],
    [{ position: "0" }, "a"],
    [{}, "a"],
  ])("finds %o", (query, id) => {
    expect(getEntry(query, ENTRIES)?.id).toBe(id);
  });

  it("makes the entry itself when there is no feed", () => {
    // `screen_id` steers the link and is dropped, while the type moves out of the plain members
    // into an object of its own.
    expect(formatEntry({ id: "7", type: "video", screen_id: "details", title: "A film" })).toEqual({
      id: "7",
      title: "A film",
      extensions: { id: "7", title: "A film" },
      type: { value: "video" },
    });
  });

  it("knows the screen of a type, as far as the layout has it", () => {
    // "film" is mapped, but to a screen outside the layout, which must give null just like an
    // unknown type.
    const types = { series: { screen_id: "details" }, film: { screen_id: "gone" } };
    expect(getTypeMappedScreen("series", RIVERS, types)?.id).toBe("details");
    expect(getTypeMappedScreen("film", RIVERS, types)).toBeNull();
    expect(getTypeMappedScreen(undefined, RIVERS, null)).toBeNull();
  });
});

describe("a link to a screen", () => {
  // The third link also shows the precedence: `link_url` wins over `screen_id`, which then only
  // sets the entry's `screen_type`. The last keeps `%26` inside its address.
  it.each([
    { query: { screen_id: "details" }, expected: { kind: "open", data: { id: "details" } } },
    { query: { data_source: "https://a.example" }, expected: { kind: "wait" } },
    {
      query: { rivers_configuration_id: "summer" },
      expected: { kind: "reload", layoutId: "summer" },
    },
    {
      query: { link_url: "https%3A%2F%2Fa.example", screen_id: "details" },
      expected: {
        kind: "open",
        data: { link: { href: "https://a.example" }, screen_type: "details" },
      },
    },
    {
      query: { link_url: "https://a.example/?next=b%26c" },
      expected: { kind: "open", data: { link: { href: "https://a.example/?next=b%26c" } } },
    },
  ])("decides $query", ({ query, expected }) => {
    expect(decidePresentation(query, RIVERS, { feed: null })).toMatchObject(expected);
  });

  // The id is compared as text but handed on in its own type. `resumeLastUpdate` has to disappear,
  // and the link's "90" replaces the 5 as a string.
  it.each(["7", 7])("hands the entry %o the moment to resume at", (id) => {
    const feed = { entry: [{ id, extensions: { a: 1, resumeTime: 5, resumeLastUpdate: 9 } }] };
    const query = { data_source: "x", entry_id: "7", resumeTime: "90" };
    expect(decidePresentation(query, {}, { feed })).toEqual({
      kind: "open",
      data: { id, extensions: { a: 1, resumeTime: "90" } },
    });
  });

  // Each row leaves the decision by a different way out. The last one throws while decoding "%",
  // and the exception itself becomes the reason.
  it.each([
    [
      "a screen that the layout lacks",
      { screen_id: "gone" },
      undefined,
      "\u0441an not proceed this URL",
    ],
    ["a feed that failed", { data_source: "x" }, "offline", "offline"],
    ["an entry of no feed", { entry_id: "7" }, undefined, "it names nothing to present"],
    ["an address that cannot be decoded", { link_url: "%" }, undefined, expect.any(URIError)],
  ])("gives up on %s", (_name, query, error, reason) => {
    expect(decidePresentation(query, RIVERS, { feed: null, error })).toEqual({
      kind: "fail",
      reason,
    });
  });
});

it("ends a link once, and not at all after the viewer gave up on it", () => {
  const onFinish = vi.fn();
  const { finish } = createLinkRun({ url: "sunvale://quiz", onFinish });
  finish();
  finish();
  expect(onFinish).toHaveBeenCalledOnce();
  // The second run shares the spy, so a count that stays at one proves that the abandoned run
  // never called it.
  const left = createLinkRun({ url: "sunvale://quiz", onFinish });
  left.abandon();
  left.finish();
  expect(onFinish).toHaveBeenCalledOnce();
});
