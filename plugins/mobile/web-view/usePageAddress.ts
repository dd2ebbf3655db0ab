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

/** The page that a feed leads to, when it begins with a link. */
export const linkInFeed = (feed: Feed | null | undefined): string | undefined => {
  const first = feed?.entry?.[0];
  return first?.type?.value === "link" ? linkOf(first) : undefined;
};

const isMapping = (value: unknown): value is DataSourceMapping => isRecord(value);

/** What the screen was opened with. The layout's screens are drawn with their own record instead of the entry. */
export function useOpenedEntry({ screenData, hookPlugin }: WebViewScreenProps): unknown {
  const context = useScreenContext();
  if (hookPlugin || !context?.entry) return screenData;
  return context.screen?.id === memberOf(screenData, "id") ? context.entry : screenData;
}

/** The first address that there is: the entry's own, the feed's, or the configured one. Empty while none is known. */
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
  // A page keeps the address that it begins with, so the last resort has to wait for the feed.
  const isAwaited = Boolean(feedUrl) && feed.loading && !feed.data;
  const configured = isAwaited ? undefined : asText(general.custom_url);
  return own ?? linkInFeed(feed.data) ?? configured ?? "";
}
