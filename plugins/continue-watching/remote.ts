import { createQueue } from "@sunvale/foundation/events/queue";
import { kindOfFailure } from "@sunvale/foundation/http/failures";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { getStorageData } from "../shared/sync/places";
import {
  createEnvelope,
  fetchEntries,
  postEvent,
  readAppSource,
  requireText,
  sourceOf,
} from "../shared/sync/requests";
import { createUnsentChanges, type UnsentChange } from "../shared/sync/unsentChanges";
import { NAMELESS, nameViewer } from "../shared/sync/viewer";
import type { ContinueWatchingConfig } from "./manifest";
import {
  isCompleted,
  isOnlyOpened,
  logger,
  NAMESPACE,
  PLUGIN_IDENTIFIER,
  RemoteEventStatus,
  type RemoteEventStatusName,
  resumeOf,
  toDate,
  verifyFeedData,
} from "./records";
import {
  getExtraProgressData,
  getItemFromStorage,
  loadItemsFromStorage,
  setExtraProgressData,
} from "./storage";

const noInner = (operation: string, part: string, empty = "") =>
  `Error: Can not create inner data ${operation}: Check ${part}. Item not exist${empty}`;
const NO_SUBJECT =
  "Error: Can not create client data addSubject: Check time, progress, videoId. Item(s) not exist";

const unsent = createUnsentChanges(NAMESPACE, Object.values(RemoteEventStatus));

/** 0 is a value. */
function requireValue<Value>(value: Value, failure: string): NonNullable<Value> {
  if (!isNotNil(value) || value === "" || Number.isNaN(value)) throw new Error(failure);
  return value;
}

/** What the service has asked for with this film comes above what is told of every film. */
function extraData(entry: FeedEntry, ofSession: Record<string, unknown>) {
  const ofEntry = resumeOf(entry)[PLUGIN_IDENTIFIER];
  if (ofEntry) return { ...ofEntry, ...ofSession };
  logger.debug(
    "addExtraCWData: Can not add cw data, check entry CW extensions namespace if required. Not a bug",
  );
  return {};
}

async function getUserId({ user_identifier_storage_key }: ContinueWatchingConfig) {
  const place = getStorageData(user_identifier_storage_key);
  return place && getItemFromStorage(place.key, place.namespace);
}

async function buildEvent(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
  date: Date,
) {
  const [user, ofSession] = await Promise.all([getUserId(config), getExtraProgressData()]);
  const { resumeTime, progress, hearbeatSessionStartAt, remoteEventType } = resumeOf(entry);
  const orEmpty = " or empty";
  const data = {
    userIdentifier: requireText(user, noInner("addUserIdentifier", "userIdentifier", orEmpty)),
    videoId: requireText(entry.id, noInner("addVideoId", "videoId", orEmpty)),
    secondsFromStart: String(
      requireValue(resumeTime, noInner("addSecondsFromStart", "secondsFromStart")),
    ),
    progress: requireValue(progress, noInner("addProgress", "progress")),
    ...extraData(entry, ofSession),
    status,
    sessionStartAt: hearbeatSessionStartAt,
  };
  const type = requireText(
    remoteEventType,
    "Error: Can not create client data addType: Event type was not defined",
  );
  const source = await readAppSource(config.urlScheme);
  const time = date.toISOString();
  return createEnvelope({
    data,
    type,
    source,
    subject: `Watched video segment ${time} progress: ${requireValue(progress, NO_SUBJECT)} ${entry.id}`,
    time,
  });
}

function eventAddress({ server_sync_feed, watched_segment_url }: ContinueWatchingConfig) {
  const source = sourceOf(server_sync_feed);
  if (source) return source;
  if (!watched_segment_url) {
    logger.error("Can not send request, no URL to use");
    return null;
  }
  logger.warning("Please use the 'Remote event feed' instead of 'Remote URL', it is deprecated");
  return String(watched_segment_url);
}

/**
 * Makes the event that tells the service how far a film was watched, and gives what sends it. Without an address there
 * is nobody to tell.
 */
export async function prepareRequest(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
  date = new Date(),
): Promise<() => Promise<boolean>> {
  const url = eventAddress(config);
  if (!url) return async () => false;
  const event = await buildEvent(config, entry, status, date);
  return async function sendRequest() {
    logger.debug({ message: `Client build request requestType: POST, url: ${url}`, data: { url } });
    const wanted = memberOf(await postEvent(url, event), PLUGIN_IDENTIFIER);
    if (wanted) {
      logger.debug(`Save extra progress event data ${url}`);
      await setExtraProgressData(wanted).catch((error: unknown) =>
        logger.debug({ message: "Error saving progress event data", data: { error } }),
      );
    }
    logger.debug(`Save data to remote finished for url ${url}`);
    return true;
  };
}

/** Tells the service how far a film was watched. What it does not hear of waits for the next reading of its list. */
export async function tellService(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
  sendRequest: () => Promise<boolean>,
): Promise<void> {
  const resumeCompleted = status === RemoteEventStatus.Completed;
  const record = { ...entry, extensions: { ...entry.extensions, resumeCompleted } };
  const change = await unsent.note(nameViewer(await getUserId(config)), status, record);
  await sendRequest();
  await unsent.settle(change);
}

const inTurn = createQueue();

async function sendAgain(
  config: ContinueWatchingConfig,
  changes: readonly UnsentChange<RemoteEventStatusName>[],
): Promise<void> {
  for (const change of changes) {
    const { entry, kind, viewer } = change;
    // Somebody else may have signed in while the service was slow.
    if (nameViewer(await getUserId(config)) !== viewer) return;
    try {
      const date = new Date(toDate(resumeOf(entry).resumeLastUpdate) || Date.now());
      await (await prepareRequest(config, entry, kind, date))();
      await unsent.settle(change);
    } catch (error) {
      logger.error(`The event was not sent again: ${messageOf(error)}`);
      // The others would wait as long for nothing.
      if (kindOfFailure(error) === "unanswered") return;
    }
  }
}

/** A nameless viewer's events would be taken for the next one's. */
export async function forgetNameless(config: ContinueWatchingConfig): Promise<void> {
  if (!(await getUserId(config))) await unsent.forget(NAMELESS);
}

/**
 * The service's list without the films that were watched to their end while it took no events. It hears now of all that
 * it has missed, unless it knows something newer from another device.
 */
async function withUnsent(
  config: ContinueWatchingConfig,
  remote: readonly FeedEntry[],
): Promise<FeedEntry[]> {
  const changes = await unsent.read(nameViewer(await getUserId(config)));
  const isOutdated = ({ entry }: (typeof changes)[number]) => {
    const known = remote.find(({ id }) => id === entry.id);
    return known !== undefined && compare(entry, known).newer === known;
  };
  await Promise.all(changes.filter(isOutdated).map(unsent.settle));
  const missed = changes.filter((change) => !isOutdated(change));
  void inTurn(() => sendAgain(config, missed)).catch((error: unknown) =>
    logger.error(`The events cannot be sent again: ${messageOf(error)}`),
  );
  const completed = missed.flatMap(({ entry }) => (isCompleted(entry) ? entry.id : []));
  return remote.filter(({ id }) => !completed.includes(id));
}

/** What the service knows, together with what the device knows. */
export async function loadMergedItems(config: ContinueWatchingConfig): Promise<FeedEntry[]> {
  const url = sourceOf(config.synced_feed);
  let remote: FeedEntry[] = [];
  if (url) {
    logger.debug({ message: `Client build request requestType: GET, url: ${url}`, data: { url } });
    remote = await fetchEntries(url);
    logger.debug(`Load remote data finished for url ${url}`);
    verifyFeedData(remote, "remoteStorageData");
    remote = await withUnsent(config, remote);
  } else {
    logger.debug("Load remote data failed, url is empty or not exist, returning empty data");
  }
  const local = await loadItemsFromStorage();
  logger.debug(`Local and remote data received ${url}`);
  return mergeLocalAndRemoteEntries(local, remote);
}

export const removeCompletedItems = (list: readonly FeedEntry[]): FeedEntry[] =>
  list.filter((entry) => !isCompleted(entry));

/** The newer of two records of a film, and the one that says whether it was watched to its end. */
function compare(local: FeedEntry, remote: FeedEntry) {
  const [ofLocal, ofRemote] = [local, remote].map((entry) =>
    isOnlyOpened(entry) ? undefined : resumeOf(entry).resumeLastUpdate,
  );
  if (!ofLocal && !ofRemote) return { newer: remote, judge: local };
  const isLocal = ofLocal && !(ofRemote && toDate(ofRemote) > toDate(ofLocal));
  const newer = isLocal ? local : remote;
  return { newer, judge: newer };
}

export function mergeLocalAndRemoteEntries(
  local: readonly FeedEntry[],
  remote: readonly FeedEntry[],
): FeedEntry[] {
  const remaining = [...remote];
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
