import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import type { FeedSlice } from "@sunvale/foundation/pipes/model";

interface Part {
  data?: { source?: unknown } | null;
  general?: ConfigurationValues | null;
  ui_components?: UIComponentRecord[] | null;
}

/** Whether a screen shows anything that comes from the network. */
export const isFetched = ({ data, general, ui_components }: Part): boolean =>
  Boolean(data?.source || general?.custom_url) || (ui_components ?? []).some(isFetched);

/** Whether any feed of these screens has something to show, and whether any could not be loaded. */
export function feedsOf(screenIds: unknown[], feeds: FeedSlice) {
  const own = Object.values(feeds).filter(({ riverId }) => screenIds.includes(riverId));
  return {
    hasSome: own.some(({ data }) => data?.entry?.length),
    lacksSome: own.some(({ data, error }) => error && !data),
  };
}
