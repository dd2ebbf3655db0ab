/*
 * Sorts navigation items into the three groups of a top menu and settles what each one looks like.
 * The functions keep no state: a caller passes the items, the styles and whether the viewer can go
 * back, and gets new values. Grouping comes first, since the search for the selected item takes
 * the three groups as its input and returns an index inside one of them. Views and focus states
 * are then worked out for single items.
 */
import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { memberOf } from "@sunvale/foundation/values/memberOf";

type Styles = ConfigurationValues;
type Items = readonly NavItem[];
type Section = "left" | "menu" | "right";
type MenuGroups = [left: NavItem[], centre: NavItem[], right: NavItem[]];
export type NavItemState = "default" | "focused" | "selected" | "selectedAndFocused";

const LEFT_TYPES = ["tv_left_image", "tv_left_button"];
const SIDE_TYPES = [...LEFT_TYPES, "tv_right_image", "tv_right_button"];
const FOCUSABLE_TYPES = ["tv_right_button", "tv_left_button", "label"];

export const isButtonItem = ({ type }: NavItem) => type.includes("button");
const isImageItem = ({ type }: NavItem) => type.includes("image");
export const isLabelItem = ({ type }: NavItem) => type.includes("label");
const isSideItem = ({ type }: NavItem) => SIDE_TYPES.includes(type);

/** Compared without a conversion: numbers as numbers, texts as texts. */
const byPosition = ({ position: a = 0 }: NavItem, { position: b = 0 }: NavItem) =>
  a < b ? -1 : Number(a > b);

/**
 * Centre items pass untouched. A side button needs show_buttons and a side picture needs
 * show_images, so a style that is not set hides them.
 */
function isShownOnSecondaryLevel(item: NavItem, styles: Styles): boolean {
  if (!isSideItem(item)) return true;
  return Boolean(isButtonItem(item) ? styles.show_buttons : styles.show_images);
}

/** The items left of, in, and right of the menu's centre, as the current level shows them. */
export function getMenuItemsList(canGoBack: boolean, items: Items, styles: Styles): MenuGroups {
  // The filter makes a new array, which the sort may then reorder without touching the caller's
  // items.
  const shown = items
    .filter((item) => !canGoBack || isShownOnSecondaryLevel(item, styles))
    .sort(byPosition);
  // With a label at position 3, side items at 1 and 2 go left and one at 6 goes right, whatever
  // their types say. Without a label, or with one at position 0, the type decides instead.
  const labelPosition = shown.find(({ type }) => type === "label")?.position;
  const isLeft = (item: NavItem) =>
    labelPosition ? Number(item.position) < Number(labelPosition) : LEFT_TYPES.includes(item.type);
  const sides = shown.filter(isSideItem);
  return [
    sides.filter(isLeft),
    shown.filter((item) => !isSideItem(item)),
    sides.filter((item) => !isLeft(item)),
  ];
}

export const isShouldHideMenu = (canGoBack: boolean, styles: Styles) =>
  canGoBack && Boolean(styles.hide_secondary_level_menu);

export const isShouldDisplayHeader = (canGoBack: boolean, styles: Styles) =>
  canGoBack && Boolean(styles.show_screen_info);

export const hasFocusableItems = (items: Items) =>
  items.some(({ type }) => FOCUSABLE_TYPES.includes(type));

/** Pairs each item with the view for its type; items of unknown types are left out. */
export function setComponentForNavItem<View>(
  items: Items,
  { Button, Icon, Label }: Record<"Button" | "Icon" | "Label", View>,
): (NavItem & { component: View })[] {
  const viewOf = (item: NavItem) => {
    if (isButtonItem(item)) return Button;
    if (isImageItem(item)) return Icon;
    return isLabelItem(item) ? Label : undefined;
  };
  // Returning an empty array drops the item. A type such as "nav_screen" contains none of the
  // three words, so it gets no entry.
  return items.flatMap((item) => {
    const component = viewOf(item);
    return component === undefined ? [] : [{ ...item, component }];
  });
}

export function itemState(
  isFocused: boolean,
  selected: string | undefined,
  target: string | undefined,
): NavItemState {
  if (selected === target) return isFocused ? "selectedAndFocused" : "selected";
  return isFocused ? "focused" : "default";
}

export function getLastSelectedSectionAndIndex({
  selected,
  leftItems,
  menuItems,
  rightItems,
}: {
  selected: string | undefined;
  leftItems: Items;
  menuItems: Items;
  rightItems: Items;
}): { section: Section; index: number } {
  // The right group wins over the left, and both over the centre. If no group has the target, the
  // result is the menu with index -1, which callers must expect.
  const find = (items: Items) => items.findIndex(({ data }) => data?.target === selected);
  const [right, left] = [find(rightItems), find(leftItems)];
  if (right >= 0) return { section: "right", index: right };
  if (left >= 0) return { section: "left", index: left };
  return { section: "menu", index: find(menuItems) };
}

/** The styles of one element of the menu, without the element's name. */
export const pickStyles = (styles: Styles, prefix: string): Styles =>
  Object.fromEntries(
    Object.entries(styles)
      .filter(([key]) => key.includes(prefix))
      .map(([key, value]) => [key.replace(`${prefix}_`, ""), value]),
  );

/**
 * For "extensions.genre" the first step takes extensions from the record, and the second takes
 * genre from that result.
 */
export const getPropInPath = (record: unknown, path: string): unknown =>
  path.split(".").reduce<unknown>(memberOf, record);
