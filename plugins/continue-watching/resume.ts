import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { mergeData } from "@sunvale/foundation/values/records";
import {
  getCurrentDate,
  logger,
  PLUGIN_IDENTIFIER,
  RemoteEventType,
  type RemoteEventTypeName,
  resumeOf,
  toDate,
} from "./records";

interface Watched {
  resumeTime: unknown;
  progress: unknown;
  hearbeatSessionStartAt: unknown;
  type?: RemoteEventTypeName;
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
      resumeLastUpdate: getCurrentDate(),
      resumeTime: toNumber(watched.resumeTime),
      progress: toNumber(watched.progress),
      hearbeatSessionStartAt: toNumber(watched.hearbeatSessionStartAt) ?? 0,
      remoteEventType: type,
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
  const isNewer = toDate(own) >= toDate(managerDate);
  logger.debug({
    message: `isPayloadCWDataNewerThanTrackedCWData: Will use start time from ${isNewer ? "original item" : "CW manager"}`,
    data: { originalDate: own, managerDate },
  });
  return isNewer;
}

/** Adds the stored position to an entry, unless the entry's own one is newer. */
export function decorate(entry: FeedEntry, stored: FeedEntry | null): FeedEntry {
  if (!stored || isNewerThanList(entry, stored)) return entry;
  const { resumeTime = 0, progress = 0 } = resumeOf(stored);
  return mergeData(
    entry,
    createRecord(entry, { resumeTime, progress, hearbeatSessionStartAt: resumeTime }),
  );
}
