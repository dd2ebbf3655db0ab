import { isRecord } from "@sunvale/config/values/isRecord";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { getStorageData } from "../shared/sync/places";
import { NAMELESS, nameViewer } from "../shared/sync/viewer";
import { getUserId } from "./events";
import type { ContinueWatchingConfig } from "./manifest";
import { NAMESPACE } from "./records";
import { loadItemsFromStorage, setItemsInStorage } from "./storage";
import { forgetNameless } from "./unsentEvents";

const OWNER = "viewer";

/**
 * The name of the signed-in viewer; null if nobody is signed in. It is undefined where no service keeps the lists:
 * the device's list then belongs to everybody.
 */
export type ViewerName = string | null | undefined;

export async function readViewer(config: ContinueWatchingConfig): Promise<ViewerName> {
  const isPersonal =
    config.enable_server_sync && getStorageData(config.user_identifier_storage_key);
  return isPersonal ? nameViewer(await getUserId(config)) : undefined;
}

/** Whose the stored list is: null for somebody who cannot be recognised, undefined if it names nobody yet. */
async function readOwner(): Promise<ViewerName> {
  const stored = await localStorage.getItem(OWNER, NAMESPACE);
  if (!isRecord(stored)) return undefined;
  return typeof stored.name === "string" ? stored.name : null;
}

const setOwner = (name: string | null) => localStorage.setItem(OWNER, { name }, NAMESPACE);

/** Prepares the stored list, and what the service has not heard yet, for the next viewer who signs in. */
export async function settleOwner(config: ContinueWatchingConfig): Promise<void> {
  const [viewer, owner] = await Promise.all([readViewer(config), readOwner()]);
  // A list from an earlier version belongs to the first viewer.
  if (typeof viewer === "string" && owner === undefined) await setOwner(viewer);
  if (viewer !== null) return;
  // The next viewer without a known name may be somebody else.
  if (owner === NAMELESS) await setOwner(null);
  await forgetNameless();
}

/** Returns the stored list; null if it is another viewer's. While nobody is signed in, it stays on the screen. */
export async function readListFor(viewer: ViewerName): Promise<FeedEntry[] | null> {
  const owner = await readOwner();
  const isOthers = typeof viewer === "string" && owner !== undefined && owner !== viewer;
  return isOthers ? null : loadItemsFromStorage();
}

export async function writeListOf(viewer: ViewerName, list: readonly FeedEntry[]): Promise<void> {
  const isNew = typeof viewer === "string" && viewer !== (await readOwner());
  // If the app is closed between these steps, nobody gets another viewer's films.
  if (isNew) await setOwner(null);
  await setItemsInStorage(list);
  if (isNew) await setOwner(viewer);
}
