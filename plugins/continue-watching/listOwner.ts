import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { createListOwner, type ViewerName } from "../shared/sync/listOwner";
import { createUnsentChanges } from "../shared/sync/unsentChanges";
import { getUserId } from "./events";
import { NAMESPACE, RemoteEventStatus } from "./records";
import { loadItemsFromStorage, setItemsInStorage } from "./storage";

export const unsent = createUnsentChanges(NAMESPACE, Object.values(RemoteEventStatus));

const owner = createListOwner({
  namespace: NAMESPACE,
  readIdentifier: getUserId,
  unsent,
  isShownToGuests: true,
});

export const { readOwner, readViewer, settle: settleOwner, forget: forgetOwner } = owner;

/** Returns the stored list; null if it is another viewer's. */
export const readListFor = (viewer: ViewerName): Promise<FeedEntry[] | null> =>
  owner.readFor(viewer, loadItemsFromStorage);

export const writeListOf = (viewer: ViewerName, list: readonly FeedEntry[]): Promise<void> =>
  owner.write(viewer, () => setItemsInStorage(list));
