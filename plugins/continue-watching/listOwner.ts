import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { getStorageData } from "../shared/sync/places";
import { createStoredOwner, type ViewerName } from "../shared/sync/storedOwner";
import { nameViewer } from "../shared/sync/viewer";
import { getUserId } from "./events";
import type { ContinueWatchingConfig } from "./manifest";
import { NAMESPACE } from "./records";
import { loadItemsFromStorage, setItemsInStorage } from "./storage";
import { forgetNameless } from "./unsentEvents";

const owner = createStoredOwner(NAMESPACE);

export async function readViewer(config: ContinueWatchingConfig): Promise<ViewerName> {
  const isPersonal =
    config.enable_server_sync && getStorageData(config.user_identifier_storage_key);
  return isPersonal ? nameViewer(await getUserId(config)) : undefined;
}

/** Prepares the stored list, and what the service has not heard yet, for the next viewer who signs in. */
export async function settleOwner(config: ContinueWatchingConfig): Promise<void> {
  const viewer = await readViewer(config);
  await owner.settle(viewer);
  if (viewer === null) await forgetNameless();
}

/** Returns the stored list; null if it is another viewer's. While nobody is signed in, it stays on the screen. */
export const readListFor = async (viewer: ViewerName): Promise<FeedEntry[] | null> =>
  viewer !== null && (await owner.isOther(viewer)) ? null : loadItemsFromStorage();

export const writeListOf = (viewer: ViewerName, list: readonly FeedEntry[]): Promise<void> =>
  owner.write(viewer, () => setItemsInStorage(list));
