import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { mergeData } from "@sunvale/foundation/values/records";
import {
  getCurrentDate,
  logger,
  PLUGIN_IDENTIFIER,
  positionDateOf,
  RemoteEventType,
  type RemoteEventTypeName,
  resumeOf,
} from "./records";

interface Watched {
  resumeTime: unknown;
  progress: unknown;
  hearbeatSessionStartAt: unknown;
  type?: RemoteEventTypeName;
  /** The present date, unless it is given. */
  date?: number;
  /** The date on which the viewer reached the position at which a film starts. */
  reachedAt?: number;
  /** Additional data for the service from the device that the film is cast to. */
  ofReceiver?: Record<string, unknown>;
}

/** Creates a record with the viewer's position, and only the id and title of the entry. */
export function createRecord(item: FeedEntry, watched: Watched): FeedEntry {
  const { type = RemoteEventType.Stopped, ofReceiver } = watched;
  const ofEntry = resumeOf(item)[PLUGIN_IDENTIFIER];
  return {
    id: item.id,
    title: item.title,
    extensions: {
      resumeLastUpdate: watched.date ?? getCurrentDate(),
      resumeTime: toNumber(watched.resumeTime),
      progress: toNumber(watched.progress),
      hearbeatSessionStartAt: toNumber(watched.hearbeatSessionStartAt) ?? 0,
      remoteEventType: type,
      ...(type === RemoteEventType.Started && { resumeReachedAt: watched.reachedAt ?? 0 }),
      ...(ofEntry && { [PLUGIN_IDENTIFIER]: { ...ofEntry, ...ofReceiver } }),
    },
  };
}

function isNewerThanList(entry: FeedEntry, stored: FeedEntry): boolean {
  const { resumeLastUpdate: own } = resumeOf(entry);
  const { resumeLastUpdate: managerDate } = resumeOf(stored);
  if (!managerDate) return true;
  if (!own) {
    logger.debug(
      "isPayloadCWDataNewerThanTrackedCWData: original item does not have cw data using CW manager",
    );
    return false;
  }
  const isNewer = positionDateOf(entry) >= positionDateOf(stored);
  logger.debug({
    message: `isPayloadCWDataNewerThanTrackedCWData: Will use start time from ${isNewer ? "original item" : "CW manager"}`,
    data: { originalDate: own, managerDate },
  });
  return isNewer;
}

/** The entry with the position that counts: the stored one, unless the entry's own position is newer. */
export const findPosition = (entry: FeedEntry, stored: FeedEntry | null): FeedEntry =>
  !stored || isNewerThanList(entry, stored) ? entry : stored;

/** Adds the stored position to an entry, unless the entry's own one is newer. */
export function decorate(entry: FeedEntry, stored: FeedEntry | null): FeedEntry {
  const found = findPosition(entry, stored);
  if (found === entry) return entry;
  const { resumeTime = 0, progress = 0 } = resumeOf(found);
  return mergeData(
    entry,
    createRecord(entry, { resumeTime, progress, hearbeatSessionStartAt: resumeTime }),
  );
}
