import {
  changeFavorites,
  type FavoritesList,
  getAllFavorites,
  without,
} from "@sunvale/foundation/storage/favorites";
import { withStoredEntries } from "./entries";

/** Where the device keeps the list. */
interface Store {
  read(): Promise<FavoritesList>;
  change(change: (list: FavoritesList) => FavoritesList): Promise<FavoritesList>;
}

export const permanentStore: Store = {
  read: async () => withStoredEntries(await getAllFavorites()),
  change: changeFavorites,
};

/**
 * Apple TVs have no permanent storage, so without the service their list exists only in memory. It starts empty, and
 * then gets what other packages change in the stored list.
 */
export function createMemoryStore(): Store {
  let list: FavoritesList = [];
  let stored: FavoritesList | undefined;
  return {
    async read() {
      const current = await getAllFavorites();
      const earlier = stored ?? current;
      stored = current;
      const added = without(current, earlier);
      list = [...without(list, [...added, ...without(earlier, current)]), ...added];
      return list;
    },
    async change(change) {
      list = change(list);
      return list;
    },
  };
}
