import type { DataSourceMapping } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { useScreenContext } from "@sunvale/foundation/navigation/screenHooks";
import { getInflatedDataSourceUrl } from "@sunvale/foundation/pipes/inflation";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import { useContext, useMemo } from "react";
import { ConfigurationContext } from "./configuration";
import type { WebViewScreenProps } from "./model";

const linkOf = (entry: unknown) => asText(valueAt(entry, "link.href"));

/** The address in a feed whose first entry is a link. */
export const linkInFeed = (feed: Feed | null | undefined): string | undefined => {
  const first = feed?.entry?.[0];
  return first?.type?.value === "link" ? linkOf(first) : undefined;
};

const isMapping = (value: unknown): value is DataSourceMapping => isRecord(value);

/**
 * The entry that opened the screen. For a screen of the layout `screenData` is its record, so the entry is read from
 * the context.
 */
export function useOpenedEntry({ screenData, hookPlugin }: WebViewScreenProps): unknown {
  const context = useScreenContext();
  if (hookPlugin || !context?.entry) return screenData;
  return context.screen?.id === memberOf(screenData, "id") ? context.entry : screenData;
}

/** The first known address: the entry's own, the feed's, or the configured one. Empty while none is known. */
export function usePageAddress(props: WebViewScreenProps, entry: unknown): string {
  const { general, data } = useContext(ConfigurationContext);
  const own = linkOf(entry);
  const source = asText(memberOf(data, "source"));
  const mapping = memberOf(data, "mapping");
  const context = props.hookPlugin ? props.payload : entry;
  const feedUrl = useMemo(
    () =>
      own
        ? undefined
        : getInflatedDataSourceUrl({
            source,
            mapping: isMapping(mapping) ? mapping : undefined,
            contexts: { entry: context },
          }),
    [own, source, mapping, context],
  );
  const feed = useFeedLoader({ feedUrl });
  // The page does not follow a later change of address, so the configured one has to wait for the feed.
  const isAwaited = Boolean(feedUrl) && feed.loading && !feed.data;
  const configured = isAwaited ? undefined : asText(general.custom_url);
  return own ?? linkInFeed(feed.data) ?? configured ?? "";
}
