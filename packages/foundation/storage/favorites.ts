import { subscriber } from "../events/emitter";
import { createQueue } from "../events/queue";
import { bridgeLogger } from "../logging/loggers";
import { entriesFrom } from "../pipes/feedForm";
import type { FeedEntry } from "../pipes/model";
import { messageOf } from "../values/messageOf";
import { localStorage } from "./storage";

const KEY = "favourites";
const NAMESPACE = "local_favourites";

export type FavoritesList = FeedEntry[];

export const favoritesListener = subscriber<{ FAVORITES_CHANGED: [FavoritesList] }>();

/** Thrown if the entry is already in the list, or already removed, because the caller has seen an older list. */
export class OutdatedListError extends Error {}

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
  inTurn(async () => {
    const list = await readList();
    if (holds(list, entry)) {
      throw new OutdatedListError(`entry with id ${entry.id} is already in the favourites list`);
    }
    return changeList([...list, JSON.parse(JSON.stringify(entry))]);
  });

export const removeFromFavorites = (entry: FeedEntry): Promise<FavoritesList> =>
  inTurn(async () => {
    const list = await readList();
    if (!holds(list, entry)) {
      const failure = new OutdatedListError(
        `entry with id ${entry.id} is not in the favourites list`,
      );
      bridgeLogger.error(failure);
      throw failure;
    }
    return changeList(list.filter((favorite) => !isSame(favorite, entry)));
  });

export const setAllFavorites = (list: FavoritesList): Promise<FavoritesList> =>
  inTurn(() => changeList(list));

/** Reports the list each time that it was not changed here, but by another page of the browser. */
export const followOtherPages = (listener: (list: FavoritesList) => void): (() => void) =>
  localStorage.addListener({ key: KEY, namespace: NAMESPACE }, () => {
    // Read again, since this page may have changed the list meanwhile. `reported` logs a failure.
    if (!isWriting) getAllFavorites().then(listener, () => {});
  });

let isWriting = false;

const isSame = (left: FeedEntry, right: FeedEntry) => String(left.id) === String(right.id);

/** An entry that is in the list twice counts as missing. */
const holds = (list: FavoritesList, entry: FeedEntry) =>
  list.filter((favorite) => isSame(favorite, entry)).length === 1;

async function readList(): Promise<FavoritesList> {
  const stored = await reported(() => localStorage.getItem(KEY, NAMESPACE));
  if (Array.isArray(stored)) return entriesFrom(stored);
  await writeList([]);
  return [];
}

async function changeList(list: FavoritesList): Promise<FavoritesList> {
  await writeList(list);
  favoritesListener.invokeHandler("FAVORITES_CHANGED", list);
  return list;
}

const writeList = (list: FavoritesList) =>
  reported(async () => {
    isWriting = true;
    const isStored = await localStorage.setItem(KEY, list, NAMESPACE).finally(() => {
      isWriting = false;
    });
    if (!isStored) throw new Error("the device did not store the favourites list");
  });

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
