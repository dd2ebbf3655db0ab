import { getHost } from "@sunvale/host/current";
import { getParsedResponse, kindOfFailure, statusOf } from "../http/failures";
import { getMethod } from "../http/getMethod";
import { orvoPipesLogger } from "../logging/loggers";
import { networkChange } from "../network/connection";
import { getShownFavorites } from "../storage/favorites";
import type { StoreOperation } from "../store/appStore";
import { batch } from "../store/batch";
import { memberOf } from "../values/memberOf";
import { isPluginFeed } from "./clients";
import { type FeedClient, feedClientsOf } from "./feedClients";
import { feedFrom } from "./feedForm";
import {
  type FeedMeta,
  isStored,
  keepUnchanged,
  orvoPipesClear,
  orvoPipesDrop,
  orvoPipesNextFeedRequestComplete,
  orvoPipesRequestComplete,
  orvoPipesRequestFail,
  orvoPipesRequestStart,
} from "./feeds";
import type { Feed } from "./model";
import { withValidToken } from "./tokenRenewal";

export interface FeedOptions {
  /** Request the feed even if it is already stored. */
  clearCache?: boolean;
  /** Show the stored feed until the new one arrives. */
  silentRefresh?: boolean;
  /** The URL of the feed to which this page belongs. */
  parentFeed?: string;
  callback?: (feed?: Feed | null, failure?: unknown) => void;
  /** The screen that requests the feed. */
  riverId?: string;
  meta?: FeedMeta;
  loadLocalFavorites?: boolean;
  method?: string;
  bodyParams?: Record<string, unknown>;
}

export const orvoPipesRequestLogger = orvoPipesLogger.addSubsystem("request");

const requestLog = (dataSourceUrl: string, options: object) => {
  const context = { orvoPipesRequest: { dataSourceUrl, ...options } };
  return {
    log: (message: string, data?: object) =>
      orvoPipesRequestLogger.log({ message, data, context, localOnly: true }),
    warning: (message: string) => orvoPipesRequestLogger.warning({ message, context }),
    error: (record: object) => orvoPipesRequestLogger.error({ ...record, context }),
  };
};

/** Loads a feed into the store. No other code adds feeds there. */
export function loadPipesData(
  url: string | null | undefined,
  options: FeedOptions = {},
): StoreOperation<Promise<void>> | undefined {
  const { clearCache, silentRefresh = true, parentFeed, riverId, meta } = options;
  const { loadLocalFavorites } = options;
  const logger = requestLog(url ?? "", options);
  logger.log("loading pipes data");
  // A list's last page may lead back to the first one, which would then replace the whole list.
  if (!url || url === parentFeed) return undefined;

  return async (dispatch, getState) => {
    const clients = feedClientsOf(getState);
    const tell = calledOnce(options.callback);
    const record = getState().orvoPipes[url];
    const isServed = !clearCache && !parentFeed && isStored(record);
    if (isServed || record?.loading || (!isLocal(url, options) && clients.running.has(url))) {
      tell(record?.data);
      return;
    }

    logger.log("request starts");
    // An older answer of a plugin may arrive later, and must not replace this one.
    dispatch(cancelPipesRequest(url));
    const request = Object.assign(new AbortController(), { riverId });
    clients.running.set(url, request);
    dispatch(orvoPipesRequestStart(url, { silentRefresh }));
    const ask = (address: string, how: FeedOptions = {}) =>
      requestFeed(address, how, clients.getClient(getState()), request.signal);
    /** A list may have an empty page at its start or in its middle, and no component would ask for the page behind it. */
    const askForPage = async (address: string, how?: FeedOptions): Promise<Feed> => {
      const page = await ask(address, how);
      const list = parentFeed ?? url;
      if (page.entry?.length || !page.next || page.next === list) return page;
      const { entry, next } = await ask(page.next).catch((failure: unknown) => {
        // Some services name a next page also at the end of a list, and refuse it, or fail. A search without results
        // would then wait for ever.
        if (kindOfFailure(failure) === "refusal" || !shown(list)) return page;
        throw failure;
      });
      return { ...page, entry, next };
    };
    const shown = (address: string) => getState().orvoPipes[address]?.data ?? null;
    const { joinedPages } = clients;
    const join = (parent: string, page: Feed) => {
      joinedPages.set(parent, (joinedPages.get(parent) ?? 0) + 1);
      dispatch(orvoPipesNextFeedRequestComplete(parent, page, meta));
    };
    try {
      const askForFeed = () => askForPage(url, parentFeed ? {} : options);
      const feed = loadLocalFavorites ? await readFavorites(url) : await askForFeed();
      const pages = await requestPages(feed.next, askForPage, () =>
        shown(url) ? (joinedPages.get(url) ?? 0) : 0,
      );
      logger.log("request completes ", { feed });
      if (!feed.entry && "entries" in feed && !shown(url)) {
        logger.warning('The feed has "entries" where the app reads "entry": it is empty');
      }
      tell(feed);
      if (request.signal.aborted) return;
      clients.running.delete(url);
      clients.answeredAt.set(url, Date.now());
      const wanted = parentFeed && shown(parentFeed)?.next;
      batch(() => {
        if (parentFeed && wanted === url) join(parentFeed, feed);
        // Favourites belong to the device and not to the screen that shows them.
        const completion = loadLocalFavorites ? meta : { ...meta, riverId };
        const known = shown(url);
        joinedPages.delete(url);
        dispatch(orvoPipesRequestComplete(url, feed, completion));
        for (const page of pages) join(url, keepUnchanged(known, page));
      });
      // A refresh has changed the address of the next page in the meantime, and the viewer is waiting for that page
      // now.
      if (!wanted || wanted === url) return;
      const other = loadPipesData(wanted, { ...options, callback: undefined });
      if (other) await dispatch(other);
    } catch (failure) {
      tell(undefined, failure);
      if (request.signal.aborted) return;
      const kind = kindOfFailure(failure);
      clients.running.delete(url);
      if (kind === "refusal") clients.answeredAt.set(url, Date.now());
      logger.error(loadLocalFavorites ? favoritesFailure(failure) : getParsedResponse(failure));
      dispatch(orvoPipesRequestFail(url, failure, meta));
      if (kind === "unanswered") getHost().network.test();
    }
  };
}

/**
 * Empties a feed, or cancels its request, so that the next screen which needs it requests it again. A feed that belongs
 * to another screen stays.
 */
export function clearPipesData(
  url: string | null | undefined,
  { riverId }: { riverId?: string } = {},
): StoreOperation<Promise<void>> | undefined {
  if (!url) return undefined;
  return async (dispatch, getState) => {
    const feeds = getState().orvoPipes;
    const request = feedClientsOf(getState).running.get(url);
    const owner = (request ?? feeds[url])?.riverId;
    if (owner && owner !== riverId) return;
    // The answer may be older than what the viewer does on the next screen.
    if (request) return dispatch(dropPipesData(url));
    if (!feeds[url]?.data) return;
    requestLog(url, { riverId }).log("clearing pipes cache", { url, feeds });
    dispatch(orvoPipesClear(url));
  };
}

/** Cancels a feed's running request, whose answer would be out of date. */
export function cancelPipesRequest(url: string): StoreOperation<void> {
  return (_, getState) => {
    const { running } = feedClientsOf(getState);
    running.get(url)?.abort();
    running.delete(url);
  };
}

/**
 * Removes a feed that must not be shown any more, such as the results for half a word, and cancels its request. A
 * component that still shows it requests it anew.
 */
export function dropPipesData(url: string): StoreOperation<void> {
  return (dispatch) => {
    dispatch(cancelPipesRequest(url));
    dispatch(orvoPipesDrop(url));
  };
}

/** Removes all feeds and cancels all requests: another layout may show other feeds at the same addresses. */
export function dropAllPipesData(): StoreOperation<void> {
  return (dispatch, getState) => {
    for (const url of feedClientsOf(getState).running.keys()) dispatch(cancelPipesRequest(url));
    dispatch(orvoPipesClear());
  };
}

/**
 * Feeds from the device and its plugins are always read again: they arrive at once, and their lists may have changed.
 */
const isLocal = (url: string, { loadLocalFavorites }: FeedOptions) =>
  loadLocalFavorites || isPluginFeed(url);

async function readFavorites(url: string): Promise<Feed> {
  const entry = await getShownFavorites();
  return { type: { value: "feed" }, entry, title: "Favorites", id: url };
}

const favoritesFailure = (failure: unknown) => ({
  message: memberOf(failure, "message") || "request failed",
  data: memberOf(failure, "context"),
  exception: failure,
});

/**
 * Requests a feed, and sends the request again when the network is lost or returns, because the first one gets no
 * answer any more. Cancelling it also frees its connection: a page needs one to find out that the network is back.
 */
async function requestFeed(
  url: string,
  options: FeedOptions,
  client: FeedClient,
  cancelled: AbortSignal,
): Promise<Feed> {
  const attempt = new AbortController();
  const giveUp = () => attempt.abort();
  cancelled.addEventListener("abort", giveUp);
  const unsubscribe = networkChange.subscribe(giveUp);
  const { signal } = attempt;
  try {
    const { response } = await withValidToken(() =>
      getMethod(options) === "get"
        ? client.get(url, { signal })
        : client.post(url, options.bodyParams),
    );
    const feed = feedFrom(response);
    if (!feed) throw new Error("The answer holds no feed");
    return feed;
  } catch (failure) {
    if (!signal.aborted || cancelled.aborted) throw failure;
    return requestFeed(url, options, client, cancelled);
  } finally {
    unsubscribe();
  }
}

/**
 * A refresh requests as many further pages as there were, so that the viewer does not lose entries. A list that has
 * become shorter ends where the service has no further page.
 */
async function requestPages(
  first: string | undefined,
  ask: (url: string) => Promise<Feed>,
  countWanted: () => number,
): Promise<Feed[]> {
  const pages: Feed[] = [];
  for (let next = first; next && pages.length < countWanted(); ) {
    const page = await ask(next).catch((failure: unknown) => {
      if (statusOf(failure) !== 404) throw failure;
    });
    if (!page) break;
    pages.push(page);
    next = page.next;
  }
  return pages;
}

/** The callback is called only once, and an error in it must not affect the feed. */
function calledOnce(callback: FeedOptions["callback"]): NonNullable<FeedOptions["callback"]> {
  let waiting = callback;
  return (...answer) => {
    const call = waiting;
    waiting = undefined;
    try {
      call?.(...answer);
    } catch (error) {
      orvoPipesRequestLogger.error({ message: "A feed's callback failed", exception: error });
    }
  };
}
