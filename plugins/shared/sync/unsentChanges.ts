import { createQueue } from "@sunvale/foundation/events/queue";
import { entryFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { createUUID } from "@sunvale/foundation/values/uuid";
import type { ViewerName } from "./listOwner";

/** A viewer's change of an entry that has not reached the service yet. */
export interface UnsentChange<Kind extends string> {
  id: string;
  /** The viewer's name. */
  viewer: string;
  kind: Kind;
  entry: FeedEntry;
}

const KEY = "unsent_changes";

export type UnsentChanges<Kind extends string> = ReturnType<typeof createUnsentChanges<Kind>>;

/** Stores the changes that still have to be sent to the service: the latest one for each entry and viewer. */
export function createUnsentChanges<Kind extends string>(
  namespace: string,
  kinds: readonly Kind[],
) {
  type Change = UnsentChange<Kind>;
  const inTurn = createQueue();
  /** Set while the device has no room for the changes. */
  let unstored: Change[] | undefined;

  function parse(stored: unknown): Change[] {
    const kind = kinds.find((each) => each === memberOf(stored, "kind"));
    const entry = entryFrom(memberOf(stored, "entry"));
    const text = (member: string) => String(memberOf(stored, member) ?? "");
    return kind && entry ? [{ id: text("id"), viewer: text("viewer"), kind, entry }] : [];
  }
  async function readAll(): Promise<Change[]> {
    if (unstored) return unstored;
    const stored = await localStorage.getItem(KEY, namespace);
    return Array.isArray(stored) ? stored.flatMap(parse) : [];
  }
  const renew = (apply: (changes: Change[]) => Change[]) =>
    inTurn(async () => {
      const changes = apply(await readAll());
      const isStored = await localStorage.setItem(KEY, changes, namespace).catch(() => false);
      unstored = isStored ? undefined : changes;
    });

  const settle = ({ id }: Pick<Change, "id">) =>
    renew((changes) => changes.filter((each) => each.id !== id));

  return {
    read: async (viewer: ViewerName): Promise<Change[]> =>
      (await readAll()).filter((change) => change.viewer === viewer),
    /** Stores a change of each entry in place of its earlier one. */
    note(viewer: string, kind: Kind, ...entries: FeedEntry[]): Promise<void> {
      const ids = new Set(entries.map(({ id }) => String(id)));
      const isOther = (each: Change) => each.viewer !== viewer || !ids.has(String(each.entry.id));
      const noted = entries.map((entry) => ({ id: createUUID(), viewer, kind, entry }));
      return renew((changes) => [...changes.filter(isOther), ...noted]);
    },
    /** Removes a change that has been sent or is outdated. */
    settle,
    forget: (viewer: string) =>
      renew((changes) => changes.filter((each) => each.viewer !== viewer)),
  };
}
