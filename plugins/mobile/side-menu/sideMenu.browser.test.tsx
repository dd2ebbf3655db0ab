/*
 * Runs the side menu in a browser on a stage with two known screens. Each test first opens the
 * drawer by a changed signal, then touches the backdrop or an item and checks where the panel ends
 * up. The stage's navigator and host record what was opened and reported.
 */
import type { NavItem } from "@sunvale/config/formats";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { DimensionsContext } from "@sunvale/rendering/views/dimensionsContext";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import type { MenuSignal } from "../shell";
import { SideMenuComponent } from "./SideMenuComponent";

const item = (title: string, type = "nav_screen", source?: string): NavItem => ({
  id: `item-${title}`,
  type,
  title,
  data: { target: title, source },
});

/**
 * One item for each way through the choice: a label and a plain item with a known screen, a label
 * without one, and an item that leads to an outside address.
 */
const ITEMS = [
  item("home", "label"),
  item("films"),
  item("gone", "label"),
  item("shop", "url-nav-item", "https://shop.example"),
];

const SIZE = { width: 375, height: 812 };

/** An Android phone whose menu has just been asked to open. */
async function openDrawer() {
  // The browser window gets the same size as the context below, so that measured positions and
  // computed styles agree.
  await resizeWindow(SIZE.width, SIZE.height);
  const screens = ["home", "films"].map((id) => ({ id, type: "general_content" }));
  const { Stage, navigator, host } = createStage({ layout: { screens }, isTV: false });
  // This one object serves as the resting value of all three signals, so a rerender that passes it
  // again triggers nothing.
  const still = {};
  const Menu = ({ toggleMenu }: { toggleMenu: MenuSignal }) => (
    <DimensionsContext value={SIZE}>
      <SideMenuComponent
        closeMenu={still}
        isRTL={false}
        nav_items={ITEMS}
        navigator={useNavigation()}
        openMenu={still}
        selected="films"
        setContentExtraStyle={() => {}}
        toggleMenu={toggleMenu}
      />
    </DimensionsContext>
  );
  const view = await render(<Menu toggleMenu={still} />, { wrapper: Stage });
  const menu = view.getByTestId("side-menu");
  const list = () => menu.getByRole("menu", { includeHidden: true }).element();
  // The panel's left edge reaches 0 only when it has slid in completely. The list is looked up
  // with hidden elements included, because the closed menu is aria-hidden.
  const isOpen = () => list().getBoundingClientRect().left === 0;
  expect(isOpen()).toBe(false);
  // A new object is a new signal, and this one toggles the closed drawer open.
  await view.rerender(<Menu toggleMenu={{}} />);
  await expect.poll(isOpen).toBe(true);
  return { menu, navigator, host, isOpen };
}

test("the drawer lies below the bar, and goes when what it left of the screen is touched", async () => {
  const { menu, isOpen } = await openDrawer();
  const { top, width, height } = menu.element().getBoundingClientRect();
  expect({ top, width, height }).toEqual({ top: 56, width: 375, height: 812 - 56 });
  await menu.click({ position: { x: 350, y: 400 } });
  await expect.poll(isOpen).toBe(false);
});

test.each([
  ["home", ["home"], false],
  ["films", ["films"], false],
  ["gone", [], false],
  ["shop", [], true],
])("choosing %s opens %j, and leaves the drawer open: %s", async (title, opened, staysOpen) => {
  const { menu, navigator, host, isOpen } = await openDrawer();
  await menu.getByText(title).click();
  expect(navigator.replace.mock.calls.map(([screen]) => screen.id)).toEqual(opened);
  expect(host.openedUrls).toEqual(staysOpen ? ["https://shop.example"] : []);
  expect(host.analyticsEvents).toEqual([{ name: "tap_menu", payload: { selected_area: title } }]);
  // The drawer is open at the moment of the click, so an immediate check for "still open" would
  // pass even if it had just begun to close. The pause gives such a movement time to show.
  await new Promise((resolve) => setTimeout(resolve, 600));
  await expect.poll(isOpen).toBe(staysOpen);
});
