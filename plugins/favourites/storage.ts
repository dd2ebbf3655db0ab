import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import {
  type FavoritesList,
  getAllFavorites,
  OutdatedListError,
  removeFromFavorites,
  setAsFavorite,
} from "@sunvale/foundation/storage/favorites";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { platformSelect } from "@sunvale/host/platform";
import { withoutResume } from "../continue-watching/records";
import { withoutSignature } from "../shared/signedStream";
import { logger } from "./logger";
import {
  ClientDataFavouriteType,
  type FavouritesConfig,
  loadRemoteList,
  tellService,
} from "./remote";

const isSyncing = (config: FavouritesConfig) => Boolean(config.enable_server_sync);

/** Apple's televisions have no store that lasts: there the list is the one in memory. */
const isInMemory = (config: FavouritesConfig) =>
  !isSyncing(config) && Boolean(platformSelect({ tvos: true }));

/** Says how an access to the list went, and hands on its result or its failure. */
async function reported<Result>(
  config: FavouritesConfig,
  work: string,
  access: () => Promise<Result>,
): Promise<Result> {
  const remote = `with remote: ${isSyncing(config)}`;
  try {
    const result = await access();
    logger.debug(`${work} data completed ${remote}, success: true`);
    return result;
  } catch (error) {
    logger.error(`${work} data failed ${remote}, error: ${messageOf(error)}`);
    throw error;
  }
}

export const loadData = (
  config: FavouritesConfig,
  isCurrent = () => true,
): Promise<FavoritesList> =>
  reported(config, "Load", async () => {
    if (isSyncing(config)) return loadRemoteList(config, isCurrent);
    if (!isInMemory(config)) return getAllFavorites();
    logger.debug("Local data recieved, empty, tvos not support persistent storage");
    return [];
  });

const { AddFavouriteItem, RemoveFavouriteItem } = ClientDataFavouriteType;

const WRITERS = {
  [AddFavouriteItem]: setAsFavorite,
  [RemoveFavouriteItem]: removeFromFavorites,
};

/** The device's list is what counts; the service hears of it as soon as it answers. */
async function change(
  config: FavouritesConfig,
  type: keyof typeof WRITERS,
  entry: FeedEntry,
): Promise<FavoritesList> {
  const write = WRITERS[type];
  const list = await write(entry).catch((error: unknown) => {
    // The device's list is as the viewer wants it already.
    if (error instanceof OutdatedListError) return getAllFavorites();
    throw error;
  });
  if (isSyncing(config)) await tellService(config, type, entry);
  return list;
}

export const saveData = (
  config: FavouritesConfig,
  entry: FeedEntry,
  list: FavoritesList,
): Promise<FavoritesList> =>
  reported(config, "Save", async () => {
    // The list shows the film as if it were new, to whoever opens it later.
    const kept = withoutResume(withoutSignature(entry));
    return isInMemory(config) ? [...list, kept] : change(config, AddFavouriteItem, kept);
  });

export const removeData = (
  config: FavouritesConfig,
  entry: FeedEntry,
  list: FavoritesList,
): Promise<FavoritesList> =>
  reported(config, "Remove", async () =>
    isInMemory(config)
      ? list.filter(({ id }) => id !== entry.id)
      : change(config, RemoveFavouriteItem, { id: entry.id }),
  );
