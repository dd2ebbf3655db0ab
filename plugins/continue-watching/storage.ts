import { isRecord } from "@sunvale/config/values/isRecord";
import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage, sessionStorage, storeOrFail } from "@sunvale/foundation/storage/storage";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { NAMESPACE, PLUGIN_IDENTIFIER, verifyFeedData } from "./records";

const PROGRESS_DATA = "progress-event-data";

export async function loadItemsFromStorage(): Promise<FeedEntry[]> {
  const stored = await localStorage.getItem(PLUGIN_IDENTIFIER, NAMESPACE);
  const list: unknown[] = Array.isArray(stored) ? stored : [];
  if (!list.every(isRecord)) verifyFeedData([null], "localStorageData");
  return entriesFrom(list);
}

export const setItemsInStorage = (list: readonly FeedEntry[]): Promise<void> =>
  storeOrFail(PLUGIN_IDENTIFIER, list, NAMESPACE);

/** Reads a value from the session's storage, or else from the device's. */
export async function getItemFromStorage(key: string, namespace: string | null = null) {
  const inSession = await sessionStorage.getItem(key, namespace ?? undefined);
  return isEmpty(inSession) ? localStorage.getItem(key, namespace ?? undefined) : inSession;
}

export async function setDebugItem(key: string, value: unknown, namespace: string | null = null) {
  await localStorage.setItem(key, value, namespace ?? undefined);
  await sessionStorage.setItem(key, value, namespace ?? undefined);
  await sessionStorage.getItem(key, namespace ?? undefined);
  return true;
}

// The service's answer to an event may contain data that must be sent back with the film's later events.

/** The film that plays. Answers to its events may arrive after it has closed, and are not stored then. */
let playing: FeedEntry["id"];

export const expectAnswersFor = (id: FeedEntry["id"]) => {
  if (id === playing) return;
  // Browsers keep the session's values when the page is loaded again while a film plays.
  removeExtraProgressData().catch(() => {});
  playing = id;
};

export const isAnswerExpectedFor = (id: FeedEntry["id"]) => id !== undefined && id === playing;

export const setExtraProgressData = (data: unknown) =>
  sessionStorage.setItem(PROGRESS_DATA, data, NAMESPACE);

export async function getExtraProgressData(): Promise<Record<string, unknown>> {
  const data = await sessionStorage.getItem(PROGRESS_DATA, NAMESPACE);
  return isRecord(data) ? data : {};
}

export const removeExtraProgressData = () => {
  playing = undefined;
  return sessionStorage.removeItem(PROGRESS_DATA, NAMESPACE);
};
