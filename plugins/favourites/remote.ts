import { createQueue } from "@sunvale/foundation/events/queue";
import { createError, kindOfFailure } from "@sunvale/foundation/http/failures";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { type FavoritesList, setAllFavorites } from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { toStoredText } from "@sunvale/foundation/storage/storedText";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { isTV } from "@sunvale/host/platform";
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
import { NAMELESS, nameViewer } from "../shared/sync/viewer";
import { logger } from "./logger";
import { FAVOURITES_ACTION } from "./manifest";

/** Everything that can be configured, and the app's own scheme where a page knows it. */
export type FavouritesConfig = Readonly<Record<string, unknown>> & { urlScheme?: string | null };

export const ClientDataFavouriteType = {
  AddFavouriteItem: "com.kestova.favorites.added.v1",
  RemoveFavouriteItem: "com.kestova.favorites.removed.v1",
} as const;

type EventType = (typeof ClientDataFavouriteType)[keyof typeof ClientDataFavouriteType];

const unsent = createUnsentChanges(FAVOURITES_ACTION, Object.values(ClientDataFavouriteType));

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

async function readViewer({ user_identifier_storage_key }: FavouritesConfig): Promise<string> {
  const place = getStorageData(user_identifier_storage_key);
  return nameViewer(place && (await getItemFromStorage(place)));
}

const inTurn = createQueue();

async function sendUnsent(config: FavouritesConfig): Promise<void> {
  const viewer = await readViewer(config);
  for (const change of await unsent.read(viewer)) {
    // Somebody else may have signed in while the service was slow.
    if ((await readViewer(config)) !== viewer) return;
    try {
      await sendRequest(config, change.entry, change.kind);
      await unsent.settle(change);
    } catch (error) {
      logger.error(`Invoke request: ${change.kind} failed, error: ${messageOf(error)}`);
      // The others would wait as long for nothing.
      if (kindOfFailure(error) === "unanswered") return;
    }
  }
}

/** Tells the service of all that it has not heard of, one after the other. What fails is sent again the next time. */
function sendChanges(config: FavouritesConfig): void {
  inTurn(() => sendUnsent(config)).catch((error: unknown) =>
    logger.error(`The changes cannot be read: ${messageOf(error)}`),
  );
}

/** Has the service hear of a heart as soon as it answers. */
export async function tellService(
  config: FavouritesConfig,
  type: EventType,
  entry: FeedEntry,
): Promise<void> {
  await unsent.note(await readViewer(config), type, entry);
  sendChanges(config);
}

/** What a nameless viewer has not sent when they sign out would be taken for the next one's. */
export const forgetNameless = () => unsent.forget(NAMELESS);

/** The service's list as the viewer knows it. */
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

/** The service's list takes the place of the device's, unless it has become too old meanwhile. */
export async function loadRemoteList(
  config: FavouritesConfig,
  isCurrent: () => boolean,
): Promise<FavoritesList> {
  const url = sourceOf(config.synced_feed);
  if (!url) {
    throw createError(
      404,
      "Load remote data failed, url is empty or not exist, returning empty data",
    );
  }
  const changes = await unsent.read(await readViewer(config));
  sendChanges(config);
  logger.debug(`Client build request requestType: GET, url: ${url}`);
  // A list that holds an entry twice would never let go of it.
  const byId = new Map((await fetchEntries(url)).map((entry) => [String(entry.id), entry]));
  const list = [...byId.values()];
  logger.debug(`Load remote data finished for url ${url}`);
  if (isCurrent()) {
    if (isTV()) {
      logger.debug("Using TV platform, local storage will contain only ids of favourites");
    }
    const kept = isTV() ? list.map(({ id }) => ({ id })) : list;
    await setAllFavorites(withUnsent(kept, changes));
  }
  return withUnsent(list, changes);
}
