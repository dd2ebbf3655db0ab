import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { fetchEntries, sourceOf } from "../shared/sync/requests";
import type { ContinueWatchingConfig } from "./manifest";
import { dateOf, isCompleted, logger, positionDateOf, sortByDate, verifyFeedData } from "./records";
import { readUnsent, sendAgain, settle, type UnsentEvent } from "./unsentEvents";

/**
 * Returns the service's list as it will be once it has heard of all unsent events. They are sent now, except those for
 * which it has newer ones from another device.
 */
async function withUnsent(
  config: ContinueWatchingConfig,
  remote: readonly FeedEntry[],
  unsent: readonly UnsentEvent[],
): Promise<FeedEntry[]> {
  const isMissed = ({ entry }: UnsentEvent) => {
    const known = remote.find(({ id }) => id === entry.id);
    // A start at the film's beginning counts too: it may replace the unsent end of the film.
    return !known || dateOf(entry) >= dateOf(known);
  };
  const missed = unsent.filter(isMissed);
  await Promise.all(unsent.filter((event) => !missed.includes(event)).map(settle));
  sendAgain(config);
  const told = missed.map(({ entry }) => entry);
  const isTold = ({ id }: FeedEntry) => told.some((entry) => entry.id === id);
  return [...removeCompletedItems(told), ...remote.filter((entry) => !isTold(entry))];
}

/** Loads the service's list of the films that the viewer has begun. */
export async function loadRemoteItems(
  config: ContinueWatchingConfig,
  signal: AbortSignal,
): Promise<FeedEntry[]> {
  const url = sourceOf(config.synced_feed);
  // Read first, since an event may arrive at the service just after it has answered with its list.
  const unsent = await readUnsent(config);
  let remote: FeedEntry[] = [];
  if (url) {
    logger.debug({ message: `Client build request requestType: GET, url: ${url}`, data: { url } });
    remote = await fetchEntries(url, signal);
    logger.debug(`Load remote data finished for url ${url}`);
    verifyFeedData(remote, "remoteStorageData");
  } else {
    logger.debug("Load remote data failed, url is empty or not exist, returning empty data");
  }
  return withUnsent(config, remote, unsent);
}

export const removeCompletedItems = (list: readonly FeedEntry[]): FeedEntry[] =>
  list.filter((entry) => !isCompleted(entry));

/** Returns the newer of two records of a film, and the one that decides whether the film was finished. */
function compare(local: FeedEntry, remote: FeedEntry) {
  const [ofLocal, ofRemote] = [positionDateOf(local), positionDateOf(remote)];
  if (!ofLocal && !ofRemote) return { newer: remote, judge: local };
  const newer = ofLocal >= ofRemote ? local : remote;
  return { newer, judge: newer };
}

export function mergeLocalAndRemoteEntries(
  local: readonly FeedEntry[],
  remote: readonly FeedEntry[],
): FeedEntry[] {
  // The service may list a film twice.
  const remaining = sortByDate(remote).filter(
    (entry, index, all) => all.findIndex(({ id }) => id === entry.id) === index,
  );
  const merged = local.flatMap((entry) => {
    const index = remaining.findIndex(({ id }) => id === entry.id);
    const other = remaining[index];
    if (!other) return [entry];
    const { newer, judge } = compare(entry, other);
    if (isCompleted(judge)) return [];
    remaining.splice(index, 1);
    return [newer];
  });
  return removeCompletedItems([...merged, ...remaining]);
}
