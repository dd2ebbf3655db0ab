import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { getStorageData } from "../shared/sync/places";
import { createStoredOwner } from "../shared/sync/storedOwner";
import { NAMELESS, nameViewer } from "../shared/sync/viewer";
import { getUserId } from "./events";
import type { ContinueWatchingConfig } from "./manifest";
import { NAMESPACE } from "./records";
import { loadItemsFromStorage, setItemsInStorage } from "./storage";
import { forgetNameless } from "./unsentEvents";

const owner = createStoredOwner(NAMESPACE);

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

/** Prepares the stored list, and what the service has not heard yet, for the next viewer who signs in. */
export async function settleOwner(config: ContinueWatchingConfig): Promise<void> {
  const [viewer, name] = await Promise.all([readViewer(config), owner.read()]);
  // A list from an earlier version belongs to the first viewer.
  if (typeof viewer === "string" && name === undefined) await owner.set(viewer);
  if (viewer !== null) return;
  // The next viewer without a known name may be somebody else.
  if (name === NAMELESS) await owner.set(null);
  await forgetNameless();
}

/** Returns the stored list; null if it is another viewer's. While nobody is signed in, it stays on the screen. */
export const readListFor = async (viewer: ViewerName): Promise<FeedEntry[] | null> =>
  (await owner.isOther(viewer)) ? null : loadItemsFromStorage();

export async function writeListOf(viewer: ViewerName, list: readonly FeedEntry[]): Promise<void> {
  const store = () => setItemsInStorage(list);
  const isNew = typeof viewer === "string" && viewer !== (await owner.read());
  await (isNew ? owner.replace(viewer, store) : store());
}
