import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import { type FavoritesList, isOnlyId } from "@sunvale/foundation/storage/favorites";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { FAVOURITES_ACTION } from "./manifest";

const KEY = "entries";

/**
 * Stores the entries of the service's list. A television's list of favourites contains only their ids, which cannot be
 * drawn while the service is silent.
 */
export const storeEntries = (list: FavoritesList) =>
  localStorage.setItem(KEY, list, FAVOURITES_ACTION);

/** Returns the list with the known entries in place of those that only have an id. */
export const withKnownEntries = (list: FavoritesList, known: FavoritesList): FavoritesList =>
  list.map((entry) =>
    isOnlyId(entry) ? (known.find(({ id }) => id === entry.id) ?? entry) : entry,
  );

export const withStoredEntries = async (list: FavoritesList): Promise<FavoritesList> =>
  list.some(isOnlyId)
    ? withKnownEntries(list, entriesFrom(await localStorage.getItem(KEY, FAVOURITES_ACTION)))
    : list;
