/*
 * Checks how specs become elements filled from an entry, and the small readers for labels, ratios,
 * heights and durations. Some tree tests go through an adapter, so that sharing, the choice of a
 * state and the bindings run together. The tests of colours and bindings call the inner functions
 * directly, where identity and errors can be seen without the steps before them.
 */
import { describe, expect, it } from "vitest";
import type { CellConfiguration, CellElementSpec } from "./cellConfiguration";
import { getAspectRatio, getDurationInMinutes, getHeight, getLabel } from "./cellUtils";
import {
  configInflater,
  defaultDataAdapter,
  hasElementsSpecificViewType,
  resolveColor,
} from "./inflate";

/**
 * The type "video" has no trees in CELL, so the adapter has to fall back to the default content
 * type.
 */
const ENTRY = {
  id: 7,
  title: "The lighthouse",
  type: { value: "video" },
  extensions: { brand_color: "#123456" },
  media_group: [
    { type: "image", media_item: [{ key: "poster", src: "https://a.example/p.webp" }] },
    {
      type: "thumbnail",
      media_item: [{ key: "thumbnail-small", src: "https://a.example/s.webp" }],
    },
  ],
};

/**
 * Only two states have trees, and the image lies inside a view, so that both the fallback between
 * states and the search through children have something to do.
 */
const CELL: CellConfiguration = {
  content_types: {
    default: {
      states: {
        default: [
          {
            type: "View",
            style: { flex: 1 },
            elements: [
              { type: "Text", data: [{ func: "path", args: ["title"], propName: "label" }] },
              {
                type: "Image",
                data: [
                  { func: "image_src_from_media_item", args: ["poster"], propName: "uri" },
                  {
                    func: "image_src_from_media_item",
                    args: ["thumbnail-small"],
                    propName: "placeholderImage",
                  },
                ],
              },
            ],
          },
        ],
        focused: [{ type: "FocusableView" }],
      },
    },
  },
};

describe("a view tree", () => {
  const adapt = defaultDataAdapter(CELL);

  it("is filled from the entry", () => {
    const [view] = adapt({ entry: ENTRY });
    expect(view?.elements?.map(({ props }) => props)).toEqual([
      { label: "The lighthouse" },
      { uri: "https://a.example/p.webp", placeholderImage: "https://a.example/s.webp" },
    ]);
  });

  it("has a tree for each state, and the plain one for those without", () => {
    const type = (state: "focused" | "selected") => adapt({ entry: ENTRY, state })[0]?.type;
    expect([type("focused"), type("selected")]).toEqual(["FocusableView", "View"]);
    // The image is one level down, so this holds only if the search goes into the children.
    expect(hasElementsSpecificViewType("Image")(adapt({ entry: ENTRY }))).toBe(true);
  });

  it("takes colours from the entry, and reuses a style without them", () => {
    const plain = { backgroundColor: "transparent", color: "#fff" };
    // Compares identity, not content: an equal copy would fail here.
    expect(resolveColor(ENTRY, plain)).toBe(plain);
    // The width stays as it is, because only keys with "color" in them are looked up in the entry.
    const branded = { backgroundColor: "extensions.brand_color", width: 2 };
    expect(resolveColor(ENTRY, branded)).toEqual({ backgroundColor: "#123456", width: 2 });
  });
});

it("gives a focused cell what it shares with the plain one, so that only the rest is drawn anew", () => {
  // Each call makes new records, so the two trees have nothing in common until the adapter
  // compares them.
  const tree = (color: string): CellElementSpec => ({
    type: "View",
    style: { borderColor: color },
    elements: [
      { type: "Text", data: [{ func: "path", args: ["title"], propName: "label" }] },
      { type: "Text", style: { color } },
    ],
  });
  const states = { default: [tree("#000")], focused: [tree("#fff")] };
  const adapt = defaultDataAdapter({ content_types: { default: { states } } });
  const [plain] = adapt({ entry: ENTRY });
  // Must be the same entry object, since filled elements are kept per entry.
  const [focused] = adapt({ entry: ENTRY, state: "focused" });
  expect(focused?.style).toMatchObject({ borderColor: "#fff" });
  // The title is equal in both trees and becomes one spec, hence one element. The second text
  // differs in its colour and stays apart.
  expect(focused?.elements?.[0]).toBe(plain?.elements?.[0]);
  expect(focused?.elements?.[1]).not.toBe(plain?.elements?.[1]);
});

it("lets what comes from the entry win over fixed properties, and refuses a binding without a function", () => {
  // Bindings run in order and write to the same property: the 1 replaces the fixed 3, then the 2
  // replaces the 1.
  const data = [
    { func: () => 1, propName: "lines" },
    { func: () => 2, propName: "lines" },
  ];
  const inflate = configInflater(ENTRY);
  expect(inflate({ type: "Text", additionalProps: { lines: 3 }, data }).props).toEqual({
    lines: 2,
  });
  // The error is thrown while the spec is filled, so the call is wrapped in a function for the
  // matcher to catch it.
  expect(() => inflate({ type: "Text", data: [{ propName: "label" }] })).toThrow("Missing func");
});

describe("what cells show", () => {
  // A key that leads nowhere in the entry is itself the label, as "Live" is, while "other" hands
  // over to the custom path.
  it.each([
    ["title", undefined, "The lighthouse"],
    ["other", "extensions.brand_color", "#123456"],
    ["Live", undefined, "Live"],
    [undefined, undefined, ""],
  ])("reads the label %s %s", (key, customKey, expected) => {
    expect(getLabel(key, customKey)(ENTRY)).toBe(expected);
  });

  // Both a missing ratio and a text without numbers, such as "wide", are expected to give 16 / 9.
  it.each([
    [undefined, undefined, 16 / 9],
    ["2x3", undefined, 2 / 3],
    ["other", "1:1", 1],
    ["wide", undefined, 16 / 9],
  ])("reads the aspect ratio %s %s", (ratio, custom, expected) => {
    expect(getAspectRatio(ratio, custom)).toBeCloseTo(expected);
  });

  it("never draws a cell of infinite height", () => {
    // 320 / (16 / 9) is 180. A ratio of 0 would divide by zero and "x" is no number, so both are
    // expected to give 216.
    expect([getHeight(320, 16 / 9), getHeight(320, 0), getHeight("x", 1)]).toEqual([180, 216, 216]);
  });

  // 3725 seconds are 1 hour, 2 minutes and 5 seconds; 61 seconds are expected without an hour
  // part.
  it.each([
    [0, "00:00"],
    [61, "01:01"],
    ["3725", "01:02:05"],
    ["soon", "00:00"],
    [-1, "00:00"],
  ])("tells the duration %s", (seconds, expected) => {
    expect(getDurationInMinutes(seconds)).toBe(expected);
  });
});
