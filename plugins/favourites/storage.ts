import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withoutPlaybackValues } from "@sunvale/foundation/pipes/playbackValues";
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
import { logger } from "./logger";
import {
  ClientDataFavouriteType,
  type FavouritesConfig,
  loadRemoteList,
  tellService,
} from "./remote";

const isSyncing = (config: FavouritesConfig) => Boolean(config.enable_server_sync);

/** Apple TVs have no permanent storage, so without the service their list exists only in memory. */
export const isInMemory = (config: FavouritesConfig) =>
  !isSyncing(config) && Boolean(platformSelect({ tvos: true }));

/** Logs the result of an access to the list, and returns it or fails with it. */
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
  isCurrent: () => boolean,
  signal: AbortSignal,
): Promise<FavoritesList> =>
  reported(config, "Load", async () => {
    if (isSyncing(config)) return loadRemoteList(config, isCurrent, signal);
    if (!isInMemory(config)) return getAllFavorites();
    logger.debug("Local data recieved, empty, tvos not support persistent storage");
    return [];
  });

const { AddFavouriteItem, RemoveFavouriteItem } = ClientDataFavouriteType;

const WRITERS = {
  [AddFavouriteItem]: setAsFavorite,
  [RemoveFavouriteItem]: removeFromFavorites,
};

/** Changes the stored list, and sends the change to the service in the background. */
async function change(
  config: FavouritesConfig,
  type: keyof typeof WRITERS,
  entry: FeedEntry,
): Promise<FavoritesList> {
  const write = WRITERS[type];
  const list = await write(entry).catch((error: unknown) => {
    // The stored list contains this change already.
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
    // The list is shown much later, so the viewer's progress and what was meant for one playback are left out.
    const kept = withoutResume(withoutPlaybackValues(entry));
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
