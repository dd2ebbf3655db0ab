import { dequal } from "dequal/lite";
import { defineAction } from "../store/actions";
import type { StoreAction, StoreState } from "../store/model";
import type { Feed, FeedEntry, FeedSlice, OrvoPipesData } from "./model";

export interface FeedMeta {
  riverId?: string;
  [name: string]: unknown;
}

const start = defineAction<{ dataSourceUrl: string }, { silentRefresh?: boolean } | undefined>(
  "ORVO_PIPES_REQUEST_START",
);
const complete = defineAction<{ dataSourceUrl: string; data: Feed }, FeedMeta | undefined>(
  "ORVO_PIPES_REQUEST_COMPLETE",
);
const nextFeedComplete = defineAction<{ dataSourceUrl: string; data: Feed }, FeedMeta | undefined>(
  "ORVO_PIPES_NEXT_FEED_REQUEST_COMPLETE",
);
const fail = defineAction<{ dataSourceUrl: string; error: unknown }, FeedMeta | undefined>(
  "ORVO_PIPES_REQUEST_FAIL",
);
const clear = defineAction<{ dataSourceUrl?: string }, FeedMeta | undefined>("ORVO_PIPES_CLEAR");

const drop = defineAction<{ dataSourceUrl: string }>("ORVO_PIPES_DROP");

export const ORVO_PIPES_REQUEST_START = start.type;
export const ORVO_PIPES_REQUEST_COMPLETE = complete.type;
export const ORVO_PIPES_NEXT_FEED_REQUEST_COMPLETE = nextFeedComplete.type;
export const ORVO_PIPES_REQUEST_FAIL = fail.type;
export const ORVO_PIPES_CLEAR = clear.type;

export const orvoPipesRequestStart = (dataSourceUrl: string, meta?: { silentRefresh?: boolean }) =>
  start({ dataSourceUrl }, meta);

export const orvoPipesRequestComplete = (dataSourceUrl: string, data: Feed, meta?: FeedMeta) =>
  complete({ dataSourceUrl, data }, meta);

/** Adds a further page to the feed of the URL. */
export const orvoPipesNextFeedRequestComplete = (
  dataSourceUrl: string,
  data: Feed,
  meta?: FeedMeta,
) => nextFeedComplete({ dataSourceUrl, data }, meta);

export const orvoPipesRequestFail = (dataSourceUrl: string, error: unknown, meta?: FeedMeta) =>
  fail({ dataSourceUrl, error }, meta);

/** Empties the feed of the URL, or all feeds without one. */
export const orvoPipesClear = (dataSourceUrl?: string, meta?: FeedMeta) =>
  clear({ dataSourceUrl }, meta);

/** Removes the feed's record, so that the next screen requests it again. */
export const orvoPipesDrop = (dataSourceUrl: string) => drop({ dataSourceUrl });

export const isFeedCompletion = complete.matches;

export const orvoPipesSelector = (state: Pick<StoreState, "orvoPipes">): FeedSlice =>
  state.orvoPipes;

export const getOrvoPipesData =
  (url: string) =>
  (state: Pick<StoreState, "orvoPipes">): OrvoPipesData | undefined =>
    orvoPipesSelector(state)[url];

/** The state of all feeds, by their URLs. */
export function feedReducer(state: FeedSlice = {}, action: StoreAction): FeedSlice {
  if (start.matches(action)) {
    const { dataSourceUrl: url } = action.payload;
    const data = state[url]?.data ?? null;
    return { ...state, [url]: { url, data, loading: !(action.meta?.silentRefresh && data) } };
  }
  if (complete.matches(action)) {
    const { dataSourceUrl: url, data } = action.payload;
    return { ...state, [url]: loaded(state[url], url, data, action.meta) };
  }
  if (nextFeedComplete.matches(action)) {
    const { dataSourceUrl: url, data: page } = action.payload;
    const shown = state[url]?.data;
    const entry = withoutRepetitions([...(shown?.entry ?? []), ...(page.entry ?? [])]);
    // The feed keeps its own title, which further pages may lack.
    const feed = { ...page, ...shown, entry, next: page.next };
    return { ...state, [url]: loaded(state[url], url, feed, action.meta) };
  }
  if (fail.matches(action)) {
    const { dataSourceUrl: url, error } = action.payload;
    return { ...state, [url]: { url, loading: false, error, data: state[url]?.data ?? null } };
  }
  if (clear.matches(action)) {
    const { dataSourceUrl: url } = action.payload;
    return url && state[url] ? { ...state, [url]: { url, loading: false, data: null } } : {};
  }
  if (drop.matches(action)) {
    const { [action.payload.dataSourceUrl]: _, ...others } = state;
    return others;
  }
  return state;
}

function loaded(
  previous: OrvoPipesData | undefined,
  url: string,
  feed: Feed,
  meta: FeedMeta | undefined,
): OrvoPipesData {
  const riverId = meta?.riverId ?? previous?.riverId;
  const data = keepUnchanged(previous?.data ?? null, feed);
  return { url, loading: false, data, ...(riverId !== undefined && { riverId }) };
}

/** Whether a feed need not be requested again. */
export const isStored = (record: OrvoPipesData | undefined): boolean =>
  Boolean(record?.data && !record.error);

/** Entries that are unchanged after a reload stay the same objects, so that their cells are not drawn again. */
export function keepUnchanged(previous: Feed | null, feed: Feed): Feed {
  if (!previous) return feed;
  const known = new Map(previous.entry?.map((entry) => [entry.id, entry]));
  const entry = feed.entry?.map((fresh) => {
    const old = known.get(fresh.id);
    return old && dequal(old, fresh) ? old : fresh;
  });
  const kept = entry ? { ...feed, entry } : feed;
  return dequal(previous, kept) ? previous : kept;
}

/** If several entries are equal in every member, only the first one stays. */
function withoutRepetitions(entries: FeedEntry[]): FeedEntry[] {
  const seen = new Map<FeedEntry["id"], FeedEntry[]>();
  return entries.filter((entry) => {
    const sameId = seen.get(entry.id);
    if (!sameId) {
      seen.set(entry.id, [entry]);
      return true;
    }
    if (sameId.some((other) => dequal(other, entry))) return false;
    sameId.push(entry);
    return true;
  });
}
