import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { getStorageData } from "../shared/sync/places";
import {
  createEnvelope,
  postEvent,
  readAppSource,
  requireText,
  sourceOf,
} from "../shared/sync/requests";
import type { ContinueWatchingConfig } from "./manifest";
import {
  logger,
  PLUGIN_IDENTIFIER,
  RemoteEventStatus,
  type RemoteEventStatusName,
  resumeOf,
  toDate,
} from "./records";
import {
  expectAnswersFor,
  getExtraProgressData,
  getItemFromStorage,
  isAnswerExpectedFor,
  setExtraProgressData,
} from "./storage";

const noInner = (operation: string, part: string, empty = "") =>
  `Error: Can not create inner data ${operation}: Check ${part}. Item not exist${empty}`;
const NO_SUBJECT =
  "Error: Can not create client data addSubject: Check time, progress, videoId. Item(s) not exist";

/** Fails for a missing value; 0 is valid. */
function requireValue<Value>(value: Value, failure: string): NonNullable<Value> {
  if (!isNotNil(value) || value === "" || Number.isNaN(value)) throw new Error(failure);
  return value;
}

/** The additional data of the entry. While its film plays, the data from the service's last answer are above it. */
async function extraData(entry: FeedEntry) {
  const ofEntry = resumeOf(entry)[PLUGIN_IDENTIFIER];
  if (ofEntry) {
    const ofSession = isAnswerExpectedFor(entry.id) ? await getExtraProgressData() : {};
    return { ...ofEntry, ...ofSession };
  }
  logger.debug(
    "addExtraCWData: Can not add cw data, check entry CW extensions namespace if required. Not a bug",
  );
}

export async function getUserId({ user_identifier_storage_key }: ContinueWatchingConfig) {
  const place = getStorageData(user_identifier_storage_key);
  return place && getItemFromStorage(place.key, place.namespace);
}

async function buildEvent(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
) {
  const [user, extra] = await Promise.all([getUserId(config), extraData(entry)]);
  const { resumeTime, progress, hearbeatSessionStartAt, remoteEventType, resumeLastUpdate } =
    resumeOf(entry);
  const orEmpty = " or empty";
  const data = {
    userIdentifier: requireText(user, noInner("addUserIdentifier", "userIdentifier", orEmpty)),
    videoId: requireText(entry.id, noInner("addVideoId", "videoId", orEmpty)),
    secondsFromStart: String(
      requireValue(resumeTime, noInner("addSecondsFromStart", "secondsFromStart")),
    ),
    progress: requireValue(progress, noInner("addProgress", "progress")),
    ...extra,
    status,
    sessionStartAt: hearbeatSessionStartAt,
  };
  const type = requireText(
    remoteEventType,
    "Error: Can not create client data addType: Event type was not defined",
  );
  const source = await readAppSource(config.urlScheme);
  // The event may be sent long after the viewer was there.
  const time = new Date(toDate(resumeLastUpdate) || Date.now()).toISOString();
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
 * Returns the record from which the event is built, also when it is sent again; null without an address. It contains
 * what the service wants to get back, since that is forgotten when the film closes. Fails when no event can be built.
 */
export async function prepareRecord(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
): Promise<FeedEntry | null> {
  if (!eventAddress(config)) return null;
  if (status !== RemoteEventStatus.Completed) expectAnswersFor(entry.id);
  const data = await extraData(entry);
  const record = { ...entry, extensions: { ...entry.extensions, [PLUGIN_IDENTIFIER]: data } };
  await buildEvent(config, record, status);
  return record;
}

/** Sends the event with the viewer's position. Returns false without an address. */
export async function sendRequest(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
): Promise<boolean> {
  const url = eventAddress(config);
  if (!url) return false;
  const event = await buildEvent(config, entry, status);
  logger.debug({ message: `Client build request requestType: POST, url: ${url}`, data: { url } });
  // Services list this address like that of their list of begun films, which is read.
  const wanted = memberOf(await postEvent(url, event, "get"), PLUGIN_IDENTIFIER);
  if (wanted && isAnswerExpectedFor(entry.id)) {
    logger.debug(`Save extra progress event data ${url}`);
    await setExtraProgressData(wanted).catch((error: unknown) =>
      logger.debug({ message: "Error saving progress event data", data: { error } }),
    );
  }
  logger.debug(`Save data to remote finished for url ${url}`);
  return true;
}
