import { isRecord } from "@sunvale/config/values/isRecord";
import { LONGEST_TIMER } from "@sunvale/foundation/events/timeLimit";
import { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { filterObj } from "@sunvale/foundation/values/records";
import { force2Digits } from "@sunvale/foundation/values/time";

export const PLUGIN_IDENTIFIER = "continue-watching";
export const NAMESPACE = PLUGIN_IDENTIFIER;

export const logger = new Logger("general", "plugins/kiteframe-continue-watching");

/** Seconds. */
export const DEFAULT_UPDATE_FREQUENCY = 10;
export const SEEK_LIMIT = 3;

export const RemoteEventType = {
  Started: "com.kestova.video.started.v1",
  Progress: "com.kestova.video.progress.v1",
  Paused: "com.kestova.video.paused.v1",
  Stopped: "com.kestova.video.stopped.v1",
} as const;

export type RemoteEventTypeName = (typeof RemoteEventType)[keyof typeof RemoteEventType];

export const RemoteEventStatus = {
  VideoStarted: "VIDEO_STARTED",
  VideoStopped: "VIDEO_STOPPED",
  Watching: "WATCHING",
  Completed: "COMPLETED",
} as const;

export type RemoteEventStatusName = (typeof RemoteEventStatus)[keyof typeof RemoteEventStatus];

const STATUSES = new Map<unknown, RemoteEventStatusName>([
  [RemoteEventType.Started, RemoteEventStatus.VideoStarted],
  [RemoteEventType.Progress, RemoteEventStatus.Watching],
  [RemoteEventType.Paused, RemoteEventStatus.VideoStopped],
  [RemoteEventType.Stopped, RemoteEventStatus.VideoStopped],
]);

export const statusFromRemoteEvent = (type: unknown): RemoteEventStatusName =>
  STATUSES.get(type) ?? RemoteEventStatus.Completed;

/** The extensions of an entry that describe the viewer's progress. */
export interface ResumeExtensions {
  /** Seconds. */
  resumeTime?: number;
  /** Milliseconds since the epoch; the service may write a date. */
  resumeLastUpdate?: number | string;
  /**
   * Only in records of films that were started: the date on which the viewer had reached the position where they
   * start, in milliseconds, and 0 if it is unknown.
   */
  resumeReachedAt?: number;
  /** The watched part of the film, from 0 to 1. */
  progress?: number;
  /**
   * The position at which this playback started, moved by each jump, so that the difference to the current position
   * is the time watched.
   */
  hearbeatSessionStartAt?: number;
  remoteEventType?: RemoteEventTypeName;
  resumeCompleted?: boolean;
  [PLUGIN_IDENTIFIER]?: Record<string, unknown>;
}

/** The extensions that belong to one viewer's progress. */
const OF_VIEWER: string[] = [
  "resumeTime",
  "resumeLastUpdate",
  "resumeReachedAt",
  "progress",
  "hearbeatSessionStartAt",
  "remoteEventType",
  "resumeCompleted",
] satisfies (keyof ResumeExtensions)[];

export const withoutResume = (entry: FeedEntry): FeedEntry =>
  isRecord(entry.extensions)
    ? { ...entry, extensions: filterObj((key) => !OF_VIEWER.includes(key), entry.extensions) }
    : entry;

export const resumeOf = (entry: FeedEntry): ResumeExtensions => entry.extensions ?? {};

export const isCompleted = (entry: FeedEntry): boolean =>
  getBoolFromConfigValue(resumeOf(entry).resumeCompleted);

export const getCurrentDate = (): number => Date.now();

/** Milliseconds of a date or its text; NaN for what is no date, such as a number of nanoseconds. */
export const toDate = (value: unknown): number =>
  new Date(toNumber(value) ?? String(value)).getTime();

/** Whether the film was only started, at an earlier position. */
export const isStart = (entry: FeedEntry): boolean =>
  resumeOf(entry).remoteEventType === RemoteEventType.Started && !isCompleted(entry);

/**
 * The date on which the viewer reached an entry's position, in milliseconds: the newer of two positions counts. It is 0
 * if it is unknown, and for the film's beginning, where every film can be opened.
 */
export function positionDateOf(entry: FeedEntry): number {
  const { resumeTime, resumeLastUpdate, resumeReachedAt } = resumeOf(entry);
  if (toNumber(resumeTime) === 0 && !isCompleted(entry)) return 0;
  return toDate((isStart(entry) ? resumeReachedAt : undefined) ?? resumeLastUpdate) || 0;
}

/** The date of a record in milliseconds, whatever it says; 0 if it is unknown. */
export const dateOf = (entry: FeedEntry): number => toDate(resumeOf(entry).resumeLastUpdate) || 0;

/**
 * The date for a record that follows the newest one of the list. If the clock was ahead when that was stored, the
 * present date would make the new record the older of the two, and the first to leave a full list.
 */
export const dateAfter = (newest: FeedEntry | undefined): number =>
  Math.max(getCurrentDate(), newest ? dateOf(newest) + 1 : 0);

/** Sorts the latest first. */
export const sortByDate = (list: readonly FeedEntry[]): FeedEntry[] =>
  [...list].sort((one, other) => dateOf(other) - dateOf(one));

export const validateMaxItems = (value: unknown): number => {
  const number = toNumber(value) ?? 0;
  return number > 0 ? number : 5;
};

export const validateUpdateFrequency = (value: unknown): number =>
  Math.min(Math.max(DEFAULT_UPDATE_FREQUENCY, toNumber(value) ?? 0), LONGEST_TIMER / 1000);

/** Logs invalid entries of a list. They are kept, since they can still be shown. */
export function verifyFeedData(list: readonly (FeedEntry | null)[] | undefined, label: string) {
  const tell = (message: string) =>
    logger.error({ message: `isDataValid: ${label}, ${message}`, localOnly: true });
  for (const entry of list ?? []) {
    if (!entry) {
      tell("null entry received, can not continue");
      continue;
    }
    const { resumeTime, resumeLastUpdate } = resumeOf(entry);
    const name = `entry title: ${entry.title},`;
    if (!(Number(resumeTime) > 0)) {
      tell(`${name} id: ${entry.id} invalid resumeTime ${resumeTime}`);
    }
    if (!resumeLastUpdate) {
      tell(`${name}\n         id: ${entry.id} invalid resumeLastUpdate ${resumeLastUpdate}`);
    }
  }
}

/** A position as "01:05" for the log. */
export function secondsToStringTime(seconds: unknown): string {
  const time = toNumber(seconds);
  if (time === undefined || !Number.isFinite(time)) return `Time data corrupted: ${seconds}`;
  const parts = [Math.floor(time / 3600) % 24, Math.floor(time / 60) % 60, Math.floor(time) % 60];
  return (time < 3600 ? parts.slice(1) : parts).map(force2Digits).join(":");
}

export function sendDebugTrackingLog(message: string, entry: FeedEntry, extra: object = {}): void {
  const { extensions, id, title } = entry;
  const currentTime = secondsToStringTime(extensions?.resumeTime);
  const duration = secondsToStringTime(extensions?.duration);
  logger.debug({
    message: `${message}, id: ${id}, title: ${title}, resumeTime: ${currentTime}, duration: ${duration}`,
    data: { extensions, currentTime, duration, progress: extensions?.progress, ...extra },
  });
}
