/*
 * Holds the decisions of the tab bar that need no rendering: sizes, the tab that belongs to a
 * screen, the root of a route and the icons. The functions work from their arguments alone, so the
 * bar can call them during a render and tests can call them directly.
 */
import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { getPathAttributes } from "@sunvale/foundation/navigation/routes";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { defaultIcons } from "./defaultIcons";

/**
 * Neither height includes the border or the bottom inset, which the bar adds.
 */
export const IOS_TAB_HEIGHT = 49;
export const ANDROID_TAB_HEIGHT = 56;

const NARROWEST_ON_TABLET = 80;
const WIDEST_ON_TABLET = 180;

/** On phones the tabs divide the whole width among themselves; on tablets their width is limited. */
export function calculateTabWidth(
  maxTabWidth: unknown,
  screenWidth: number,
  tabCount: number,
  isTablet: boolean,
): number {
  // Counting at least one tab avoids a division by zero: no tabs on 375 points give 375.
  const share = screenWidth / Math.max(tabCount, 1);
  if (!isTablet) return share;
  const widest = toNumber(maxTabWidth) ?? WIDEST_ON_TABLET;
  // The lower bound is applied last and wins: a configured limit of 60 still gives 80.
  return Math.max(Math.min(share, widest), NARROWEST_ON_TABLET);
}

interface TabQuestion {
  nav_items: readonly NavItem[] | undefined;
  screenId: string | undefined;
  currentTabIndex: number;
}

/** For a screen without a tab the selected tab stays. */
export function getTabIndexForScreenId({ nav_items, screenId, currentTabIndex }: TabQuestion) {
  if (!nav_items) return 0;
  // Items without a target are passed over; otherwise an undefined screen id would match the first
  // of them. Of two tabs with the same target the first is found.
  const found = nav_items.findIndex(({ data }) => data?.target && data.target === screenId);
  return found < 0 ? currentTabIndex : found;
}

/**
 * "/river/home/river/a" gives "home". A route without screens gives null, which equals no tab's
 * target, not even a missing one.
 */
export const getRootScreenId = (route: string): string | null =>
  getPathAttributes({ pathname: route })[0]?.screenId ?? null;

export function getIcons(assets: ConfigurationValues | null | undefined) {
  const icon = asText(assets?.icon);
  if (!icon) return defaultIcons;
  // One icon serves both states when no selected one is set. A selected icon alone is ignored,
  // since the default pair was returned above.
  return { default: icon, selected: asText(assets?.icon_selected) ?? icon };
}
