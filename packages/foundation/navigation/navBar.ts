/*
 * Decides whether the nav bar and the menu are visible, which plugin draws a navigation and which
 * items go where. A screen carries navigation records; the one of a category gives both the name
 * of its plugin and the properties to draw it with, whose items are then sorted and divided around
 * the label. The visibility checks run from the strongest rule to the weakest, and the first that
 * applies decides, so their order matters. Switches from the configuration may be stored as texts
 * and are therefore converted before they are tested. No result is kept between calls.
 */
import type { NavItem, NavigationRecord } from "@sunvale/config/formats";
import { isTV } from "@sunvale/host/platform";
import { logger } from "../logging/loggers";
import type { PluginList, PluginRecord } from "../plugins/model";
import { getBoolFromConfigValue } from "../values/booleans";
import { memberOf } from "../values/memberOf";
import type { Navigator, TargetScreen } from "./model";
import { routeIsPlayerScreen } from "./routes";

const navigationLogger = logger.addSubsystem("NavigationUtils");

type Navigations = readonly NavigationRecord[] | null | undefined;

/** The properties from which a menu is drawn. */
export interface NavigationProps
  extends Pick<NavigationRecord, "styles" | "assets" | "nav_items" | "rules"> {
  /**
   * The id of the active river, by which the menu can mark its current item.
   */
  selected: string;
  title: string | null;
  home?: boolean;
}

/** A screen as the navigator presents it. */
export interface PresentedScreen extends Omit<TargetScreen, "navigations"> {
  /**
   * Replaces the inherited property with a type that also takes null and a read-only list.
   */
  navigations?: Navigations;
  /** Set for a hook's screen, which a plugin shows before the requested one. */
  hookPlugin?: { module?: unknown };
  /** The screen that an entry, or a hook, leads to. */
  targetScreen?: Pick<TargetScreen, "general" | "type">;
}

/**
 * If several records share a category, the first one wins.
 */
export const findNavigation = (
  category: string,
  navigations: Navigations,
): NavigationRecord | undefined =>
  navigations?.find((navigation) => navigation.category === category);

export function getNavigationType(category: string, navigations: Navigations): string | undefined {
  // Missing and empty lists are logged here; a filled list that lacks the category gives undefined
  // without this warning.
  if (!navigations?.length) {
    navigationLogger.warning("getNavigationType: navigations data is empty");
    return undefined;
  }
  return findNavigation(category, navigations)?.navigation_type;
}

/** The plugin that draws a category's navigation. */
export function resolveNavigationPlugin({
  category,
  navigations,
  plugins,
}: {
  category: string;
  navigations: Navigations;
  plugins: PluginList;
}): PluginRecord | null {
  const identifier = getNavigationType(category, navigations);
  // This comes before the search by type, so a plugin is not picked for a category whose record is
  // missing or names no type.
  if (!identifier) {
    navigationLogger.warning(
      `resolveNavigationPlugin: failed to resolve plugin with category ${category}`,
    );
    return null;
  }
  const all = Object.values(plugins);
  const named = all.filter((plugin) => plugin.identifier === identifier);
  // When several plugins share the name, one not marked as default wins, wherever it stands in the
  // list. A single match is taken even if it is a default. With no match, the first plugin whose
  // type equals the category steps in.
  const found =
    named.length > 1
      ? named.find((plugin) => !plugin.default)
      : (named[0] ?? all.find(({ type }) => type === category));
  return found ?? null;
}

export function getNavigationProps({
  navigator,
  category,
}: {
  navigator: Pick<Navigator, "activeRiver" | "screenTitle">;
  category: string;
}): NavigationProps | null {
  const { activeRiver, screenTitle } = navigator;
  const navigation = findNavigation(category, activeRiver?.navigations);
  // A screen may lack this category, so callers must expect null.
  if (!activeRiver || !navigation) return null;
  const { styles, assets, nav_items, rules } = navigation;
  const { id, home } = activeRiver;
  return { selected: id, title: screenTitle, home, styles, assets, nav_items, rules };
}

const NAV_BAR_ITEMS = ["tv_left_button", "tv_right_button", "tv_left_image", "tv_right_image"];

export const isNavBarItem = ({ type }: NavItem): boolean => NAV_BAR_ITEMS.includes(type);

function byPosition({ position: a }: NavItem, { position: b }: NavItem): number {
  // An item without a position counts as equal to any other. Items with equal positions keep their
  // order, as the sort is stable.
  if (a === undefined || b === undefined || a === b) return 0;
  return a < b ? -1 : 1;
}

/** The nav bar's items before the label, the menu's own, and the nav bar's others. */
export function getNavItems(items: readonly NavItem[]): [NavItem[], NavItem[], NavItem[]] {
  // Sorting works in place, so a copy keeps the configuration's own list unchanged.
  const ordered = [...items].sort(byPosition);
  const label = ordered.find(({ type }) => type === "label");
  // Without a label the right side is NaN and the comparison is false for each item, which puts
  // the whole bar into the last group. With a label at 3, an item at 2 is left and one at 5 is
  // not.
  const isLeft = ({ position }: NavItem) => Number(position) < Number(label?.position);
  const bar = ordered.filter(isNavBarItem);
  return [
    bar.filter(isLeft),
    ordered.filter((item) => !isNavBarItem(item)),
    bar.filter((item) => !isLeft(item)),
  ];
}

/** Pictures take no focus. */
export const hasButtonItems = (items: readonly NavItem[]): boolean =>
  items.some(({ type }) => type.includes("button"));

/** On a deeper screen a television's menu takes the focus only if its bar has a button. */
export function isMenuDisabled(
  { navigationProps }: { navigationProps?: NavigationProps | null },
  navigator: Pick<Navigator, "canGoBack">,
): boolean {
  // A top-level screen's menu stays open to the focus, whatever its items are.
  if (!navigator.canGoBack()) return false;
  const { nav_items, styles } = navigationProps ?? {};
  const [left, , right] = getNavItems(nav_items ?? []);
  // With the buttons switched on, one on either side of the label is enough.
  if (getBoolFromConfigValue(styles?.show_buttons)) return !hasButtonItems([...left, ...right]);
  // With them switched off, a button before the label still counts if show_left_image is on;
  // buttons after it do not.
  return !(hasButtonItems(left) && getBoolFromConfigValue(styles?.show_left_image));
}

/** A hook's screen shows the bar, unless the hook fills the whole screen and does not ask for the bar. */
const hookShowsBar = ({ module }: { module?: unknown }): boolean =>
  Boolean(memberOf(module, "showNavBar")) || memberOf(module, "presentFullScreen") !== true;

const takesWholeScreen = (screen: PresentedScreen | null | undefined): boolean =>
  getBoolFromConfigValue(screen?.general?.allow_screen_plugin_presentation);

/** The type of search screens. */
export const SEARCH = "kf_search_screen";

export function isNavBarVisible(
  route: string,
  screen: PresentedScreen | null | undefined,
  visible?: unknown,
  canGoBack = false,
): boolean {
  // Stands first so that a player's route hides the bar even for a hook that asks for it.
  if (routeIsPlayerScreen(route)) return false;
  if (screen?.type === SEARCH && !isTV()) return false;
  // A hook decides alone: the screen's general settings, its navigations and the visible flag are
  // not consulted.
  if (screen?.hookPlugin) return hookShowsBar(screen.hookPlugin);
  const { general, navigations } = screen ?? {};
  if (takesWholeScreen(screen) || getBoolFromConfigValue(general?.hide_app_nav_bar)) return false;
  const hidesDeeper = ({ styles }: NavigationRecord) =>
    getBoolFromConfigValue(styles?.hide_secondary_level_menu);
  // Any navigation record with this style is enough, not just the menu's.
  if (canGoBack && navigations?.some(hidesDeeper)) return false;
  // Undefined counts as visible, so callers without a flag can leave it out.
  return visible !== false;
}

export function isMenuVisible(route: string, screen: PresentedScreen | null | undefined): boolean {
  // Unlike the bar, the menu is hidden on search screens on televisions too.
  if (routeIsPlayerScreen(route) || screen?.type === SEARCH) return false;
  if (screen?.hookPlugin) return hookShowsBar(screen.hookPlugin);
  const target = screen?.targetScreen;
  // The screen that an entry leads to can hide the menu as well as the entry's own record.
  return target?.type !== SEARCH && ![screen, target].some(takesWholeScreen);
}

export const MenuTypes = { drawer: "DRAWER", bottomTabBar: "BOTTOM_TAB_BAR" } as const;

/**
 * A missing menu gives the drawer, the same as the side menu; all other navigation types give the
 * bottom tab bar.
 */
export const getMenuType = (menu: NavigationRecord | undefined) =>
  menu && menu.navigation_type !== "kiteframe_side_menu"
    ? MenuTypes.bottomTabBar
    : MenuTypes.drawer;
