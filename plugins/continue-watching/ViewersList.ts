import { createQueue } from "@sunvale/foundation/events/queue";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { afterSignOut, whenAccountDeleted } from "../plugin-utils/signOutPort";
import type { ViewerName } from "../shared/sync/listOwner";
import {
  forgetOwner,
  readListFor,
  readOwner,
  readViewer,
  settleOwner,
  writeListOf,
} from "./listOwner";
import { type ContinueWatchingConfig, initializeConfig } from "./manifest";
import {
  isCompleted,
  isStart,
  logger,
  positionDateOf,
  resumeOf,
  sortByDate,
  validateMaxItems,
} from "./records";
import { mergeLocalAndRemoteEntries } from "./remoteList";

type EntryId = FeedEntry["id"];
export type List = readonly FeedEntry[];

/** The viewer to whom a list belongs. It is another object after each change of viewers. */
export interface Viewer {
  readonly name: ViewerName;
  /** Whether the service's list has arrived since the viewer signed in. */
  isInStep: boolean;
}

export const has = (list: List, id: EntryId) => list.some((entry) => entry.id === id);
const without = (list: List, id: EntryId) => list.filter((entry) => entry.id !== id);

/**
 * The signed-in viewer's films as the device has stored them, the latest first. Other pages of a browser change the
 * stored list too, so it is read again before each change.
 */
export class ViewersList {
  config: ContinueWatchingConfig = initializeConfig();
  films: List = [];
  viewer: Viewer = { name: undefined, isInStep: false };
  /** The viewer who has begun these films: while nobody is signed in, the last one. */
  owner: ViewerName;
  /** False if the device had no room for the films. */
  private isStored = true;
  /** Each change replaces the whole stored list, so only one operation at a time reads and writes it. */
  private readonly inTurn = createQueue();
  /** The service's records of films that were watched to their end. */
  private watched: List = [];
  /** The films that were watched to their end, but are still stored. */
  private readonly leaving = new Set<EntryId>();

  /** `onChange` is called when the list has changed without `put` and `remove`. */
  constructor(private readonly onChange: () => void) {
    afterSignOut(() => this.refresh(true));
    whenAccountDeleted(() => this.forget());
  }

  /** Reads the stored list again. `isSettling` also records whose it is, before another viewer may sign in. */
  refresh(isSettling = false): Promise<void> {
    return this.inTurn(async () => {
      if ((await this.tryToRead()) && isSettling) await settleOwner(this.viewer.name);
    }).catch((error: unknown) =>
      logger.error(`The list's owner cannot be stored: ${messageOf(error)}`),
    );
  }

  /**
   * Stores a viewer's record of a film, unless they have reached a newer position, or the film's end, on another device
   * while it is paused or was only started on this one. A record without a date is always stored.
   */
  put(entry: FeedEntry, viewer: Viewer): Promise<void> {
    return this.change(viewer, (list) => {
      const isSame = ({ id }: FeedEntry) => id === entry.id;
      const known = list.find(isSame) ?? (isStart(entry) ? undefined : this.watched.find(isSame));
      const date = positionDateOf(entry);
      const isDated = date > 0 || isStart(entry);
      const isOld = known && isDated && positionDateOf(known) > date;
      return isOld ? list : [entry, ...without(list, entry.id)];
    });
  }

  /**
   * Removes a film from the list at once, and from the device after the preparation. If that fails, the next reading
   * shows the film again.
   */
  async remove({ id }: FeedEntry, preparation: Promise<void>): Promise<void> {
    const { viewer } = this;
    this.leaving.add(id);
    this.films = without(this.films, id);
    try {
      await preparation;
      await this.change(viewer, (list) => without(list, id));
    } finally {
      this.leaving.delete(id);
    }
  }

  clear(): Promise<void> {
    this.films = [];
    return this.change(this.viewer, () => []);
  }

  /** Removes the viewer's films from the device together with their account. */
  private forget(): Promise<void> {
    return this.inTurn(async () => {
      await this.read();
      await this.write([]);
      await forgetOwner(this.viewer.name);
      this.films = [];
      this.onChange();
    });
  }

  /**
   * Adds the service's list, which was requested for this viewer when the list was `earlier`. Returns the films of
   * both, also those for which the device has no room; undefined if another viewer has signed in.
   */
  merge(remote: List, viewer: Viewer, earlier: List): Promise<List | undefined> {
    return this.inTurn(async () => {
      // A write without the stored films would remove them.
      const canWrite = await this.tryToRead();
      if (viewer !== this.viewer) return undefined;
      const known = this.films;
      this.watched = remote.filter(isCompleted);
      // The service may not have known yet that these films were watched to their end meanwhile.
      const isWatched = ({ id }: FeedEntry) => has(earlier, id) && !has(known, id);
      const current = remote.filter((entry) => !isWatched(entry));
      const merged = mergeLocalAndRemoteEntries(known, current);
      const list = this.limit(merged);
      if (canWrite) {
        await this.write(list).catch((error: unknown) =>
          logger.error(`Save local data failed error: ${messageOf(error)}`),
        );
      }
      this.films = list;
      viewer.isInStep = true;
      if (!isSame(list, known)) this.onChange();
      return merged;
    });
  }

  private change(viewer: Viewer, apply: (list: List) => List): Promise<void> {
    return this.inTurn(async () => {
      await this.read();
      if (this.viewer.name === null) throw new Error("Nobody is signed in");
      const isOther = viewer !== this.viewer && viewer.name !== undefined;
      if (isOther) throw new Error("Another viewer has signed in");
      this.films = this.limit(apply(this.films));
      await this.write(this.films);
    });
  }

  /** If the device has no room for the list, it stays in memory. */
  private async write(list: List): Promise<void> {
    this.isStored = false;
    await writeListOf(this.viewer.name, list);
    this.isStored = true;
  }

  private async tryToRead(): Promise<boolean> {
    try {
      await this.read();
      return true;
    } catch (error) {
      logger.error(`The stored list cannot be read: ${messageOf(error)}`);
      return false;
    }
  }

  /** If the stored list is another viewer's by now, or could not be replaced, the last known one stays. */
  private async read(): Promise<void> {
    const shown = this.films;
    const name = await readViewer(this.config);
    const isOther = name !== this.viewer.name;
    if (isOther) {
      this.viewer = { name, isInStep: false };
      this.films = [];
      this.watched = [];
      this.isStored = true;
    }
    this.owner = name === null ? await readOwner() : name;
    const stored = this.isStored ? await readListFor(name) : null;
    if (stored) this.films = this.limit(stored);
    if (isOther || !isSame(this.films, shown)) this.onChange();
  }

  private limit(list: List): List {
    const kept = list.filter(({ id }) => !this.leaving.has(id));
    return sortByDate(kept).slice(0, validateMaxItems(this.config.auto_resume_maximum_items));
  }
}

/** Whether both lists hold the same films with the same positions. */
function isSame(one: List, other: List): boolean {
  const positionsOf = (list: List) =>
    JSON.stringify(list.map((entry) => [entry.id, resumeOf(entry).resumeTime]));
  return positionsOf(one) === positionsOf(other);
}
