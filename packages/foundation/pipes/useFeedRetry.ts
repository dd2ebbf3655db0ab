import { useEffect, useRef } from "react";
import { useSelector } from "react-redux";
import { kindOfFailure } from "../http/failures";
import { networkReturn } from "../network/connection";
import type { StoreState } from "../store/model";
import type { FeedSlice, OrvoPipesData } from "./model";

const SHORTEST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;

/** Milliseconds before the next request, after this number of failures in a row. */
export const pauseAfter = (failures: number): number =>
  Math.min(SHORTEST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);

/**
 * The feed or the next page that is missing because of a failure which may pass. If a feed is there and could only
 * not be refreshed, nothing is missing.
 */
export function findFailed(
  feeds: FeedSlice,
  url: string | null | undefined,
): OrvoPipesData | undefined {
  const feed = feeds[url ?? ""];
  const wanted = feed?.data ? feeds[feed.data.next ?? ""] : feed;
  return wanted?.error && kindOfFailure(wanted.error) !== "refusal" ? wanted : undefined;
}

/** Repeats the failed requests of a feed while the feed is shown. */
export function useFeedRetry(
  url: string | null | undefined,
  ask: { feed: () => void; nextPage: () => void },
): void {
  const failed = useSelector(({ orvoPipes }: StoreState) => findFailed(orvoPipes, url));
  const latest = useRef(ask);
  latest.current = ask;
  const last = useRef<{ url?: string; failures: number }>({ failures: 0 });

  // Each failure creates a new record. If several components show the same feed, the first new request also ends the
  // pauses of the others.
  useEffect(() => {
    if (!failed) return;
    const failures = failed.url === last.current.url ? last.current.failures + 1 : 1;
    last.current = { url: failed.url, failures };
    const retry = () => (failed.url === url ? latest.current.feed() : latest.current.nextPage());
    const timer = setTimeout(retry, pauseAfter(failures));
    const unsubscribe = networkReturn.subscribe(() => {
      last.current.failures = 0;
      retry();
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [failed, url]);
}
