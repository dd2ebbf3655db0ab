import { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { useActions, usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { type ReactNode, useEffect, useRef } from "react";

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
  const { orvoPipes } = usePickFromState("orvoPipes");
  const load = useActions(loadPipesData);
  const state = feedUrl ? orvoPipes[feedUrl] : undefined;
  const current = { state, load, refreshCallback, onFeedLoaded, onError };
  const latest = useRef(current);
  latest.current = current;

  useEffect(() => {
    const { state: known, load: request, refreshCallback: callback } = latest.current;
    if (!feedUrl) return;
    if (refreshing) request(feedUrl, { clearCache: true, callback });
    else if (!known) request(feedUrl);
  }, [feedUrl, refreshing]);

  const data = state?.data;
  const error = state?.error;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another address may hold the same feed
  useEffect(() => {
    if (data) latest.current.onFeedLoaded?.(data);
  }, [data, feedUrl]);
  useEffect(() => {
    if (error) latest.current.onError?.(error);
  }, [error]);

  if (!feedUrl || !state) return children(null);
  return !state.loading && state.data ? children(state.data) : null;
}
