import type { DataSourceMapping } from "@sunvale/config/formats";
import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useEffect, useMemo, useRef } from "react";
import { shallowEqual, useSelector, useStore } from "react-redux";
import { useNavigation } from "../navigation/navigationContext";
import type { StoreState } from "../store/model";
import { useActions } from "../store/storeHooks";
import { isStored } from "./feeds";
import { type FeedOptions, loadPipesData } from "./loadPipesData";
import { feedLoaderLogger as logger } from "./loggers";
import type { Feed, OrvoPipesData } from "./model";
import { useFeedRetry } from "./useFeedRetry";
import { useInflatedUrl } from "./useInflatedUrl";

export type ReloadData = (silent?: unknown, callback?: FeedOptions["callback"]) => void;

export interface FeedLoaderResult {
  url: string | null | undefined;
  loading: boolean;
  data: Feed | null;
  error?: unknown;
  /** Undefined until the feed has been requested. */
  reloadData?: ReloadData;
  loadNext?: () => void;
}

export const useOrvoPipesFeed = (url: string | null | undefined): OrvoPipesData | undefined =>
  useSelector(({ orvoPipes }: StoreState) => (url ? orvoPipes[url] : undefined), shallowEqual);

const NO_OPTIONS: FeedOptions = {};

/**
 * Loads a feed into the store, unless it is already there; returns its state and the functions that reload it and
 * load its next page. While the feed is shown, failed requests are repeated.
 */
export function useFeedLoader({
  feedUrl,
  mapping,
  pipesOptions = NO_OPTIONS,
}: {
  feedUrl?: string | null;
  mapping?: DataSourceMapping | null;
  pipesOptions?: FeedOptions;
}): FeedLoaderResult {
  const { activeRiver, screenData } = useNavigation(true);
  const openScreenId = activeRiver?.id ?? (screenData.id ? String(screenData.id) : undefined);
  const riverId = pipesOptions.riverId ?? openScreenId;
  const url = useInflatedUrl({ feedUrl, mapping });
  const feed = useOrvoPipesFeed(url);
  const store = useStore<StoreState>();
  const { loadPipesData: load } = useActions({ loadPipesData });
  const options = useLatest(pipesOptions);

  // biome-ignore lint/correctness/useExhaustiveDependencies: told once
  useEffect(() => {
    if (feedUrl) return;
    const message = "Required parameter feedUrl is missing";
    logger.warning({ message, data: { feedUrl }, localOnly: true });
  }, []);

  const asked = useRef<{ url: typeof url }>(null);
  // A feed that an earlier screen emptied or failed to load does not count as an answer, because it is about to be
  // requested again.
  const isAnswer = Boolean(feed?.data || feed?.loading) || asked.current?.url === url;
  useEffect(() => {
    // Read here and not while drawing, because the previous screen may have cleared the feed in between.
    const stored = url ? store.getState().orvoPipes[url] : undefined;
    const isFirst = !asked.current;
    const isThere = isFirst && isStored(stored) && !options.current.clearCache;
    asked.current = { url };
    if (url && !isThere) load(url, { ...options.current, riverId });
    else if (isFirst)
      logger.info({
        message:
          "Feed already exist, skipping loading. \nCall reloadData() if you want to refresh data.",
        data: { feed: stored, url },
        localOnly: true,
      });
  }, [url, load, riverId, store]);

  // A feed is removed while it is shown if it was made for another viewer, for example.
  const isKnown = Boolean(feed);
  useEffect(() => {
    if (!url || isKnown || store.getState().orvoPipes[url]) return;
    load(url, { ...options.current, riverId });
  }, [url, isKnown, load, riverId, store]);

  const reloadData = useCallback<ReloadData>(
    (silent = true, callback) => {
      if (!url) return;
      const silentRefresh = Boolean(silent);
      load(url, { ...options.current, clearCache: true, silentRefresh, callback, riverId });
    },
    [url, load, riverId],
  );

  const loadNext = useCallback(() => {
    if (!url) return;
    const current = store.getState().orvoPipes[url];
    const next = current?.data?.next;
    if (next) {
      load(next, { silentRefresh: true, parentFeed: url, riverId });
    } else {
      const message = "Failed to load next feed. Could not find 'next' feed.";
      logger.warning({ message, data: { feed: current, parentFeed: url }, localOnly: true });
    }
  }, [url, load, riverId, store]);

  useFeedRetry(url, { feed: reloadData, nextPage: loadNext });

  return useMemo(
    () =>
      feed && isAnswer
        ? {
            error: feed.error,
            loading: feed.loading,
            url: feed.url,
            data: feed.data,
            reloadData,
            loadNext,
          }
        : { loading: true, url: url ?? feedUrl, data: null },
    [feed, isAnswer, url, feedUrl, reloadData, loadNext],
  );
}
