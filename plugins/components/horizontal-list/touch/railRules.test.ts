/*
 * Checks the rail's arithmetic as pure functions, without drawing anything: cell widths from
 * styles and screen width, the leading cell from an offset, and the start position from a stored
 * offset. The width and theme cases pass through `stylesOf`; the other two tables hand their
 * numbers straight to the functions.
 */
import { describe, expect, it } from "vitest";
import { getActiveIndexByOffset } from "./activeIndex";
import { initialScroll } from "./initialScroll";
import { getCellWidth, getConfig, getStyles, keysMap } from "./styles";

/**
 * Raw styles go through `getConfig` first, so texts are coerced and empty ones become null before
 * `getStyles` picks defaults.
 */
const stylesOf = (styles: Record<string, unknown>, theme = {}) =>
  getStyles(getConfig(keysMap, "styles", { component: { styles } }) ?? {}, theme);

const scaled = (cells: unknown, offset: unknown, more = {}) => ({
  horizontal_list_scaled_switch: true,
  horizontal_list_cells_per_view: cells,
  horizontal_list_next_offset: offset,
  ...more,
});

describe("the cells of a phone's rail", () => {
  // In the fourth case the empty offset falls back to 20: 375 - 20 - 2 * 10 = 335, and half of
  // that, 167.5, rounds to 168.
  it.each([
    ["have a fixed width unless they are scaled", {}, 375, 200],
    ["read that width from a text", { horizontal_list_cell_width: "112" }, 375, 112],
    ["fill the screen", scaled(3, 0), 390, 130],
    [
      "leave the next one to be seen",
      scaled("2", "", { component_gutter_horizontal: 10 }),
      375,
      168,
    ],
    ["are two for what is no number", scaled("many", 0), 390, 195],
    ["are one at least", scaled(0, 0), 390, 390],
    ["keep what is left of them free", scaled(1, 0, { component_padding_left: 40 }), 390, 350],
    ["may have any width right of them", scaled(1, 0, { component_padding_right: 40 }), 390, 390],
  ])("%s", (_name, styles, screenWidth, expected) => {
    expect(getCellWidth(stylesOf(styles), screenWidth)).toBe(expected);
  });
});

it("takes what is not configured from the theme, and any text for a switch that is on", () => {
  const styles = { component_margin_top: 0, horizontal_list_snap_switch: "false" };
  const theme = { component_margin_top: 8, component_padding_left: 16, screen_padding_left: 4 };
  expect(stylesOf(styles, theme)).toMatchObject({
    container: { marginTop: 0 },
    list: { paddingLeft: 16, paddingRight: 0 },
    screen: { paddingLeft: 4 },
    snapSwitch: true,
    snapToAlignment: "start",
    indicator: { toggled: false, width: 8, marginTop: 15 },
  });
});

it.each([
  [0, 0],
  [16, 0],
  [17, 1],
  [126, 1],
  [1000, undefined],
])("a row that has moved by %i is led by cell %s", (currentOffset, expected) => {
  // The cells start at 16, 126, 236, 346 and 456, so 17 is already past the first.
  const row = { itemsCount: 5, paddingLeft: 16, itemWidth: 100, gutterWidth: 10 };
  expect(getActiveIndexByOffset({ ...row, currentOffset })).toBe(expected);
});

it.each([
  ["where it begins", { initialOffset: 0 }, undefined],
  ["within a cell", { initialOffset: 250 }, [2, 14]],
  ["at its end, when it has got shorter", { initialOffset: 5000 }, [4, 94]],
  ["where it begins, when nothing is left", { initialOffset: 5000, count: 0 }, undefined],
])("a row comes back %s", (_name, given, expected) => {
  // With 250 the cell is floor(250 / 110) = 2 and the rest 250 - 220 - 16 = 14. With 5000 the
  // offset is cut to 5 * 110 = 550, which leaves 550 - 440 - 16 = 94 in cell 4.
  const start = initialScroll({ padding: 16, step: 110, count: 5, ...given });
  const place = start && [start.initialScrollIndex, start.initialScrollIndexParams.viewOffset];
  expect(place).toEqual(expected);
});
