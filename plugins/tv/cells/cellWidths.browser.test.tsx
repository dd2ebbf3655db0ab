/*
 * Renders the finished cells in a real browser and measures them, since only a layout engine can
 * tell whether padding, border and buttons add up to the given width. drawCell builds the smallest
 * component and configuration that a cell needs. Before rendering, each test installs the host
 * whose platform it wants, because the cells lay themselves out differently on some of them.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { CellStage } from "@sunvale/rendering/cells/testing/cellStage";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { cell1Tv } from "./cell-1/plugin";
import { cell2Tv } from "./cell-2/plugin";
import { cell3Tv } from "./cell-3/plugin";

const CELLS = { 1: cell1Tv, 2: cell2Tv, 3: cell3Tv };

const ENTRY: FeedEntry = { id: "film", title: "My Cousin the Duke", type: { value: "video" } };
/**
 * A long label on both buttons makes them compete for room, which is when a row would grow beyond
 * its cell.
 */
const PLAY = { initialEntryState: () => ({ label: "Play it from where you left it" }) };

/**
 * The two paddings differ, so taking one of them for both sides changes the sum.
 */
const styles = {
  cell_padding_left: 16,
  cell_padding_right: 24,
  tv_buttons_container_buttons_enabled: true,
  tv_buttons_button_1_button_enabled: true,
  tv_buttons_button_2_button_enabled: true,
};

function drawCell(number: keyof typeof CELLS, width: number) {
  const configuration = { styles, assets: {}, data: {}, general: {}, rules: {} };
  // The configuration is found by its id: "style" here has to equal the key in cellStyles below.
  const component = {
    id: "rail",
    component_type: "rail",
    styles: { cell_plugin_configuration_id: "style", cell_width: width },
  };
  const cellStyles = { style: { plugin_identifier: "cell", configuration } };
  const Cell = CELLS[number]({ component, styles: {}, cellStyles, isRTL: false, theme: {} });
  return <Cell item={ENTRY} state="default" />;
}

test.each([
  ["android", 1, 360],
  ["tvos", 1, 360],
  ["android", 2, 900],
  ["android", 3, 360],
  ["samsung_tv", 3, 360],
] as const)(
  "on %s cell %s has its padding and both buttons inside its width",
  async (os, number, width) => {
    installHost(createMemoryHost({ os, isTV: true }));
    const { container } = await render(
      <CellStage actions={{ navigation_action: PLAY, local_storage_favourites_action: PLAY }}>
        <div style={{ width, display: "flex" }}>{drawCell(number, width)}</div>
      </CellStage>,
    );
    const { left } = container.getBoundingClientRect();
    // Looks at each div and not just the outer one, because an inner part that sticks out does not
    // widen its parent's rectangle.
    const parts = [...container.querySelectorAll("div")].map((part) =>
      part.getBoundingClientRect(),
    );
    // The outermost edges must equal those of the cell exactly, so a cell that stays too narrow
    // fails as well as one that overflows.
    expect(Math.min(...parts.map((part) => part.left))).toBe(left);
    expect(Math.max(...parts.map((part) => part.right))).toBe(left + width);
  },
);

test("on web televisions a long label leaves its neighbour the room that this needs", async () => {
  installHost(createMemoryHost({ os: "samsung_tv", isTV: true }));
  const { getByText } = await render(
    <CellStage
      actions={{
        navigation_action: { initialEntryState: () => ({ label: "Go" }) },
        local_storage_favourites_action: PLAY,
      }}
    >
      <div style={{ width: 400, display: "flex" }}>{drawCell(3, 400)}</div>
    </CellStage>,
  );
  // A text that is cut off has more content than visible width, so its scrollWidth exceeds its
  // clientWidth.
  const isWhole = (text: string) => {
    const { scrollWidth, clientWidth } = getByText(text).element();
    return scrollWidth <= clientWidth;
  };
  // The short label must stay whole while the long one is cut. "Play it" finds the long label by a
  // part of its text.
  expect([isWhole("Go"), isWhole("Play it")]).toEqual([true, false]);
});
