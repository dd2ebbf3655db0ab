/*
 * Draws the top menu in a browser above a stand-alone content element, sends it keys and checks
 * where the focus lands. openMenu gives the content the focus first, so the key sequences begin
 * with "up" to enter the menu. The same helper serves the checks of opened sections, reported
 * events, letter sizes, scrolling and deeper screens. Focus managers and trails are shared between
 * tests, so a test that changes them also has to put them back.
 */
import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { topMenuFocusManager } from "@sunvale/rendering/focus/topMenuFocus";
import type { Direction, FocusElement } from "@sunvale/rendering/model";
import { createStage, press } from "@sunvale/rendering/screens/testing/stage";
import { useLayoutEffect, useRef } from "react";
import { describe, expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { TopMenuBar } from "./plugin";

/**
 * The id serves as the title and the target too, so selecting "films" selects the item with that
 * id.
 */
const item = (id: string, type: string, position: number): NavItem => ({
  id,
  type,
  position,
  title: id,
  data: { target: id },
});

/**
 * The label at position 3 divides the sides: logo and search stand left, and all, badge and
 * account right. Home, films and series form the centre. The expected indexes below rest on this
 * order.
 */
const ITEMS = [
  item("logo", "tv_left_image", 1),
  item("search", "tv_left_button", 2),
  item("home", "label", 3),
  item("films", "nav_screen", 4),
  item("series", "nav_screen", 5),
  item("all", "tv_right_button", 6),
  item("badge", "tv_right_image", 7),
  item("account", "tv_right_button", 8),
];

interface MenuOptions {
  selected?: string;
  items?: NavItem[];
  styles?: ConfigurationValues;
  language?: "en" | "he";
  navigator?: Partial<Navigator>;
  os?: string;
}

/** Draws the menu above a screen, as the televisions' layout does. */
async function openMenu({
  selected = "home",
  items = ITEMS,
  styles = {},
  ...options
}: MenuOptions = {}) {
  // Series has no screen here on purpose of the test that presses it: an event is reported, but
  // nothing is opened.
  const screens = ["home", "films", "all"].map((id) => ({ id, type: "general_content", name: id }));
  const stage = createStage({ layout: { screens }, ...options });
  function Screen() {
    const bar = useRef<FocusElement>(null);
    const content = useRef<FocusElement>(null);
    // Runs once, before the first key, so that "up" has a place to start from.
    useLayoutEffect(() => focusManager.setFocus(content), []);
    return (
      <>
        <Focusable id="navbar" nextFocusDown={content} ref={bar}>
          {(focused, parentFocus) => (
            <TopMenuBar
              focused={focused}
              isVisible
              navigationProps={{ selected, title: null, nav_items: items, styles }}
              parentFocus={parentFocus}
              styles={styles}
            />
          )}
        </Focusable>
        <Focusable id="content" nextFocusUp={bar} ref={content}>
          {() => null}
        </Focusable>
      </>
    );
  }
  const view = await render(<Screen />, { wrapper: stage.Stage });
  return { ...stage, view };
}

/**
 * Up and down have no entry and therefore stay as they are.
 */
const MIRRORED: Partial<Record<Direction, Direction>> = { left: "right", right: "left" };

const CENTRE = (id: string) => `navbar-item--${id}`;

type Move = [name: string, selected: string, keys: string, expected: string];

/**
 * Account has index 2 in the right group, behind all and badge. Going up reaches the group's first
 * button, all, and going left from there reaches index 2 of the centre, which is series. The
 * unknown "details" belongs to no group, and the centre is entered at home.
 */
const MOVES: Move[] = [
  ["enters at the selected section", "films", "up", CENTRE("films")],
  ["enters at the selected button's group", "account", "up", "all"],
  ["enters the centre at the selected button's index", "account", "up left", CENTRE("series")],
  ["enters the centre beside an unknown screen", "details", "up", CENTRE("home")],
  ["leads back to the content", "films", "up down", "content"],
  ["walks the centre", "home", "up right right", CENTRE("series")],
  ["leaves the centre at its start", "home", "up left", "search"],
  ["stops before a picture", "home", "up left left", "search"],
  ["comes back from the start", "home", "up left right", CENTRE("home")],
  ["leaves the centre at its end", "series", "up right", "all"],
  ["does not jump over a picture", "series", "up right right", "all"],
  [
    "comes back from the end to the selected section",
    "films",
    "up right right left",
    CENTRE("films"),
  ],
  ["leads from a button to the content", "series", "up right down", "content"],
];

describe.each(["en", "he"] as const)("the focus in the menu, in %s", (language) => {
  it.each(MOVES)("%s", async (_name, selected, keys, expected) => {
    await openMenu({ selected, language });
    const directions = keys.split(" ") as Direction[];
    // The moves are written for a layout from left to right. In Hebrew "up left" is pressed as "up
    // right", and must reach the same item.
    const onScreen = directions.map((key) => (language === "he" && MIRRORED[key]) || key);
    expect(await press(...onScreen)).toBe(expected);
  });
});

it("enters a centre with fewer sections than the selected button's index at its last one", async () => {
  // Without series the centre ends at index 1, while account still has index 2, so the focus must
  // stop at films.
  await openMenu({ selected: "account", items: ITEMS.filter(({ id }) => id !== "series") });
  expect(await press("up", "left")).toBe(CENTRE("films"));
});

it.each(["samsung_tv", "lg_tv", "web"])(
  "leaves the focus on the button that opened the screen, but is entered at its sections, on %s",
  async (os) => {
    // The trail has to exist before the menu is drawn and entered. While it lasts, "up" returns to
    // account; after its end the same key enters the centre at home, although account is still
    // selected.
    focusTrails.change({ from: "home", to: "account", kept: [] });
    await openMenu({ os, selected: "account" });
    expect(await press("up")).toBe("account");
    focusTrails.end();
    expect(await press("down", "up")).toBe(CENTRE("home"));
    // Home, films, series, then all: the third key leaves the centre.
    expect(await press("right", "right", "right"), "keys lead to the first button").toBe("all");
  },
);

it("leads past a picture from a button to the centre", async () => {
  // The picture now stands between the button and the centre. The slice drops the first two of the
  // usual items, which these two replace.
  const swapped = [item("search", "tv_left_button", 1), item("logo", "tv_left_image", 2)];
  await openMenu({ items: [...swapped, ...ITEMS.slice(2)] });
  expect(await press("up", "left")).toBe("search");
  expect(await press("right")).toBe(CENTRE("home"));
});

it.each([
  ["android", "search"],
  ["samsung_tv", CENTRE("films")],
])("on %s a button beside sections of no label leads to %s", async (os, expected) => {
  // With no label to give a position, the groups follow from the types, so search is still on the
  // left. From there "right" stays on search on Android, but reaches the selected films on the
  // Samsung television.
  const items = ITEMS.filter(({ type }) => type !== "label");
  await openMenu({ os, items, selected: "films" });
  expect(await press("up")).toBe(CENTRE("films"));
  expect(await press("left")).toBe("search");
  expect(await press("right")).toBe(expected);
});

it("brings the screen back to its top when the focus comes to a button of a web television", async () => {
  const onMenu = vi.fn();
  topMenuFocusManager.subscribeOnReceiveFocus(onMenu);
  await openMenu({ os: "lg_tv", selected: "account" });
  await press("up");
  // Unsubscribed before the check, so that a failing check leaves no listener behind for later
  // tests.
  topMenuFocusManager.unsubscribeOnReceiveFocus(onMenu);
  expect(onMenu).toHaveBeenCalled();
});

it("opens the section that is pressed, and tells of it", async () => {
  const { host, navigator } = await openMenu();
  await press("up", "right", "enter");
  expect(navigator.replace).toHaveBeenCalledWith(expect.objectContaining({ id: "films" }));
  expect(host.analyticsEvents).toContainEqual({
    name: "tap_menu",
    payload: { selected_area: "films" },
  });
  // Series is reported like films, but the count of replace calls must stay at one. The next key
  // to the right leaves the centre for all, which does have a screen.
  await press("right", "enter");
  expect(host.analyticsEvents.at(-1)?.payload).toEqual({ selected_area: "series" });
  expect(navigator.replace, "the layout has no such screen").toHaveBeenCalledOnce();
  await press("right", "enter");
  expect(navigator.replace).toHaveBeenLastCalledWith(expect.objectContaining({ id: "all" }));
});

it.each([
  ["android", 31],
  ["samsung_tv", 32],
  ["web", 32],
])("names the sections in the letters that are meant for %s", async (os, size) => {
  // Both sizes are given at once, so the measured one tells which key was read: 31 for Android, 32
  // for Samsung and for the web.
  const styles = {
    menu_items_label_android_tv_font_size: 31,
    menu_items_label_samsung_font_size: 32,
  };
  const { view } = await openMenu({ os, styles });
  const { fontSize } = getComputedStyle(view.getByText("HOME").element());
  expect(fontSize).toBe(`${size}px`);
});

it("leaves the places of pictures empty that cannot be had", async () => {
  // The address names an image type but holds no image data, so loading fails and no img element
  // may remain.
  const items = ITEMS.map((each) => ({ ...each, assets: { icon: "data:image/png," } }));
  const { view } = await openMenu({ items });
  await expect.poll(() => view.container.querySelectorAll("img").length).toBe(0);
});

it.each(["android", "samsung_tv"])(
  "shows more sections than fit one after the other on %s",
  async (os) => {
    await resizeWindow(1920, 1080);
    // The first label has position 0, so the button's side comes from its type, and it goes right
    // behind the 20 sections.
    const sections = Array.from({ length: 20 }, (_, index) => item(`s${index}`, "label", index));
    const items = [...sections, item("search", "tv_right_button", 20)];
    const { view } = await openMenu({ os, items, selected: "s0" });
    const button = view.getByTestId("navBarItems-right").element().getBoundingClientRect();
    // A point 20 pixels past the button, at half its height. A section's name found there would
    // mean that the row runs on behind the buttons.
    const beside = document.elementFromPoint(button.right + 20, button.top + button.height / 2);
    expect(beside?.textContent, "none runs past the buttons").not.toMatch(/^S\d+$/);
    /** What the viewer sees at the two ends of a section's name. */
    const endsOf = (name: string) => () => {
      // Asks the document what is on top one pixel inside either end, so a name that is cut off or
      // covered fails even though its element exists. The outer function returns another one,
      // which the poll can call again while the row still scrolls.
      const text = view.getByText(name, { exact: true }).element();
      const { left, right, top, height } = text.getBoundingClientRect();
      const seen = (x: number) => document.elementFromPoint(x, top + height / 2)?.textContent;
      return [seen(left + 1), seen(right - 1)];
    };
    // Entering at S0, 14 keys to the right lead to S14. Leaving and entering again must bring S0
    // back into sight.
    await press("up", ...Array<Direction>(14).fill("right"));
    await expect.poll(endsOf("S14")).toEqual(["S14", "S14"]);
    await press("down", "up");
    await expect.poll(endsOf("S0")).toEqual(["S0", "S0"]);
  },
);

describe("on a deeper screen", () => {
  // Genre is a text and cast an object, which gives one path that can be shown and one that must
  // fall back to the screen's name.
  const deeper = {
    canGoBack: () => true,
    screenTitle: "A series",
    screenData: { extensions: { genre: "Drama", cast: {} } },
  };
  const custom = (path: string) => ({
    screen_info_top_label_data_key: "custom",
    screen_info_top_label_custom_data_key: path,
  });

  it.each([
    ["the screen's name", {}, "A series"],
    ["a member of its data", custom("extensions.genre"), "Drama"],
    ["the name in place of what is no text", custom("extensions.cast"), "A series"],
  ])("shows %s", async (_name, styles, expected) => {
    const { view } = await openMenu({ styles, navigator: deeper });
    // Compares the whole text of the view, so a section's name left beside the title would fail as
    // well.
    expect(view.container.textContent).toBe(expected);
  });

  it("ends a long name inside the menu", async () => {
    // Ten repeats make 240 characters, far more than fit into a width of 900.
    const screenTitle = "A series without an end ".repeat(10);
    const styles = { top_menu_width: 900 };
    const { view } = await openMenu({ styles, navigator: { ...deeper, screenTitle } });
    const { left, right } = view.getByText("A SERIES").element().getBoundingClientRect();
    expect(left).toBeGreaterThanOrEqual(0);
    expect(right).toBeLessThanOrEqual(900);
  });

  it("keeps only what its styles allow", async () => {
    // Buttons are allowed but pictures are not, so logo and badge are gone. "Up" reaches all, and
    // "left" goes straight to search.
    const shown = await openMenu({ styles: { show_buttons: true }, navigator: deeper });
    expect(await press("up")).toBe("all");
    expect(await press("left"), "its other buttons can be reached").toBe("search");
    // Both views use the ids navbar and content, so the first has to go before the second is
    // drawn.
    await shown.view.unmount();
    const styles = { hide_secondary_level_menu: true };
    const { view } = await openMenu({ styles, navigator: deeper });
    expect(view.container.textContent).toBe("");
  });
});
