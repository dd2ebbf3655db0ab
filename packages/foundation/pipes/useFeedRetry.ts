import { useLatest } from "@sunvale/host/useLatest";
import { useEffect } from "react";
import { useStore } from "react-redux";
import { kindOfFailure, silenceAfter } from "../http/failures";
import { createRetries } from "../network/retries";
import type { StoreState } from "../store/model";
import { feedClientsOf } from "./feedClients";
import type { FeedSlice, OrvoPipesData } from "./model";

const feedRetries = createRetries({ followsKeys: true });

const MINUTE = 60_000;
const LONGEST_LIFE = 60 * MINUTE;

/** Whether a feed is too old to be shown for long. If the clock was set back since then, its age is unknown. */
const isOutdated = (answeredAt: number | undefined) =>
  answeredAt !== undefined && Math.abs(Date.now() - answeredAt) > LONGEST_LIFE;

/**
 * The feed or the next page that is missing, because it is being loaded or because of a failure which may pass. A feed
 * that is there counts as missing once it is outdated, but not if it could only not be refreshed.
 */
export function findMissing(
  feeds: FeedSlice,
  url: string | null | undefined,
  answeredAt?: number,
): OrvoPipesData | undefined {
  const feed = feeds[url ?? ""];
  if (feed?.data && isOutdated(answeredAt)) return feed;
  const wanted = feed?.data ? feeds[feed.data.next ?? ""] : feed;
  const mayCome = wanted?.error && kindOfFailure(wanted.error) !== "refusal";
  return wanted?.loading || mayCome ? wanted : undefined;
}

/** Repeats the failed requests of a feed while the feed is shown, and requests it again once it is outdated. */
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
    const { running, answeredAt } = feedClientsOf(store.getState);
    const follow = () => {
      const known = missing;
      missing = findMissing(store.getState().orvoPipes, url, answeredAt.get(url ?? ""));
      if (missing === known || missing?.loading || running.has(missing?.url ?? "")) return;
      if (missing) retry.failed(silenceAfter(missing.error));
      else retry.answered();
    };
    follow();
    const unsubscribe = store.subscribe(follow);
    const timer = setInterval(follow, MINUTE);
    return () => {
      clearInterval(timer);
      unsubscribe();
      retry.leave();
    };
  }, [url, store]);
}
