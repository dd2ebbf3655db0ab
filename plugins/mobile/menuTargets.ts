import type { LayoutScreen, NavItem } from "@sunvale/config/formats";
import { logger } from "@sunvale/foundation/logging/loggers";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { getHost } from "@sunvale/host/current";

/** What the navigator opens for an item of a menu. The item's own id names no screen, and must not be taken for one. */
export const destinationOf = (
  { id: _, ...item }: NavItem,
  screen: LayoutScreen | undefined,
): NavigationItem => screen ?? item;

/** The address that an item opens outside the app. */
export const addressOf = ({ type, data }: NavItem): string | undefined =>
  (type === "url-nav-item" && data?.source) || undefined;

export async function openOutside(url: string): Promise<void> {
  try {
    await getHost().links.open(url);
  } catch (exception) {
    logger.warning({ message: "A menu's address cannot be opened", data: { url }, exception });
  }
}
