/*
 * Checks the functions that decide whether the nav bar and the menu show, how their items divide,
 * when a television's menu refuses the focus, and which plugin draws a menu. The functions take
 * plain records, so small literals stand for screens, menus and plugins. The platform counts just
 * for the search screen's bar, so the visibility tests install a memory host before they ask,
 * while the later tests need none.
 */
import type { NavItem, NavigationRecord } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { describe, expect, test } from "vitest";
import type { PluginRecord } from "../plugins/model";
import {
  getNavItems,
  isMenuDisabled,
  isMenuVisible,
  isNavBarVisible,
  type PresentedScreen,
  resolveNavigationPlugin,
} from "./navBar";

const onTV = () => installHost(createMemoryHost({ os: "android", isTV: true }));
const onPhone = () => installHost(createMemoryHost({ os: "ios", isTV: false }));

describe("the bar and the menu", () => {
  // The style sits on the menu's record, yet it hides the bar: isMenuVisible does not read the
  // navigations.
  const hidesWhenDeep = [
    { id: "m", category: "menu", nav_items: [], styles: { hide_secondary_level_menu: true } },
  ];
  // Each row gives a name, a screen, the other arguments, and the words for what stays visible,
  // the bar before the menu.
  test.each<
    [string, PresentedScreen, { route?: string; visible?: boolean; canGoBack?: boolean }, string]
  >([
    ["show on a plain screen", {}, {}, "bar menu"],
    ["hide on a player's route", {}, { route: "/river/a/playable/1" }, ""],
    ["show on a screen with such an id", {}, { route: "/river/playable-trailers" }, "bar menu"],
    [
      "hide when the screen takes all of it",
      { general: { allow_screen_plugin_presentation: true } },
      {},
      "",
    ],
    [
      "only the bar hides when the screen says so",
      { general: { hide_app_nav_bar: true } },
      {},
      "menu",
    ],
    [
      "show where both switches are off, though stored as texts",
      { general: { allow_screen_plugin_presentation: "false", hide_app_nav_bar: "false" } },
      {},
      "bar menu",
    ],
    [
      "hide for a hook that takes the whole screen",
      { hookPlugin: { module: { presentFullScreen: true } } },
      {},
      "",
    ],
    [
      "show for one that asks for them",
      { hookPlugin: { module: { presentFullScreen: true, showNavBar: true } } },
      {},
      "bar menu",
    ],
    ["show for a hook that says nothing", { hookPlugin: { module: {} } }, {}, "bar menu"],
    [
      "show on a top-level screen whose menu hides deeper",
      { navigations: hidesWhenDeep },
      {},
      "bar menu",
    ],
    ["only the bar hides deeper", { navigations: hidesWhenDeep }, { canGoBack: true }, "menu"],
    ["only the bar follows its flag", {}, { visible: false }, "menu"],
  ])("%s", (_, screen, { route = "/river/a", visible, canGoBack }, shown) => {
    // None of the rows is a search screen, so they would give the same results on a phone.
    onTV();
    // A left-out flag arrives as undefined, which counts as visible; just a literal false hides
    // the bar.
    const bar = isNavBarVisible(route, screen, visible, canGoBack) && "bar";
    const menu = isMenuVisible(route, screen) && "menu";
    expect([bar, menu].filter(Boolean).join(" ")).toBe(shown);
  });

  test("the search screen hides the menu everywhere, and the bar on phones", () => {
    const search = { type: "kf_search_screen" };
    onTV();
    expect([isNavBarVisible("/", search), isMenuVisible("/", search)]).toEqual([true, false]);
    // The entry itself is a video; the menu hides because of the screen that it leads to.
    expect(isMenuVisible("/", { type: "video", targetScreen: search })).toBe(false);
    // From here the same search record is judged on a phone, which changes the answer for the bar.
    onPhone();
    expect(isNavBarVisible("/", search)).toBe(false);
  });
});

const item = (type: string, position: number): NavItem => ({
  id: `${type}${position}`,
  type,
  position,
});

test("the label divides the bar's items", () => {
  // The items are out of order on purpose, as getNavItems has to sort them by position.
  const bar = [item("tv_right_button", 5), item("tv_left_image", 2), item("tv_left_button", 1)];
  const positions = (items: NavItem[]) =>
    getNavItems(items).map((group) => group.map(({ position }) => position));
  // With the label at 3, positions 1 and 2 fall before it and 5 after it. The label itself belongs
  // to the menu's group, together with the nav_item at 4.
  expect(positions([...bar, item("label", 3), item("nav_item", 4)])).toEqual([[1, 2], [3, 4], [5]]);
  // Without a label no position counts as before it, so all the bar's items land in the last
  // group.
  expect(positions(bar)).toEqual([[], [], [1, 2, 5]]);
});

// Each row gives a name, whether Back is possible, the menu's styles, its items, and whether the
// menu is disabled.
test.each([
  ["a top-level screen", false, {}, [], false],
  ["a deeper one without items", true, { show_buttons: true }, [], true],
  [
    "a deeper one whose buttons show",
    true,
    { show_buttons: true },
    [item("tv_right_button", 1)],
    false,
  ],
  [
    "a deeper one whose buttons show beside the sections",
    true,
    { show_buttons: "true" },
    [item("tv_left_button", 1), item("label", 2)],
    false,
  ],
  [
    "a deeper one with pictures only",
    true,
    { show_buttons: true },
    [item("tv_left_image", 1)],
    true,
  ],
  [
    "a deeper one whose buttons are off",
    true,
    { show_buttons: "false" },
    [item("tv_right_button", 1)],
    true,
  ],
])("the TV menu of %s refuses the focus: %s", (_, canGoBack, styles, nav_items, isDisabled) => {
  const navigationProps = { selected: "home", title: null, styles, nav_items };
  expect(isMenuDisabled({ navigationProps }, { canGoBack: () => canGoBack })).toBe(isDisabled);
});

test("a menu is drawn by its own plugin, an app's before a default one, else by any menu", () => {
  // The later spread lets a case override any of the defaults, such as the mark of a default
  // plugin.
  const plugin = (identifier: string, more: Partial<PluginRecord> = {}): PluginRecord => ({
    identifier,
    name: identifier,
    type: "menu",
    module: {},
    ...more,
  });
  const navigations: NavigationRecord[] = [
    { id: "1", category: "menu", navigation_type: "top", nav_items: [] },
  ];
  // The first two share the identifier that the menu's navigation_type names; the third matches by
  // its type alone.
  const [fallback, own, other] = [plugin("top", { default: true }), plugin("top"), plugin("side")];
  const resolve = (plugins: PluginRecord[], among: NavigationRecord[] = navigations) =>
    resolveNavigationPlugin({ category: "menu", navigations: among, plugins });
  // The default plugin stands before the app's own in the list, so the result shows that the mark
  // decides and not the order.
  expect(resolve([other, fallback, own])).toBe(own);
  expect(resolve([other])).toBe(other);
  // Without a navigation record there is no type to look for, so even a plugin of the type "menu"
  // is not taken.
  expect(resolve([other], [])).toBeNull();
});
