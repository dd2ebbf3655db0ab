import { createQueue } from "@sunvale/foundation/events/queue";
import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { FavoritesList } from "@sunvale/foundation/storage/favorites";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { FAVOURITES_ACTION } from "./manifest";

/** Which entries the viewer has added and removed since the service last heard of them. */
export interface UnsentChanges {
  added: FavoritesList;
  removed: FavoritesList;
}

const KEY = "unsent_changes";

const inTurn = createQueue();

const isSame = (left: FeedEntry, right: FeedEntry) => String(left.id) === String(right.id);
const without = (list: FavoritesList, entry: FeedEntry) =>
  list.filter((each) => !isSame(each, entry));

export async function readUnsent(): Promise<UnsentChanges> {
  const stored = await localStorage.getItem(KEY, FAVOURITES_ACTION);
  return {
    added: entriesFrom(memberOf(stored, "added")),
    removed: entriesFrom(memberOf(stored, "removed")),
  };
}

const change = (renew: (changes: UnsentChanges) => UnsentChanges) =>
  inTurn(async () => localStorage.setItem(KEY, renew(await readUnsent()), FAVOURITES_ACTION));

/** Takes the place of an earlier change of the same entry. */
export const noteUnsent = (kind: keyof UnsentChanges, entry: FeedEntry) =>
  change(({ added, removed }) => {
    const others = { added: without(added, entry), removed: without(removed, entry) };
    return { ...others, [kind]: [...others[kind], entry] };
  });

export const noteSent = (kind: keyof UnsentChanges, entry: FeedEntry) =>
  change((changes) => ({ ...changes, [kind]: without(changes[kind], entry) }));

export const forgetUnsent = () => change(() => ({ added: [], removed: [] }));

/** The service's list as the viewer knows it. */
export const withUnsent = (list: FavoritesList, { added, removed }: UnsentChanges) => [
  ...list.filter((entry) => !removed.some((each) => isSame(each, entry))),
  ...added.filter((entry) => !list.some((each) => isSame(each, entry))),
];
