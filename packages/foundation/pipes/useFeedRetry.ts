import { useLatest } from "@sunvale/host/useLatest";
import { useEffect } from "react";
import { useStore } from "react-redux";
import { kindOfFailure, silenceAfter } from "../http/failures";
import { createRetries } from "../network/retries";
import type { StoreState } from "../store/model";
import type { FeedSlice, OrvoPipesData } from "./model";

const feedRetries = createRetries({ followsKeys: true });

/**
 * The feed or the next page that is missing, because it is being loaded or because of a failure which may pass. If a
 * feed is there and could only not be refreshed, nothing is missing.
 */
export function findMissing(
  feeds: FeedSlice,
  url: string | null | undefined,
): OrvoPipesData | undefined {
  const feed = feeds[url ?? ""];
  const wanted = feed?.data ? feeds[feed.data.next ?? ""] : feed;
  const mayCome = wanted?.error && kindOfFailure(wanted.error) !== "refusal";
  return wanted?.loading || mayCome ? wanted : undefined;
}

/** Repeats the failed requests of a feed while the feed is shown. */
export function useFeedRetry(
  url: string | null | undefined,
  ask: { feed: () => void; nextPage: () => void },
): void {
  const store = useStore<StoreState>();
  const latest = useLatest(ask);

  useEffect(() => {
    let missing: OrvoPipesData | undefined;
    const retry = feedRetries.join(() =>
      missing?.url === url ? latest.current.feed() : latest.current.nextPage(),
    );
    const follow = () => {
      const known = missing;
      missing = findMissing(store.getState().orvoPipes, url);
      if (missing === known || missing?.loading) return;
      if (missing) retry.failed(silenceAfter(missing.error));
      else retry.answered();
    };
    follow();
    const unsubscribe = store.subscribe(follow);
    return () => {
      unsubscribe();
      retry.leave();
    };
  }, [url, store]);
}
