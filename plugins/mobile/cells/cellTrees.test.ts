/*
 * Checks the element trees of the three mobile cells without a screen. draw feeds a cell's
 * manifest and view tree to drawTree along with any settings, state or entry, and the tests search
 * the resulting elements by type or props. The installed host decides the platform, so a test for
 * another system has to call runOn before it draws. Where elements are picked by index, the
 * drawing order of the trees is part of what is tested.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, describe, expect, it } from "vitest";
import { addresses, type Drawing, drawTree, labels, ofType } from "../../cells/testing/drawTree";
import { getManifest as getManifest1 } from "./cell-1/manifest";
import { viewTree as viewTree1 } from "./cell-1/viewTree";
import { getManifest as getManifest2 } from "./cell-2/manifest";
import { viewTree as viewTree2 } from "./cell-2/viewTree";
import { getManifest as getManifest3 } from "./cell-3/manifest";
import { viewTree as viewTree3 } from "./cell-3/viewTree";

const CELLS = {
  1: { getManifest: getManifest1, viewTree: viewTree1 },
  2: { getManifest: getManifest2, viewTree: viewTree2 },
  3: { getManifest: getManifest3, viewTree: viewTree3 },
};

type Cell = keyof typeof CELLS;

const draw = (cell: Cell, drawing?: Drawing) => drawTree(CELLS[cell], drawing);

const runOn = (os: string) => installHost(createMemoryHost({ os, isTV: false }));

// Installs Android afresh before each test, so that a test which switches to iOS does not affect
// the next.
beforeEach(() => runOn("android"));

const TITLE = "My Cousin the Duke";
const SUMMARY = "A title nobody wanted";

describe("a cell without any configuration", () => {
  // An undefined text is a label that is on but finds nothing in the entry. Cell 3 has five labels
  // on by default: title and summary in the center, then section, title and summary at the bottom;
  // the section is the empty one.
  it.each([
    [1, [undefined, TITLE, SUMMARY]],
    [2, [TITLE, SUMMARY]],
    [3, [TITLE, SUMMARY, undefined, TITLE, SUMMARY]],
  ] as const)("number %s shows %j", (cell, texts) => {
    expect(labels(draw(cell))).toEqual(texts);
  });

  it.each([
    [1, "ios", ["SFProText-Bold", 15, -0.4]],
    [1, "android", ["Roboto-Bold", 15, undefined]],
    [2, "ios", ["SFProText-semibold", 15, -0.4]],
    [2, "android", ["Roboto-bold", 15, undefined]],
    [3, "ios", ["SFProText-Bold", 15, -0.4]],
    [3, "android", ["Roboto-Bold", 15, undefined]],
  ] as const)("number %s writes the title as %s does", (cell, os, font) => {
    // Has to come before draw, because the default fonts depend on the platform.
    runOn(os);
    const title = draw(cell).find(({ props }) => props.label === TITLE)?.style;
    expect([title?.fontFamily, title?.fontSize, title?.letterSpacing]).toEqual(font);
  });
});

/** Everything that a cell can show at once, with the manifest's own sizes. */
const EVERYTHING = {
  runtime_switch: true,
  lock_badge_switch: true,
  action_switch: true,
  progress_bar_switch: true,
  cell_border_top_switch: true,
  cell_border_bottom_switch: true,
};

it.each([1, 2, 3] as const)("gives the toolkit numbers, however cell %s stores them", (cell) => {
  const styles = draw(cell, { assets: EVERYTHING }).map(({ style }) => style ?? {});
  // Collects text that reads as a number, such as "44", which some manifests use as a default
  // size. Values such as "center" or "100%" are not numbers and pass.
  const texts = styles.flatMap((style) =>
    Object.entries(style).filter(
      ([, value]) => typeof value === "string" && !Number.isNaN(Number(value)),
    ),
  );
  expect(texts).toEqual([]);
});

it.each([1, 2, 3] as const)(
  "draws one progress bar at each position that cell %s offers, also where a label is off",
  (cell) => {
    const fields = flattenFields(CELLS[cell].getManifest().assets.fields);
    const options = fields.find(({ key }) => key === "progress_bar_position")?.options;
    const positions = (options as { value: string }[]).map(({ value }) => value);
    // Fixed counts make a lost position fail here; without them the loop below would simply run
    // fewer times.
    expect(positions).toHaveLength({ 1: 7, 2: 10, 3: 19 }[cell]);
    // Taken from the manifest rather than listed, so a new label's switch is turned off as well.
    // The bar must still appear at the place of a label that is not drawn.
    const switches = flattenFields(CELLS[cell].getManifest().styles.fields)
      .map(({ key }) => key)
      .filter((key) => key.endsWith("_switch"));
    const styles = Object.fromEntries(switches.map((key) => [key, false]));
    for (const progress_bar_position of positions) {
      const assets = { progress_bar_switch: true, progress_bar_position };
      expect(ofType(draw(cell, { assets, styles }), "ProgressBar")).toHaveLength(1);
    }
  },
);

it.each([1, 2, 3] as const)("cell %s has no picture for a lock that is not told", (cell) => {
  const image_placeholder = "https://a.example/none";
  // The content badge is off so that the second image is the lock. The picture's placeholder is
  // set to show that the lock does not borrow it.
  const assets = { lock_badge_switch: true, content_badge_switch: false, image_placeholder };
  const entry = { id: "film", extensions: {} };
  const [, lock] = ofType(draw(cell, { assets, entry }), "Image");
  expect(lock?.props).toMatchObject({ resizeMode: "cover", placeholderImage: undefined });
});

describe("the corners of a picture", () => {
  const corners = (cell: Cell, styles: ConfigurationValues, assets: ConfigurationValues = {}) => {
    // The first image drawn is the entry's own picture; overlays and badges come after it.
    const style = ofType(draw(cell, { styles, assets }), "Image")[0]?.style;
    return ["TopLeft", "TopRight", "BottomRight", "BottomLeft"].map(
      (corner) => style?.[`border${corner}Radius`],
    );
  };
  // Corners are listed clockwise from the top left. A top margin of 8 in cell 1 parts the picture
  // from the cell's upper edge, so those two corners fall to 0. In cell 2 the right corners are 0
  // because texts stand beside them, and a top padding clears the top left one too. Cell 3 gives
  // its picture no insets, so the bottom padding changes nothing.
  it.each([
    [1, {}, {}, [12, 12, 12, 12]],
    [1, {}, { image_margin_top: 8 }, [0, 0, 12, 12]],
    [1, {}, { image_corner_radius: 20 }, [20, 20, 20, 20]],
    [2, {}, {}, [12, 0, 0, 12]],
    [2, { cell_padding_top: 4 }, {}, [0, 0, 0, 12]],
    [3, { cell_padding_bottom: 4 }, {}, [12, 12, 12, 12]],
  ] as const)(
    "of cell %s follow those of the cell where they touch: %o %o",
    (cell, styles, assets, expected) => {
      expect(corners(cell, { cell_corner_radius: 12, ...styles }, assets)).toEqual(expected);
    },
  );
});

// 75 seconds are 1 minute 15, and "4000" is 1 hour, 6 minutes and 40 seconds, with hours shown
// only when needed. Zero, negative, absent and already formatted durations show no time.
it.each([
  [75, "01:15"],
  ["4000", "01:06:40"],
  [0, undefined],
  [undefined, undefined],
  [-1, undefined],
  ["01:20:00", undefined],
])("says how long an entry of %s seconds runs", (duration, text) => {
  const entry: FeedEntry = { id: "film", extensions: { duration } };
  const elements = draw(1, { styles: { runtime_switch: true }, entry });
  // The box of the running time is recognised by its hidden prop; its first child holds the text.
  const box = elements.find(({ props }) => "hidden" in props);
  expect(box?.props.hidden ? undefined : box?.elements?.[0]?.props.label).toBe(text);
});

// On the image the button is absolute, and in the row relative. Switching the picture off removes
// the button only when it was placed on the image.
it.each([
  ["top_right", true, "absolute"],
  ["cell_right", true, "relative"],
  ["cell_right", false, "relative"],
  ["top_right", false, undefined],
])("has a row's button at %s, with a picture: %s", (action_position, image_switch, position) => {
  const assets = { action_switch: true, action_position, image_switch };
  expect(ofType(draw(2, { assets }), "Button")[0]?.style?.position).toBe(position);
});

// Keys without a platform count for iOS, which takes the stored 18 and 12; Android ignores them
// and keeps its own 13 and 10.
it.each([
  ["ios", [18, 12]],
  ["android", [13, 10]],
])("takes sizes that were stored for all phones as those of iOS: %s", (os, sizes) => {
  runOn(os);
  const styles = { text_label_2_font_size: 18, runtime_font_size: 12, runtime_switch: true };
  const texts = ofType(draw(2, { styles }), "Text");
  const sizeOf = (label: string) =>
    texts.find(({ props }) => props.label === label)?.style?.fontSize;
  expect([sizeOf(SUMMARY), sizeOf("01:02:05")]).toEqual(sizes);
});

it.each([1, 3] as const)("keeps the text size of cell %s, whatever other cells call it", (cell) => {
  // Names the title's label in each cell. Cell 3 draws the title twice, and the find below meets
  // the center one first, because the bands are drawn from top to bottom.
  const label = { 1: "text_label_2", 3: "center_text_label_2" }[cell];
  // The test runs on Android, yet the plain key's 20 must win over the 40 under the Android key.
  const styles = { [`${label}_font_size`]: 20, [`${label}_android_font_size`]: 40 };
  const title = draw(cell, { styles }).find(({ props }) => props.label === TITLE);
  expect(title?.style?.fontSize).toBe(20);
});

it("shows a finger on a cell, and on a row also that it is selected", () => {
  // The first element is the box with the cell's background, as no border comes before it with
  // these settings.
  const background = (cell: Cell, styles: ConfigurationValues, state: Drawing["state"]) =>
    draw(cell, { styles, state })[0]?.style?.backgroundColor;
  expect(background(1, { cell_background_color_focused: "#111" }, "focused")).toBe("#111");
  expect(background(3, { cell_focused_background_color: "#333" }, "focused")).toBe("#333");
  const row = {
    cell_background_color_selected: "#222",
    cell_background_color_focused_selected: "#444",
  };
  expect(background(2, row, "selected")).toBe("#222");
  expect(background(2, row, "focused_selected")).toBe("#444");
  const selected = draw(2, { assets: { selected_cell_badge: "check" }, state: "selected" });
  // The badge at the end of the row is the last picture in the tree, so its address comes last.
  expect(addresses(selected).at(-1)).toBe("check");
});
