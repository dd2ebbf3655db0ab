/*
 * Counts the app's sessions in local storage, in total and for the running version; a new version
 * starts its count at 1.
 */
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";

const TOTAL = "total_session_number";
const FOR_VERSION = "total_sessions_for_current_version";
const VERSION = "current_monitoring_session_version";

/**
 * Number turns null into 0 and unreadable text into NaN; both are falsy, so missing takes their
 * place.
 */
const readCount = async (key: string, missing: number) =>
  Number(await localStorage.getItem(key)) || missing;

async function countSession() {
  await localStorage.setItem(TOTAL, (await readCount(TOTAL, 0)) + 1);
}

async function countSessionOfVersion() {
  const [running, counted] = await Promise.all([
    sessionStorage.getItem("version_name"),
    localStorage.getItem(VERSION),
  ]);
  if (running === counted) {
    // If the version is known but its count is lost, this session counts as the second: 1 + 1.
    await localStorage.setItem(FOR_VERSION, (await readCount(FOR_VERSION, 1)) + 1);
    return;
  }
  await localStorage.setItem(VERSION, running);
  await localStorage.setItem(FOR_VERSION, 1);
}

/**
 * The two counts use different keys, so they can run side by side.
 */
export const updateSessionNumber = () => Promise.all([countSession(), countSessionOfVersion()]);
