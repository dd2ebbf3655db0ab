import type { NavItem, NavigationRecord } from "@sunvale/config/formats";
import {
  drawer,
  drawerBar,
  ownBar,
  sectionBar,
  tabBar,
  titleBar,
} from "@sunvale/config/service/mobile/navigations";
import { type Section, screenId } from "@sunvale/config/service/sections";
import { menu } from "@sunvale/config/service/tv/menu";
import type { Device } from "./device";
import { move } from "./walk";

/** Opens a section by whatever leads there: a television's menu, or a phone's tabs, bar or drawer. */
export const openSection = (device: Device, section: Section): Promise<void> =>
  device.isPhone ? touchSection(device, section) : walkToSection(device, section);

const itemsTo = (section: Section, menus: NavigationRecord[]): NavItem[] =>
  menus
    .flatMap(({ nav_items }) => nav_items)
    .filter(({ data }) => data?.target === screenId(section));

async function walkToSection(device: Device, section: Section): Promise<void> {
  await device.page.locator("[data-focus]").waitFor({ state: "attached" });
  const items = itemsTo(section, [menu]);
  const isThere =
    (await walkTo(device, "ArrowUp", menu.nav_items)) &&
    ((await walkTo(device, "ArrowRight", items)) || (await walkTo(device, "ArrowLeft", items)));
  if (!isThere) throw new Error(`The remote finds no way to "${section}"`);
  await device.press("Enter");
}

/** Presses a key until one of these items has the focus; false if the focus stays elsewhere. */
async function walkTo(device: Device, key: string, items: NavItem[]): Promise<boolean> {
  let last: string | null | undefined;
  for (let now = await device.focus(); now !== last; now = await move(device, key)) {
    if (items.some(({ id }) => now?.includes(id))) return true;
    last = now;
  }
  return false;
}

async function touchSection({ page, tap }: Device, section: Section): Promise<void> {
  const tabs = itemsTo(section, [tabBar]);
  if (tabs.length > 0) return tap(page.getByRole("tab", { name: nameOf(tabs) }));
  const buttons = itemsTo(section, [sectionBar, drawerBar, titleBar, ownBar]);
  if (buttons.length > 0) {
    return tap(page.getByTestId(new RegExp(buttons.map(({ id }) => id).join("|"))));
  }
  const menuButton = page.getByTestId("nav_bar_left_icon");
  await menuButton.waitFor();
  // The last tab leads to screens that have a drawer in place of the tabs.
  const browse = page.getByRole("tab", { name: nameOf(itemsTo("genres", [tabBar])) });
  if (await browse.isVisible()) {
    await tap(browse);
    await browse.waitFor({ state: "hidden" });
  }
  await tap(menuButton);
  await tap(page.getByRole("menuitem", { name: nameOf(itemsTo(section, [drawer])) }));
}

/** Matches the items' labels in all languages of the app. */
function nameOf(items: NavItem[]): RegExp {
  const names = items.flatMap(({ localizations }) =>
    Object.values(localizations ?? {}).map((texts) => texts.localized_label),
  );
  return new RegExp(`^(${names.join("|")})$`);
}
