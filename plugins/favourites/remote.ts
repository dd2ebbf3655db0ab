import { createError } from "@sunvale/foundation/http/failures";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { type FavoritesList, without } from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { toStoredText } from "@sunvale/foundation/storage/storedText";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { createDelivery, type Receiver } from "../shared/sync/delivery";
import { createListOwner, nameViewer } from "../shared/sync/listOwner";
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
import { logger } from "./logger";
import { FAVOURITES_ACTION } from "./manifest";

/** The plugin's configuration, and in browsers the app's URL scheme. */
export type FavouritesConfig = Readonly<Record<string, unknown>> & { urlScheme?: string | null };

export const ClientDataFavouriteType = {
  AddFavouriteItem: "com.kestova.favorites.added.v1",
  RemoveFavouriteItem: "com.kestova.favorites.removed.v1",
} as const;

export type EventType = (typeof ClientDataFavouriteType)[keyof typeof ClientDataFavouriteType];

/** Reads a value from the session's or the device's storage; with a namespace also from the keychain. */
export async function getItemFromStorage(place: StoragePlace | null): Promise<unknown> {
  if (!place) return null;
  const { key, namespace } = place;
  if (namespace) return ContextKeysManager.instance.getKey({ key, namespace });
  return (await sessionStorage.getItem(key)) ?? localStorage.getItem(key);
}

function eventAddress({ server_sync_feed, remote_favourites_endpoint }: FavouritesConfig) {
  const source = sourceOf(server_sync_feed);
  if (source) return source;
  logger.warning("Please use the 'Remote event feed' instead of 'Remote URL', it is deprecated");
  return remote_favourites_endpoint ? String(remote_favourites_endpoint) : null;
}

const getUserToken = ({ user_token_storage_key }: FavouritesConfig) =>
  getItemFromStorage(getStorageData(user_token_storage_key));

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
  return JSON.stringify(await Promise.all(keys.map(getStorageData).map(getItemFromStorage)));
}

export const unsent = createUnsentChanges(
  FAVOURITES_ACTION,
  Object.values(ClientDataFavouriteType),
);
const delivery = createDelivery(unsent, logger);

export const owner = createListOwner({
  namespace: FAVOURITES_ACTION,
  async readIdentifier(config: FavouritesConfig) {
    const place = getStorageData(config.user_identifier_storage_key);
    const identifier = await getItemFromStorage(place);
    return nameViewer(identifier) === null ? getUserToken(config) : identifier;
  },
  unsent,
  isShownToGuests: false,
});

const receiverOf = (config: FavouritesConfig): Receiver<EventType> => ({
  readViewer: () => owner.readViewer(config),
  send: ({ entry, kind }) => sendRequest(config, entry, kind),
});

/** Stores a change as unsent, and sends it in the background. */
export const tellService = (config: FavouritesConfig, type: EventType, entry: FeedEntry) =>
  delivery.tell(receiverOf(config), type, entry);

function withUnsent(
  list: FavoritesList,
  changes: readonly UnsentChange<EventType>[],
): FavoritesList {
  const entriesOf = (type: EventType) =>
    changes.filter(({ kind }) => kind === type).map(({ entry }) => entry);
  const { AddFavouriteItem, RemoveFavouriteItem } = ClientDataFavouriteType;
  return [
    ...without(list, entriesOf(RemoveFavouriteItem)),
    ...without(entriesOf(AddFavouriteItem), list),
  ];
}

/** Loads the service's list as it will be once the service has heard of all changes, which are sent now. */
export async function loadRemoteList(
  config: FavouritesConfig,
  signal: AbortSignal,
): Promise<FavoritesList> {
  const url = sourceOf(config.synced_feed);
  if (!url) {
    throw createError(
      404,
      "Load remote data failed, url is empty or not exist, returning empty data",
    );
  }
  // Read first, since a change may arrive at the service just after it has answered with its list.
  const changes = await unsent.read(await owner.readViewer(config));
  delivery.sendAll(receiverOf(config));
  logger.debug(`Client build request requestType: GET, url: ${url}`);
  // Removes duplicates, since an entry that is in the list twice cannot be removed from it.
  const byId = new Map((await fetchEntries(url, signal)).map((entry) => [String(entry.id), entry]));
  logger.debug(`Load remote data finished for url ${url}`);
  return withUnsent([...byId.values()], changes);
}
