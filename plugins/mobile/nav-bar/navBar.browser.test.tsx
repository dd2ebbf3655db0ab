/*
 * Renders the whole bar in a browser and checks what it shows, where it stands and what its
 * buttons do. draw builds a stage with one bar, an optional menu and further screens, and returns
 * the navigator, the menu callbacks and the recorded events. The tests then click or measure the
 * page and compare the outcome with those records. Positions rest on the window size that is set
 * before each test.
 */
import type { LayoutFileScreen, NavItem, NavigationRecord } from "@sunvale/config/formats";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { Text } from "react-native";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { NavBar } from "./NavBar";
import type { NavItemButtonProps } from "./NavBarRightButtons";

// The limits 390 and 195 in the tests below are this width and its half.
beforeEach(() => resizeWindow(390, 844));

interface BarOptions {
  record?: Partial<NavigationRecord>;
  screens?: LayoutFileScreen[];
  /**
   * The navigation_type of the menu; without it the layout has no menu at all.
   */
  menu?: string;
  home?: boolean;
  own?: Partial<Navigator>;
  language?: "en" | "he";
}

/**
 * Reached through the plugin identifier cast, which an item names as its type.
 */
const Cast = ({ navItem }: NavItemButtonProps) => <Text>{`Own button ${navItem.id}`}</Text>;

async function draw({ record, screens = [], menu, home, own, language }: BarOptions) {
  const bar: NavigationRecord = {
    id: "bar",
    category: "nav_bar",
    navigation_type: "kiteframe_kestova_navbar",
    nav_items: [],
    ...record,
  };
  const tabs = { id: "menu", category: "menu", navigation_type: menu, nav_items: [] };
  // Used both by the home screen and by the layout itself.
  const navigations = menu ? [bar, tabs] : [bar];
  const { Stage, navigator, host } = createStage({
    os: "ios",
    isTV: false,
    language,
    layout: {
      screens: [{ id: "home", type: "general_content", navigations }, ...screens],
      navigations,
    },
    plugins: [{ name: "cast", identifier: "cast", type: "nav_item", module: Cast }],
    navigator: { screenTitle: "my favourite films", ...own },
  });
  const asked = { setToggleMenu: vi.fn(), setCloseMenu: vi.fn() };
  // useNavigation needs the stage's context, so it is called in a component beneath Stage and not
  // in draw.
  const Bar = () => <NavBar {...bar} {...asked} home={home} navigator={useNavigation()} />;
  await render(<Bar />, { wrapper: Stage });
  // Read at the time of the call, so it includes the clicks made after draw has returned.
  const events = () => host.analyticsEvents.map(({ name, payload }) => [name, payload]);
  return { navigator, asked, events };
}

/**
 * A partial match that ignores case, so it also finds My Favourite Films.
 */
const title = page.getByText("favourite", { exact: false });
const picture = (name: string) =>
  Array.from(document.images).some((image) => image.getAttribute("src") === `memory://${name}`);
const left = page.getByTestId("nav_bar_left_icon");

// Each row gives the name, the bar's styles, whether it is home, the expected text or null, and
// whether the logo shows.
test.each<[string, Record<string, unknown>, boolean, string | null, boolean]>([
  ["its title as it is", {}, false, "my favourite films", false],
  [
    "its title in capitals",
    { title_text_transform: "capitalize" },
    false,
    "My Favourite Films",
    false,
  ],
  [
    "as much of its title as there is room for",
    { style: "center", title_size: 60, title_max_width: 2000 },
    false,
    "my favourite films",
    false,
  ],
  ["the logo", { presentation_style: "logo" }, false, null, true],
  ["the logo at home", { homescreen_show_logo: true }, true, null, true],
  ["its title elsewhere", { homescreen_show_logo: true }, false, "my favourite films", false],
  ["nothing", { presentation_style: "hidden", homescreen_show_logo: true }, true, null, false],
])("a screen shows %s", async (_, styles, home, text, showsLogo) => {
  await draw({ record: { styles }, home });
  expect(title.elements().map(({ textContent }) => textContent)).toEqual(text ? [text] : []);
  // Also holds for size 60 with a maximum width of 2000, where the window and not the configured
  // width sets the limit. Rows without text skip the loop.
  for (const element of title.elements()) {
    expect(element.getBoundingClientRect().right).toBeLessThanOrEqual(390);
  }
  expect(picture("navbar_logo")).toBe(showsLogo);
});

test.each(["center", "left"])(
  "a long title with the style %s ends at the buttons",
  async (style) => {
    const nav_items = ["search", "help", "account"].map((id) => item(id));
    await draw({ record: { nav_items, styles: { style, title_size: 60, title_max_width: 2000 } } });
    const { left: start, right: end } = title.element().getBoundingClientRect();
    const picture = left.element().querySelector("img");
    // A comparison with NaN fails, so a missing picture fails the test instead of passing
    // unnoticed.
    expect(start).toBeGreaterThanOrEqual(picture?.getBoundingClientRect().right ?? NaN);
    // The first of the three items, whose left edge bounds the title.
    const button = page.getByTestId("search").element().getBoundingClientRect();
    expect(end).toBeLessThanOrEqual(button.left);
    // Guards against a title that meets both limits by shrinking to almost nothing.
    expect(end - start).toBeGreaterThan(150);
  },
);

test("a short title stands in the middle of the bar, however many buttons there are", async () => {
  const nav_items = ["search", "help"].map((id) => item(id));
  await draw({ record: { nav_items, styles: { style: "center" } } });
  const { left: start, right: end } = title.element().getBoundingClientRect();
  // Precision 0 allows a deviation of less than half a pixel.
  expect((start + end) / 2).toBeCloseTo(195, 0);
});

test.each<[string, BarOptions]>([
  ["on either side", { language: "he", menu: "tabs", own: { canGoBack: () => true } }],
  ["also from a screen without a menu that a link has opened", {}],
])("the left button leads back, %s", async (_, options) => {
  const { navigator, events } = await draw(options);
  expect(picture("navbar_back_btn_ui_builder")).toBe(true);
  await left.click();
  expect(navigator.goBack).toHaveBeenCalledWith();
  expect(events()).toEqual([["tap_navbar_back_button", { trigger: "navbar" }]]);
});

const account = { id: "account", type: "general_content" };

// The last row has no menu, yet its target keeps the button from becoming a back button, and no
// screen with that id exists.
test.each<[string, BarOptions, { pushed: string[]; toggled: number }]>([
  ["opens the drawer", { menu: "kiteframe_side_menu" }, { pushed: [], toggled: 1 }],
  [
    "opens the screen that stands for the menu",
    { record: { general: { override_menu_target: "account" } }, screens: [account], menu: "tabs" },
    { pushed: ["account"], toggled: 0 },
  ],
  [
    "does nothing when that screen is gone",
    { record: { general: { override_menu_target: "account" } } },
    { pushed: [], toggled: 0 },
  ],
])("where there is nothing to go back to, the left button %s", async (_, options, expected) => {
  const { navigator, asked, events } = await draw(options);
  await left.click();
  expect({
    pushed: navigator.push.mock.calls.map(([{ id }]) => id),
    toggled: asked.setToggleMenu.mock.calls.length,
  }).toEqual(expected);
  // The same in each row, because the event is sent before the target is looked up.
  expect(events()).toEqual([["tap_menu", { selected_area: "side_menu" }]]);
});

test("above tabs, which are always there, no button offers a menu", async () => {
  await draw({ menu: "tabs" });
  expect(left.elements()).toEqual([]);
});

/**
 * Defined below some tests that use it, which works because their bodies run after the module has
 * loaded.
 */
const item = (id: string, more: Partial<NavItem> = {}): NavItem => ({
  id,
  type: "button",
  title: `To ${id}`,
  data: { target: id },
  ...more,
});

test("the buttons on the right open screens, some in a modal; a plugin may bring its own", async () => {
  const { navigator, asked, events } = await draw({
    record: {
      nav_items: [
        item("search"),
        item("nowhere"),
        item("unknown", { type: "unheard-of" }),
        item("own", { type: "cast" }),
        item("help"),
        item("account", { general: { presentation_type: "modal" } }),
      ],
    },
    screens: [
      account,
      { id: "search", type: "general_content" },
      { id: "help", type: "general_content", general: { transition_type: "modal" } },
    ],
  });
  expect(page.getByTestId("unknown").elements()).toEqual([]);
  await expect.element(page.getByText("Own button own")).toBeInTheDocument();
  // The item nowhere has a target without a screen: its press closes the menu but opens nothing,
  // hence four closings and three screens opened.
  for (const id of ["search", "nowhere", "help", "account"]) await page.getByTestId(id).click();
  expect(navigator.push.mock.calls.map(([{ id }]) => id)).toEqual(["search"]);
  // The item help is modal through its screen's transition_type, account through its own
  // presentation_type.
  expect(navigator.openModal.mock.calls.map(([modal]) => modal.item.id)).toEqual([
    "help",
    "account",
  ]);
  expect(asked.setCloseMenu).toHaveBeenCalledTimes(4);
  // The selected area is the item's title, not its id.
  expect(events()[0]).toEqual(["tap_menu", { selected_area: "To search" }]);
  const { width, height } = page.getByTestId("search").element().getBoundingClientRect();
  expect(Math.min(width, height)).toBeGreaterThanOrEqual(44);
});
