import type { LayoutScreen, NavItem } from "@sunvale/config/formats";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";

/**
 * What the navigator opens for a menu item. The item's own id is left out, since the navigator would take it for a
 * screen's.
 */
export const destinationOf = (
  { id: _, ...item }: NavItem,
  screen: LayoutScreen | undefined,
): NavigationItem => screen ?? item;

/** The address that an item opens outside the app. */
export const addressOf = ({ type, data }: NavItem): string | undefined =>
  (type === "url-nav-item" && data?.source) || undefined;
