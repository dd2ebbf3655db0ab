import { subscriber } from "../events/emitter";
import { createQueue } from "../events/queue";
import { bridgeLogger } from "../logging/loggers";
import { entriesFrom } from "../pipes/feedForm";
import type { FeedEntry } from "../pipes/model";
import { messageOf } from "../values/messageOf";
import { localStorage, storeOrFail } from "./storage";

const KEY = "favourites";
const NAMESPACE = "local_favourites";

export type FavoritesList = FeedEntry[];

export const favoritesListener = subscriber<{ FAVORITES_CHANGED: [FavoritesList] }>();

const inTurn = createQueue();

export const getAllFavorites = (): Promise<FavoritesList> => inTurn(readList);

/** The list that is shown in place of the stored one, whose entries may only have an id. */
let shown: FavoritesList | undefined;

export function showFavorites(list: FavoritesList): void {
  shown = list;
  favoritesListener.invokeHandler("FAVORITES_CHANGED", list);
}

/** The entries of the list that can be drawn. */
export const getShownFavorites = async (): Promise<FavoritesList> =>
  (shown ?? (await getAllFavorites())).filter((entry) => !isOnlyId(entry));

export const isOnlyId = (entry: FeedEntry): boolean =>
  Object.entries(entry).every(([member, value]) => member === "id" || value === undefined);

export const isFavorite = async (entry: FeedEntry): Promise<boolean> =>
  holds(await getAllFavorites(), entry);

export const setAsFavorite = (entry: FeedEntry): Promise<FavoritesList> =>
  changeFavorites((list) => {
    if (holds(list, entry)) {
      throw new Error(`entry with id ${entry.id} is already in the favourites list`);
    }
    return [...list, JSON.parse(JSON.stringify(entry))];
  });

export const removeFromFavorites = (entry: FeedEntry): Promise<FavoritesList> =>
  changeFavorites((list) => {
    if (!holds(list, entry)) {
      const failure = new Error(`entry with id ${entry.id} is not in the favourites list`);
      bridgeLogger.error(failure);
      throw failure;
    }
    return without(list, [entry]);
  });

export const setAllFavorites = (list: FavoritesList): Promise<FavoritesList> =>
  inTurn(() => storeList(list));

/** Replaces the list by what `change` makes of it. Changes that overlap wait for one another. */
export const changeFavorites = (
  change: (list: FavoritesList) => FavoritesList,
): Promise<FavoritesList> => inTurn(async () => storeList(change(await readList())));

/** Calls the listener each time that the stored list has changed, also by another page of the browser. */
export const followFavorites = (listener: () => void): (() => void) =>
  localStorage.addListener({ key: KEY, namespace: NAMESPACE }, listener);

/** The entries of the first list that the second one lacks. */
export function without(list: FavoritesList, other: FavoritesList): FavoritesList {
  const ids = new Set(other.map(({ id }) => String(id)));
  return list.filter(({ id }) => !ids.has(String(id)));
}

/** An entry that is in the list twice counts as missing. */
const holds = (list: FavoritesList, entry: FeedEntry) =>
  without(list, [entry]).length === list.length - 1;

async function readList(): Promise<FavoritesList> {
  const stored = await reported(() => localStorage.getItem(KEY, NAMESPACE));
  if (Array.isArray(stored)) return entriesFrom(stored);
  // On a device without any room, nobody has favourites yet either. `reported` logs the failure.
  await writeList([]).catch(() => {});
  return [];
}

async function storeList(list: FavoritesList): Promise<FavoritesList> {
  await writeList(list);
  favoritesListener.invokeHandler("FAVORITES_CHANGED", list);
  return list;
}

const writeList = (list: FavoritesList) => reported(() => storeOrFail(KEY, list, NAMESPACE));

async function reported<Result>(access: () => Promise<Result>): Promise<Result> {
  try {
    return await access();
  } catch (failure) {
    bridgeLogger.error({
      message: messageOf(failure),
      exception: failure,
    });
    throw failure;
  }
}
