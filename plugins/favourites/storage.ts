import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import {
  type FavoritesList,
  getAllFavorites,
  removeFromFavorites,
  setAllFavorites,
  setAsFavorite,
} from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { toStoredText } from "@sunvale/foundation/storage/storedText";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { isTV, platformSelect } from "@sunvale/host/platform";
import { getStorageData, type StoragePlace } from "../shared/sync/places";
import {
  createEnvelope,
  fetchEntries,
  postEvent,
  readAppSource,
  requireText,
  sourceOf,
} from "../shared/sync/requests";
import { logger } from "./logger";

/** Everything that can be configured, and the app's own scheme where a page knows it. */
export type FavouritesConfig = Readonly<Record<string, unknown>> & { urlScheme?: string | null };

export const ClientDataFavouriteType = {
  AddFavouriteItem: "com.kestova.favorites.added.v1",
  RemoveFavouriteItem: "com.kestova.favorites.removed.v1",
} as const;

type EventType = (typeof ClientDataFavouriteType)[keyof typeof ClientDataFavouriteType];

/** What the session or the device keeps; with a namespace also what the keychain keeps. */
export const getItemFromStorage = async ({ key, namespace }: StoragePlace): Promise<unknown> =>
  namespace
    ? ContextKeysManager.instance.getKey({ key, namespace })
    : ((await sessionStorage.getItem(key)) ?? localStorage.getItem(key));

function eventAddress({ server_sync_feed, remote_favourites_endpoint }: FavouritesConfig) {
  const source = sourceOf(server_sync_feed);
  if (source) return source;
  logger.warning("Please use the 'Remote event feed' instead of 'Remote URL', it is deprecated");
  return remote_favourites_endpoint ? String(remote_favourites_endpoint) : null;
}

async function getUserToken({ user_token_storage_key }: FavouritesConfig): Promise<unknown> {
  const place = getStorageData(user_token_storage_key);
  return place && getItemFromStorage(place);
}

/** Tells the service of a change; without an address or a token there is nobody to tell, or to tell of. */
async function sendRequest(
  config: FavouritesConfig,
  entry: FeedEntry,
  type: EventType,
): Promise<boolean> {
  const url = eventAddress(config);
  if (!url) {
    logger.error("Can not send request, no URL to use, check plugins settings");
    return false;
  }
  const token = await getUserToken(config);
  if (!isNotNil(token)) {
    logger.debug("Can not send request, no user token in the local storage");
    return false;
  }
  requireText(
    token,
    "Error: Can not create inner data addUserToken: Check userIdentifier. Item not exist or empty",
  );
  const entryId = requireText(
    entry.id,
    "Error: Can not create inner data entryId: Check addEntryId. Item not exist or empty",
  );
  const data = { userIdentifier: toStoredText(token), entryId };
  const source = await readAppSource(config.urlScheme || "no_data");
  const time = new Date().toISOString();
  logger.debug(`Client build request requestType: POST, url: ${url}`);
  await postEvent(url, createEnvelope({ data, source, type, time }));
  logger.debug(`Invoke request: ${type} finished for url ${url}`);
  return true;
}

/** The service's list takes the place of the device's, unless it has become too old meanwhile. */
async function loadRemoteList(
  { synced_feed }: FavouritesConfig,
  isCurrent: () => boolean,
): Promise<FavoritesList> {
  const url = sourceOf(synced_feed);
  if (!url) {
    throw new Error("Load remote data failed, url is empty or not exist, returning empty data");
  }
  logger.debug(`Client build request requestType: GET, url: ${url}`);
  // A list that holds an entry twice would never let go of it.
  const byId = new Map((await fetchEntries(url)).map((entry) => [String(entry.id), entry]));
  const list = [...byId.values()];
  logger.debug(`Load remote data finished for url ${url}`);
  if (!isCurrent()) return list;
  if (isTV()) {
    logger.debug("Using TV platform, local storage will contain only ids of favourites");
  }
  await setAllFavorites(isTV() ? list.map(({ id }) => ({ id })) : list);
  return list;
}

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

/** Writes the device's list first, so that everything shows the change at once. */
async function change(
  config: FavouritesConfig,
  entry: FeedEntry,
  write: (entry: FeedEntry) => Promise<FavoritesList>,
  type: EventType,
): Promise<FavoritesList> {
  const list = await write(entry);
  if (!isSyncing(config)) return list;
  await sendRequest(config, entry, type);
  // Another heart may have been pressed while the service was told of this one.
  return getAllFavorites();
}

export const saveData = (
  config: FavouritesConfig,
  entry: FeedEntry,
  list: FavoritesList,
): Promise<FavoritesList> =>
  reported(config, "Save", async () =>
    isInMemory(config)
      ? [...list, entry]
      : change(config, entry, setAsFavorite, ClientDataFavouriteType.AddFavouriteItem),
  );

export const removeData = (
  config: FavouritesConfig,
  entry: FeedEntry,
  list: FavoritesList,
): Promise<FavoritesList> =>
  reported(config, "Remove", async () =>
    isInMemory(config)
      ? list.filter(({ id }) => id !== entry.id)
      : change(config, entry, removeFromFavorites, ClientDataFavouriteType.RemoveFavouriteItem),
  );
