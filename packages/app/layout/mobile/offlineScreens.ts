import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import type { ScreenState } from "@sunvale/foundation/navigation/model";
import { resolveDataSource } from "@sunvale/foundation/pipes/dataSource";
import type { FeedSlice } from "@sunvale/foundation/pipes/model";

interface Part {
  data?: { source?: unknown } | null;
  general?: ConfigurationValues | null;
  ui_components?: UIComponentRecord[] | null;
}

/** Whether a screen shows anything that comes from the network. */
export const isFetched = ({ data, general, ui_components }: Part): boolean =>
  Boolean(data?.source || general?.custom_url) || (ui_components ?? []).some(isFetched);

/** The addresses of the feeds that a screen shows. Older layouts have one for the whole screen: that of its entry. */
const addressesOf = ({ screen, entry }: ScreenState, query: string) => [
  entry?.content?.src,
  ...[screen, ...(screen?.ui_components ?? [])].map(
    (part) => resolveDataSource(part?.data, { entry, screen, query }).url,
  ),
];

/** Whether any feed of these screens has something to show, and whether any could not be loaded. */
export function feedsOf(screens: ScreenState[], query: string, feeds: FeedSlice) {
  const own = screens
    .flatMap((screen) => addressesOf(screen, query))
    .flatMap((address) => feeds[address ?? ""] ?? []);
  return {
    hasSome: own.some(({ data }) => data?.entry?.length),
    lacksSome: own.some(({ data, error }) => error && !data),
  };
}
