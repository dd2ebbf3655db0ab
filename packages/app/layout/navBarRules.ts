/*
 * Holds two separate rules for the layout: when the nav bar may take the focus, and which
 * configured image lies in the background. Both read loosely typed configuration and have an
 * answer for missing values.
 */
import type { NavigationRecord } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { hasButtonItems } from "@sunvale/foundation/navigation/navBar";
import { shownScreen } from "@sunvale/foundation/navigation/shownScreen";
import { memberOf } from "@sunvale/foundation/values/memberOf";

const isList = (value: unknown): value is NavigationRecord[] => Array.isArray(value);

export const findTopMenuNavigation = (navigations: NavigationRecord[]) =>
  navigations.find(({ navigation_type }) => navigation_type === "top_menu_bar_tv");

/** Whether Up from the content may reach the nav bar: on a deeper screen only when there is a button to press. */
export function shouldNavbarBeFocusable(
  canGoBack: boolean,
  screenData: Navigator["screenData"],
): boolean {
  if (!canGoBack) return true;
  const { navigations } = shownScreen(screenData);
  // Without a list, a top menu or its items this stays undefined and the bar remains focusable;
  // only items without a button block it.
  const items = isList(navigations) ? findTopMenuNavigation(navigations)?.nav_items : undefined;
  return items ? hasButtonItems(items) : true;
}

/**
 * The order is the priority: the first path that leads to a non-empty string wins.
 */
const BACKGROUND_IMAGES = [
  ["sdkAssets", "bgImage"],
  ["sdkAssets", "app_background_image_1080p"],
  ["assets", "universal", "bgImage"],
  ["assets", "universal", "app_background_image_1080p"],
];

export function getBackgroundImageUrl(remoteConfigurations: unknown): string | undefined {
  for (const path of BACKGROUND_IMAGES) {
    // Follows the path one key at a time, starting at the whole configuration.
    const url = path.reduce(memberOf, remoteConfigurations);
    if (typeof url === "string" && url) return url;
  }
  return undefined;
}
