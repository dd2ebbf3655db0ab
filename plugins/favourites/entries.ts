import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import { type FavoritesList, isOnlyId } from "@sunvale/foundation/storage/favorites";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { logger } from "./logger";
import { FAVOURITES_ACTION } from "./manifest";

const KEY = "entries";

/**
 * Stores the entries of the service's list in the background. A television's list of favourites contains only their
 * ids, which cannot be drawn while the service is silent.
 */
export function storeEntries(list: FavoritesList): void {
  localStorage
    .setItem(KEY, list, FAVOURITES_ACTION)
    .catch((error: unknown) => logger.warning(`The entries are not stored: ${messageOf(error)}`));
}

/** Returns the list with the known entries in place of those that only have an id. */
export const withKnownEntries = (list: FavoritesList, known: FavoritesList): FavoritesList =>
  list.map((entry) =>
    isOnlyId(entry) ? (known.find(({ id }) => id === entry.id) ?? entry) : entry,
  );

export const withStoredEntries = async (list: FavoritesList): Promise<FavoritesList> =>
  list.some(isOnlyId)
    ? withKnownEntries(list, entriesFrom(await localStorage.getItem(KEY, FAVOURITES_ACTION)))
    : list;
