/*
 * Renders the three finished cells in a real browser to check what only layout can show: widths,
 * overflow and mirroring. buildCell wraps a test's settings in the configuration that a plugin
 * expects. One test measures the rendered boxes directly, while the others compare start positions
 * from measureStarts in both reading directions.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { CellStage } from "@sunvale/rendering/cells/testing/cellStage";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { measureStarts } from "../../cells/testing/measureStarts";
import { cell1Mobile } from "./cell-1/plugin";
import { cell2Mobile } from "./cell-2/plugin";
import { cell3Mobile } from "./cell-3/plugin";

const CELLS = { 1: cell1Mobile, 2: cell2Mobile, 3: cell3Mobile };

const TITLE = "The Extraordinarily Long Title of a Film That Nobody Could Fit on Any Phone";
/**
 * The picture is held inside the address itself, so the tests need no network.
 */
const SQUARE = "data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==";
const ENTRY: FeedEntry = {
  id: "film",
  title: TITLE,
  summary: `${TITLE}. `.repeat(5),
  type: { value: "video" },
  extensions: { duration: 3725, free: true },
  media_group: [{ type: "image", media_item: [{ key: "image_base", src: SQUARE }] }],
};

function buildCell(
  cell: keyof typeof CELLS,
  { styles = {}, assets = {} }: { styles?: ConfigurationValues; assets?: ConfigurationValues },
  isRTL = false,
) {
  const configuration = { styles, assets, data: {}, general: {}, rules: {} };
  // The id "style" links the component to its entry in cellStyles below; both must change
  // together, or the settings would not reach the cell.
  const component = {
    id: "rail",
    component_type: "rail",
    styles: { cell_plugin_configuration_id: "style" },
  };
  const cellStyles = { style: { plugin_identifier: "cell", configuration } };
  return CELLS[cell]({ component, styles: {}, cellStyles, isRTL, theme: {} });
}

// The last number is the picture's expected width. Cell 1 loses its padding, 160 - 10 = 150, and
// cell 3 its margin, 300 - 20 = 280. The row's picture has a width of its own, so it stays 142
// whatever the margins.
test.each([
  [1, 160, {}, 160],
  [1, 160, { cell_padding_left: 10, text_label_2_margin_left: 12 }, 150],
  [2, 390, { cell_margin_left: 16, cell_margin_right: 16 }, 142],
  [3, 300, { cell_margin_left: 20 }, 280],
] as const)(
  "cell %s keeps its texts inside %s points, and its picture in shape: %o",
  async (cell, width, styles, pictureWidth) => {
    installHost(createMemoryHost({ os: "android", isTV: false }));
    const Cell = buildCell(cell, { styles });
    const { container } = await render(
      <CellStage>
        <div style={{ width, display: "flex", flexDirection: "column" }}>
          <Cell item={ENTRY} state="default" />
        </div>
      </CellStage>,
    );
    const { left: start } = container.getBoundingClientRect();
    const texts = [...container.querySelectorAll("[dir]")];
    // Guards the loop below, which would pass without checking anything if no texts were found.
    expect(texts.length).toBeGreaterThan(1);
    for (const text of texts) {
      const { left, right } = text.getBoundingClientRect();
      expect(left).toBeGreaterThanOrEqual(start);
      expect(right).toBeLessThanOrEqual(start + width);
    }
    const picture = container.querySelector("img")?.getBoundingClientRect();
    expect(picture?.width).toBe(pictureWidth);
    // The shape is 16 to 9, so a width of 160 needs a height of 90. Rounding may move it by less
    // than half a point.
    expect(picture?.height).toBeCloseTo((pictureWidth * 9) / 16, 0);
  },
);

test.each([1, 2, 3] as const)(
  "in a language that is read from the right cell %s is its own mirror image",
  async (number) => {
    // A margin on one side only makes the layout uneven, so a side that is not mirrored shows up
    // as a difference.
    const assets = {
      static_badge: SQUARE,
      content_badge_margin_left: 20,
      lock_badge_switch: true,
      unlocked_badge: SQUARE,
      cell_badge: SQUARE,
    };
    // Cell 1 leaves its running time out, because that stays at the right in both directions and
    // would spoil the comparison.
    const drawing = { assets, styles: { runtime_switch: number !== 1 } };
    const build = (isRTL: boolean) => buildCell(number, drawing, isRTL);
    const cell = { build, item: ENTRY, width: 390, isTV: false };
    // Starts are measured from the side where reading begins, so equal lists mean mirrored
    // layouts.
    expect(await measureStarts("rtl", cell)).toEqual(await measureStarts("ltr", cell));
  },
);

test("the running time on cell 1 stays at the right in every language", async () => {
  // With the labels off, the running time is the last element measured, which at(-1) relies on.
  const styles = {
    runtime_switch: true,
    text_label_1_switch: false,
    text_label_2_switch: false,
    text_label_3_switch: false,
  };
  const build = (isRTL: boolean) => buildCell(1, { styles }, isRTL);
  const cell = { build, item: ENTRY, width: 390, isTV: false };
  // The same place at the right is far from the start when reading from the left, over 300 of 390,
  // and near it when reading from the right.
  expect((await measureStarts("ltr", cell)).at(-1)).toBeGreaterThan(300);
  expect((await measureStarts("rtl", cell)).at(-1)).toBeLessThan(20);
});
