import { type DeviceKind, runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import { idOf } from "@sunvale/config/service/ids";
import { screenId } from "@sunvale/config/service/sections";
import { configurationFiles } from "@sunvale/config/service/service";
import { PHRASES } from "@sunvale/demo/catalogue/phrases";
import { withValues } from "@sunvale/demo/faults";
import { beforeAll, expect, test } from "vitest";
import { type Device, type DeviceName, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, playWithThumb, positionOf, walk } from "./walk";

const open = deviceOpener();

/** Values that services may send instead of the expected ones. */
const VALUES = ["", {}, 7, [null], null, true, [], "text", { a: 1 }];

/** The paths in an entry that get such a value; the first is the entry itself. */
const IN_ENTRY = [
  "",
  ".id",
  ".title",
  ".summary",
  ".type",
  ".content",
  ".link",
  ".extensions",
  ".extensions.details",
  ".media_group",
  ".media_group.0",
  ".media_group.0.media_item",
  ".media_group.0.media_item.0",
];

/** The paths in a group with a heading and a rail. */
const IN_GROUP = [
  "",
  ".id",
  ".component_type",
  ".data",
  ".data.source",
  ".data.mapping",
  ".rules",
  ".styles",
  ".localizations",
  ".ui_components",
  ".ui_components.0",
  ".ui_components.0.styles.cell_plugin_configuration_id",
  ".ui_components.1.component_type",
  ".ui_components.1.styles",
  ".ui_components.1.styles.cell_plugin_configuration_id",
  ".ui_components.1.styles.horizontal_list_cell_width",
];

/**
 * One odd value in each item of a list. The two tables' lengths have no common divisor, so every value reaches every
 * path.
 */
const oddValues = (places: string[], count: number, from: number, list = "") =>
  Object.fromEntries(
    Array.from({ length: count }, (_, index) => [
      `${list}${index}${places[(from + index) % places.length]}`,
      VALUES[(from + index) % VALUES.length],
    ]),
  );

/** Home's collections; each shows at least twelve titles. */
const RAILS = [
  "trending",
  "originals",
  "new",
  "thrillers",
  "worlds",
  "family",
  "true-stories",
  "light",
];
const ODD_TITLES = 11;

/** One odd value in each cell style, each time in another setting. */
const oddStyles = (origin: string, kind: DeviceKind) =>
  Object.fromEntries(
    Object.entries(configurationFiles(origin, kind).cellStyles).map(([id, style], index) => {
      const settings = Object.keys(style.configuration.styles ?? {});
      const setting = settings[index % settings.length];
      return [`${id}.configuration.styles.${setting}`, VALUES[index % VALUES.length]];
    }),
  );

/** The layout with odd records in its lists, and with odd groups above home's last component. */
function oddLayout(origin: string, kind: DeviceKind) {
  const { screens = [], navigations = [] } = configurationFiles(origin, kind).layout;
  const withOddGroups = screens.map((screen) => {
    const { home, ui_components: own = [] } = screen;
    const group = own?.find(({ data }) => String(data?.source).includes("trending"));
    if (!home || !own || !group) return screen;
    const groups = IN_GROUP.map((_, index) => ({ ...group, id: `odd-${index}` }));
    const odd = Object.values(Object(withValues(groups, oddValues(IN_GROUP, groups.length, 0))));
    return { ...screen, ui_components: [...own.slice(0, -1), ...odd, ...own.slice(-1)] };
  });
  const withOddItems = navigations.map((menu) => ({
    ...menu,
    nav_items: [...menu.nav_items, ...VALUES],
  }));
  return {
    screens: [...VALUES, ...withOddGroups],
    navigations: [...VALUES, ...withOddItems],
  };
}

beforeAll(async () => {
  const { service, page } = await open("web");
  const spoil = (path: string, set: Record<string, unknown>) => service.faults.push({ path, set });
  for (const [index, rail] of RAILS.entries()) {
    const odd = oddValues(IN_ENTRY, ODD_TITLES, index * ODD_TITLES, "entry.");
    spoil(`/catalogue/collections/${rail}`, odd);
  }
  spoil("/catalogue/episodes", oddValues(IN_ENTRY, 49, RAILS.length * ODD_TITLES, "entry."));
  const { origin } = new URL(page.url());
  for (const kind of ["tv", "mobile"] as const) {
    const { layout_url, cell_styles_url } = runtimeConfigurationUrls("", kind);
    spoil(layout_url, oddLayout(origin, kind));
    spoil(cell_styles_url, oddStyles(origin, kind));
  }
});

const HEARTED = { id: "hearted", title: "Saved long ago", type: { value: "video" } };

/** The lists stored on devices, by namespace and key. */
const STORED_LISTS = [
  [
    ["local_favourites", "favourites"],
    [...VALUES, HEARTED],
  ],
  [["continue-watching", "continue-watching"], VALUES],
];

/** Opens a device whose stored lists contain odd values as well. */
async function openWithOddLists(name: DeviceName): Promise<Device> {
  const device = await open(name);
  await device.page.evaluate((lists) => {
    for (const [place, list] of lists) {
      localStorage.setItem(JSON.stringify(place), JSON.stringify(list));
    }
  }, STORED_LISTS);
  await device.page.reload();
  return device;
}

/** Opens another screen, and goes back to the same cell. */
async function visit({ focus, press }: Device, isThere: () => Promise<unknown>) {
  const from = await focus();
  await press("Enter");
  await isThere();
  await press("Escape");
  await expect.poll(focus).toBe(from);
}

test.each<DeviceName>(["android_tv", "samsung_tv", "tvos"])(
  "odd values cost a viewer of %s nothing but their own cells and rails",
  async (name) => {
    const device = await openWithOddLists(name);
    const { page, focus, press, errors } = device;
    await page.locator("[data-focus]").waitFor({ state: "attached" });
    await device.screenshot(`odd-${name}`);
    const rows = await walk(device, "ArrowDown");
    const rails = RAILS.map((rail) => expect.stringContaining(idOf(`home/${rail}`)));
    expect(rows).toEqual(expect.arrayContaining(rails));
    await press("ArrowRight", 49);
    await expect.poll(focus).toMatch(/__index:4\d$/);
    // Above the rails are the menu and the hero.
    for (let row = rows.length - 1; row > 2; row--) {
      await move(device, "ArrowUp");
      await press("ArrowRight", 13);
      await expect.poll(focus).toMatch(/-all__index/);
    }
    await visit(device, () => expect.poll(focus).toMatch(/^grid_component/));
    await move(device, "ArrowLeft");
    await visit(device, async () => {
      await expect.poll(() => positionOf(page.locator("video"))).toBeGreaterThan(0);
    });
    expect(errors).toEqual([]);
  },
);

test("odd values cost a viewer of a phone nothing but their own cells and rails", async () => {
  const device = await openWithOddLists("android");
  const { page, tap, back, errors, screenshot } = device;
  for (const rail of RAILS) await page.getByTestId(rail).first().scrollIntoViewIfNeeded();
  await screenshot("odd-phone");
  const grid = page.getByTestId(screenId("collection")).first();
  await tap(PHRASES.en.showAll);
  await grid.waitFor();
  await screenshot("odd-phone-grid");
  await back();
  await grid.waitFor({ state: "detached" });
  await openSection(device, "favourites");
  await page.getByText(HEARTED.title).waitFor();
  await screenshot("odd-phone-list");
  await back();
  await playWithThumb(device, "island-of-second-chances");
  await screenshot("odd-phone-film");
  expect(errors).toEqual([]);
});
