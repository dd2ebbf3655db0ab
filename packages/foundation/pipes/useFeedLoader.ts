import type { DataSourceMapping } from "@sunvale/config/formats";
import { useCallback, useEffect, useMemo, useRef } from "react";
import { shallowEqual, useSelector, useStore } from "react-redux";
import { useNavigation } from "../navigation/navigationContext";
import type { StoreState } from "../store/model";
import { useActions } from "../store/storeHooks";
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
  /** Absent until the feed has been asked for. */
  reloadData?: ReloadData;
  loadNext?: () => void;
}

export const useOrvoPipesFeed = (url: string | null | undefined): OrvoPipesData | undefined =>
  useSelector(({ orvoPipes }: StoreState) => (url ? orvoPipes[url] : undefined), shallowEqual);

const NO_OPTIONS: FeedOptions = {};

/**
 * Loads a feed into the store, unless it is there, and gives its state with what reloads and continues it. What has
 * failed of it is asked for again for as long as the feed is shown.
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
    if (!feedUrl)
      logger.warning({ message: "Required parameter feedUrl is missing", data: { feedUrl } });
  }, []);

  const asked = useRef<{ url: typeof url }>(null);
  // What an earlier screen emptied, or could not get, is no answer: the feed is about to be asked for again.
  const isAnswer = Boolean(feed?.data || feed?.loading) || asked.current?.url === url;
  useEffect(() => {
    // Read here, not while drawing: the screen before may have cleared the feed in between.
    const stored = url ? store.getState().orvoPipes[url] : undefined;
    const isFirst = !asked.current;
    const isThere = isFirst && stored?.data && !stored.error && !options.current.clearCache;
    asked.current = { url };
    if (url && !isThere) load(url, { ...options.current, riverId });
    else if (isFirst)
      logger.info({
        message:
          "Feed already exist, skipping loading. \nCall reloadData() if you want to refresh data.",
        data: { feed: stored, url },
        localOnly: true,
      });
  }, [url, load, riverId, store, options]);

  const reloadData = useCallback<ReloadData>(
    (silent = true, callback) => {
      if (!url) return;
      const silentRefresh = Boolean(silent);
      load(url, { ...options.current, clearCache: true, silentRefresh, callback, riverId });
    },
    [url, load, riverId, options],
  );

  const loadNext = useCallback(() => {
    if (!url) return;
    const current = store.getState().orvoPipes[url];
    const next = current?.data?.next;
    if (next) {
      load(next, { silentRefresh: true, parentFeed: url, riverId });
    } else {
      const message = "Failed to load next feed. Could not find 'next' feed.";
      logger.warning({ message, data: { feed: current, parentFeed: url } });
    }
  }, [url, load, riverId, store]);

  useFeedRetry(url, {
    feed: () => load(url, { ...options.current, riverId }),
    nextPage: loadNext,
  });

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

/** Callers pass new options at every draw; only the operations that run later need them. */
function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  latest.current = value;
  return latest;
}
