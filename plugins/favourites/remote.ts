import { createQueue } from "@sunvale/foundation/events/queue";
import { createError } from "@sunvale/foundation/http/failures";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import {
  type FavoritesList,
  getAllFavorites,
  setAllFavorites,
} from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { toStoredText } from "@sunvale/foundation/storage/storedText";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { isTV } from "@sunvale/host/platform";
import { createDelivery, type Receiver } from "../shared/sync/delivery";
import { createListOwner, type ViewerName } from "../shared/sync/listOwner";
import { getStorageData, type StoragePlace } from "../shared/sync/places";
import {
  createEnvelope,
  fetchEntries,
  postEvent,
  readAppSource,
  requireText,
  sourceOf,
} from "../shared/sync/requests";
import { createUnsentChanges, type UnsentChange } from "../shared/sync/unsentChanges";
import { storeEntries, withStoredEntries } from "./entries";
import { logger } from "./logger";
import { FAVOURITES_ACTION } from "./manifest";

/** The plugin's configuration, and in browsers the app's URL scheme. */
export type FavouritesConfig = Readonly<Record<string, unknown>> & { urlScheme?: string | null };

export const ClientDataFavouriteType = {
  AddFavouriteItem: "com.kestova.favorites.added.v1",
  RemoveFavouriteItem: "com.kestova.favorites.removed.v1",
} as const;

type EventType = (typeof ClientDataFavouriteType)[keyof typeof ClientDataFavouriteType];

/** Reads a value from the session's or the device's storage; with a namespace also from the keychain. */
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

/** Sends a change to the service. Returns false without an address or a token. */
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
  await postEvent(url, createEnvelope({ data, source, type, time }), "post");
  logger.debug(`Invoke request: ${type} finished for url ${url}`);
  return true;
}

/** The viewer's identifier and token, as one text that differs after each other sign-in. */
export async function readSignIn(config: FavouritesConfig): Promise<string> {
  const keys = [config.user_identifier_storage_key, config.user_token_storage_key];
  const values = keys.map(getStorageData).map((place) => place && getItemFromStorage(place));
  return JSON.stringify(await Promise.all(values));
}

const unsent = createUnsentChanges(FAVOURITES_ACTION, Object.values(ClientDataFavouriteType));
const delivery = createDelivery(unsent, logger);

const owner = createListOwner({
  namespace: FAVOURITES_ACTION,
  async readIdentifier(config: FavouritesConfig) {
    const place = getStorageData(config.user_identifier_storage_key);
    return (place && (await getItemFromStorage(place))) || getUserToken(config);
  },
  unsent,
  isShownToGuests: false,
});

export const { readViewer } = owner;

const receiverOf = (config: FavouritesConfig): Receiver<EventType> => ({
  readViewer: () => readViewer(config),
  send: ({ entry, kind }) => sendRequest(config, entry, kind),
});

/** Stores a change as unsent, and sends it in the background. */
export const tellService = (config: FavouritesConfig, type: EventType, entry: FeedEntry) =>
  delivery.tell(receiverOf(config), type, entry);

/** Returns the stored list, which is empty for everybody but its owner, and prepares it for the next viewer. */
export async function readListFor(viewer: ViewerName): Promise<FavoritesList> {
  await owner.settle(viewer);
  return (await owner.readFor(viewer, readEntries)) ?? [];
}

const readEntries = async () => withStoredEntries(await getAllFavorites());

/** Whether another viewer, who is signed in on another page of the browser, has stored their list. */
export const isOthersList = async (config: FavouritesConfig): Promise<boolean> =>
  (await owner.readFor(await readViewer(config), async () => [])) === null;

const inTurn = createQueue();

const storeList = (viewer: ViewerName, list: FavoritesList) =>
  owner.write(viewer, () => setAllFavorites(list));

/** Replaces another viewer's stored list, so that this viewer can change their own. */
export const claimList = (viewer: ViewerName, own: FavoritesList): Promise<void> =>
  inTurn(async () => {
    if (viewer !== null && !(await owner.readFor(viewer, async () => own)))
      await storeList(viewer, own);
  });

function withUnsent(
  list: FavoritesList,
  changes: readonly UnsentChange<EventType>[],
): FavoritesList {
  const idsOf = (entries: FavoritesList) => new Set(entries.map(({ id }) => String(id)));
  const entriesOf = (type: EventType) =>
    changes.filter(({ kind }) => kind === type).map(({ entry }) => entry);
  const removed = idsOf(entriesOf(ClientDataFavouriteType.RemoveFavouriteItem));
  const listed = idsOf(list);
  return [
    ...list.filter(({ id }) => !removed.has(String(id))),
    ...entriesOf(ClientDataFavouriteType.AddFavouriteItem).filter(
      ({ id }) => !listed.has(String(id)),
    ),
  ];
}

/** Loads the service's list, and stores it on the device unless it is outdated by then. */
export async function loadRemoteList(
  config: FavouritesConfig,
  isCurrent: () => boolean,
  signal: AbortSignal,
): Promise<FavoritesList> {
  const url = sourceOf(config.synced_feed);
  if (!url) {
    throw createError(
      404,
      "Load remote data failed, url is empty or not exist, returning empty data",
    );
  }
  const receiver = receiverOf(config);
  const viewer = await receiver.readViewer();
  const changes = await unsent.read(viewer);
  delivery.sendAll(receiver);
  logger.debug(`Client build request requestType: GET, url: ${url}`);
  // Removes duplicates, since an entry that is in the list twice cannot be removed from it.
  const byId = new Map((await fetchEntries(url, signal)).map((entry) => [String(entry.id), entry]));
  const list = [...byId.values()];
  logger.debug(`Load remote data finished for url ${url}`);
  if (isCurrent() && viewer !== null) {
    if (isTV()) {
      logger.debug("Using TV platform, local storage will contain only ids of favourites");
      storeEntries(list);
    }
    const kept = isTV() ? list.map(({ id }) => ({ id })) : list;
    await inTurn(() => storeList(viewer, withUnsent(kept, changes)));
  }
  return withUnsent(list, changes);
}
