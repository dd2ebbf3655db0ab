/*
 * Draws television cells in a real browser and measures the result, with an entry whose texts are
 * far too long. buildCell goes from a style's name to the plugin that draws it and returns a
 * component, which draw places on a stage of a given width. One group of tests checks where texts
 * end and when the focus ring shows, the other compares both reading directions.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { SUN } from "@sunvale/config/service/colors";
import { type CellStyleName, cellStyleId, cellStyles } from "@sunvale/config/service/tv/cellStyles";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { CellStage } from "@sunvale/rendering/cells/testing/cellStage";
import type { CellRenderer, CellState } from "@sunvale/rendering/model";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { cellInfo } from "../../cells/info/plugin";
import { measureStarts } from "../../cells/testing/measureStarts";
import { cell1Tv } from "./cell-1/plugin";
import { cell2Tv } from "./cell-2/plugin";
import { cell3Tv } from "./cell-3/plugin";

/**
 * The keys must equal the plugin_identifier of the cell styles, by which buildCell looks up the
 * builder.
 */
const BUILDERS = new Map([
  ["cell_1_tv", cell1Tv],
  ["cell_2_tv", cell2Tv],
  ["cell_3_tv", cell3Tv],
  ["cell_info_tv", cellInfo],
]);

const TITLE = "The Extraordinarily Long Title of a Film That Nobody Could Fit on Any Screen";
/**
 * The summary repeats the title five times, so that it too is too long for a line.
 */
const ENTRY: FeedEntry = {
  id: "film",
  title: TITLE,
  summary: `${TITLE}. `.repeat(5),
  extensions: { details: "Comedy · 1999 · 103 min", overline: "Today 20:00", tag: "New" },
};

/**
 * The width and direction are fixed when the cell is built, not when it is drawn, so another width
 * or direction needs another call.
 */
function buildCell(name: CellStyleName, cell_width: number, isRTL = false): CellRenderer {
  const id = cellStyleId(name);
  const styles = { cell_plugin_configuration_id: id, cell_width };
  const component: UIComponentRecord = { id: "rail", component_type: "rail", styles };
  const build = BUILDERS.get(cellStyles[id]?.plugin_identifier ?? "");
  // Names the style at once, where calling a missing builder would fail with a less telling error.
  if (!build) throw new Error(`No plugin draws ${name}`);
  return build({ component, styles: {}, cellStyles, isRTL, theme: {} });
}

const draw = (Cell: CellRenderer, state: CellState, width: number) => (
  <CellStage>
    <div style={{ width, display: "flex" }}>
      <Cell item={ENTRY} state={state} />
    </div>
  </CellStage>
);

/**
 * Finds texts by their dir attribute. The rectangles are measured from the edge of the viewport,
 * not of the cell.
 */
const textsIn = (container: HTMLElement) =>
  [...container.querySelectorAll<HTMLElement>("[dir]")].map((text) => text.getBoundingClientRect());

const hasRing = (container: HTMLElement) =>
  [...container.querySelectorAll("div")].some((element) => {
    // Browsers report opaque colours as rgb without the alpha, so SUN is rewritten: "rgba(1, 2, 3,
    // 1)" becomes "rgb(1, 2, 3)". The width is checked as well, because an element has a border
    // colour even without a visible border.
    const { borderTopColor, borderTopWidth } = getComputedStyle(element);
    return (
      borderTopColor === SUN.replace("rgba", "rgb").replace(", 1)", ")") && borderTopWidth !== "0px"
    );
  });

test.each([
  ["card", 400],
  ["poster", 268],
  ["episode", 400],
  ["row", 1700],
  ["hero", 1740],
] as const)(
  "a %s keeps its texts inside, and answers the focus with its ring alone, or with its buttons",
  async (name, width) => {
    installHost(createMemoryHost({ os: "android", isTV: true }));
    // Built once for both renderings: a second build could give React a new component type, and it
    // would replace the cell instead of updating it.
    const Cell = buildCell(name, width);
    const { container, rerender } = await render(draw(Cell, "default", width));
    const texts = textsIn(container);
    expect(texts.length).toBeGreaterThan(0);
    for (const { left, right } of texts) {
      expect(left).toBeGreaterThanOrEqual(0);
      expect(right).toBeLessThanOrEqual(width);
    }
    // Without this check, a ring that is always there would pass for an answer to the focus.
    expect(hasRing(container)).toBe(false);

    const observer = new MutationObserver(() => {});
    observer.observe(container, { subtree: true, childList: true, attributes: true });
    await rerender(draw(Cell, "focused", width));
    const changes = observer.takeRecords();
    expect(changes.every(({ type }) => type === "attributes")).toBe(true);
    expect(new Set(changes.map(({ target }) => target)).size).toBeLessThanOrEqual(2);
    // The hero is the exception and must stay without a ring when focused.
    expect(hasRing(container)).toBe(name !== "hero");
  },
);

test.each(["row", "hero", "badgeHeader"] as const)(
  "in a language that is read from the right a %s is its own mirror image",
  async (name) => {
    const width = 1700;
    // Passed as a function, because each direction needs a cell of its own.
    const build = (isRTL: boolean) => buildCell(name, width, isRTL);
    const cell = { build, item: ENTRY, width, isTV: true };
    expect(await measureStarts("rtl", cell)).toEqual(await measureStarts("ltr", cell));
  },
);
