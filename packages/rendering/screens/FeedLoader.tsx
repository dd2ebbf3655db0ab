/*
 * Loads a feed through useFeedLoader and draws it with a render function, while effects pass
 * loaded data and errors to the caller and start a refresh. The callbacks are read through
 * useLatest, so a new function does not run an effect again.
 */
import type { Feed } from "@sunvale/foundation/pipes/model";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { useLatest } from "@sunvale/host/useLatest";
import { type ReactNode, useEffect } from "react";

interface FeedLoaderProps {
  feedUrl?: string;
  children: (feed: Feed | null) => ReactNode;
  refreshing?: boolean;
  refreshCallback?: () => void;
  onFeedLoaded?: (feed: Feed) => void;
  onError?: (error: unknown) => void;
}

/** Loads the feed that lists a river's feeds, unless the store has it. */
export function FeedLoader({
  feedUrl,
  children,
  refreshing = false,
  refreshCallback,
  onFeedLoaded,
  onError,
}: FeedLoaderProps) {
  const { data, error, loading, reloadData } = useFeedLoader({ feedUrl });
  const latest = useLatest({ refreshCallback, onFeedLoaded, onError });

  useEffect(() => {
    if (refreshing) reloadData?.(true, latest.current.refreshCallback);
  }, [refreshing, reloadData]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another address may hold the same feed
  useEffect(() => {
    if (data) latest.current.onFeedLoaded?.(data);
  }, [data, feedUrl]);
  useEffect(() => {
    if (error) latest.current.onError?.(error);
  }, [error]);

  // Without reloadData the children are drawn with null. Otherwise nothing is drawn during
  // loading, or after a load that left no data.
  if (!reloadData) return children(null);
  return !loading && data ? children(data) : null;
}
