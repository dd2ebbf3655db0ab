/*
 * Checks the rules that divide, select and style the menu's items, using small records and no
 * rendering.
 */
import type { NavItem } from "@sunvale/config/formats";
import { describe, expect, it } from "vitest";
import {
  getLastSelectedSectionAndIndex,
  getMenuItemsList,
  getPropInPath,
  hasFocusableItems,
  itemState,
  pickStyles,
} from "./menuRules";

/**
 * The id joins type and position, so the expected lists below can be read without looking anything
 * up.
 */
const item = (type: string, position: number, target = ""): NavItem => ({
  id: `${type}@${position}`,
  type,
  position,
  data: { target },
});

const ids = (groups: NavItem[][]) => groups.map((group) => group.map(({ id }) => id));

// Groups come in the order left, center, right. With a label at 3, an image at 7 lands on the
// right and a button at 1 on the left, whatever their types say.
describe("getMenuItemsList", () => {
  // Position 3 lies between the positions of the other items, so they fall on both sides of it.
  const LABEL = item("label", 3);
  it.each([
    {
      name: "without a label, items go to the side of their type",
      items: [item("tv_left_image", 5), item("tv_right_button", 1)],
      expected: [["tv_left_image@5"], [], ["tv_right_button@1"]],
    },
    {
      name: "a label divides them by position",
      items: [item("tv_left_image", 7), LABEL, item("tv_right_button", 1)],
      expected: [["tv_right_button@1"], ["label@3"], ["tv_left_image@7"]],
    },
    {
      name: "a label at the very start divides nothing",
      items: [item("label", 0), item("tv_right_button", 1)],
      expected: [[], ["label@0"], ["tv_right_button@1"]],
    },
    {
      name: "deeper screens keep the centre only",
      canGoBack: true,
      items: [item("tv_left_image", 1), LABEL, item("tv_right_button", 5)],
      expected: [[], ["label@3"], []],
    },
    {
      name: "deeper screens keep the sides that are switched on",
      canGoBack: true,
      styles: { show_buttons: true },
      items: [item("tv_left_image", 1), LABEL, item("tv_right_button", 5)],
      expected: [[], ["label@3"], ["tv_right_button@5"]],
    },
  ])("$name", ({ items, expected, canGoBack = false, styles = {} }) => {
    // Rows that name neither canGoBack nor styles run as a top-level screen with nothing
    // configured.
    expect(ids(getMenuItemsList(canGoBack, items, styles))).toEqual(expected);
  });
});

// "films" is both the second label and the right button, so the result shows which section is
// searched first. A screen that no item opens gives the center with index -1, which callers must
// not use as a position.
it("finds the selected item on the right before the centre", () => {
  const leftItems = [item("tv_left_button", 1, "search")];
  const menuItems = [item("label", 3, "home"), item("label", 4, "films")];
  const rightItems = [item("tv_right_button", 7, "films")];
  const find = (selected: string) =>
    getLastSelectedSectionAndIndex({ selected, leftItems, menuItems, rightItems });
  expect(find("films")).toEqual({ section: "right", index: 0 });
  expect(find("search")).toEqual({ section: "left", index: 0 });
  expect(find("home")).toEqual({ section: "menu", index: 0 });
  expect(find("details")).toEqual({ section: "menu", index: -1 });
});

it("lets only buttons and labels take the focus", () => {
  expect(hasFocusableItems([])).toBe(false);
  // nav_screen is refused like an image, so a menu made of these two has nothing to focus.
  expect(hasFocusableItems([item("tv_left_image", 1), item("nav_screen", 2)])).toBe(false);
  expect(hasFocusableItems([item("tv_left_image", 1), item("label", 2)])).toBe(true);
});

it("tells the states of an item apart", () => {
  expect(itemState(true, "home", "home")).toBe("selectedAndFocused");
  expect(itemState(false, "home", "home")).toBe("selected");
  expect(itemState(true, "home", "films")).toBe("focused");
  expect(itemState(false, "home", "films")).toBe("default");
});

// The prefix goes together with the underscore after it, and keys of other elements are dropped.
it("picks one element's styles", () => {
  const styles = { menu_items_label_font_color: "red", menu_alignment: "center" };
  expect(pickStyles(styles, "menu_items_label")).toEqual({ font_color: "red" });
});

it("follows a path into a record", () => {
  const screen = { extensions: { genre: "Drama" } };
  expect(getPropInPath(screen, "extensions.genre")).toBe("Drama");
  // A missing step on the way gives undefined instead of throwing.
  expect(getPropInPath(screen, "parent.extensions.genre")).toBeUndefined();
});
