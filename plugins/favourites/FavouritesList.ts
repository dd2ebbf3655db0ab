import { createQueue } from "@sunvale/foundation/events/queue";
import { keepUnchanged } from "@sunvale/foundation/pipes/feeds";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withoutPlaybackValues } from "@sunvale/foundation/pipes/playbackValues";
import {
  type FavoritesList,
  setAllFavorites,
  without,
} from "@sunvale/foundation/storage/favorites";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { isTV, platformSelect } from "@sunvale/host/platform";
import { withoutResume } from "../continue-watching/records";
import { afterSignOut, whenAccountDeleted } from "../plugin-utils/signOutPort";
import type { ViewerName } from "../shared/sync/listOwner";
import { storeEntries, withKnownEntries } from "./entries";
import { logger } from "./logger";
import {
  ClientDataFavouriteType,
  type EventType,
  type FavouritesConfig,
  loadRemoteList,
  owner,
  tellService,
  unsent,
} from "./remote";
import { createMemoryStore, permanentStore } from "./storage";

const { AddFavouriteItem, RemoveFavouriteItem } = ClientDataFavouriteType;

/** A viewer's list as it is shown. It is another object after each change. */
interface Shown {
  readonly viewer: ViewerName;
  readonly entries: FavoritesList;
}

const NOT_READ: Shown = { viewer: undefined, entries: [] };

/**
 * The signed-in viewer's favourites as the device has stored them. Other packages and other pages of a browser change
 * the stored list too, so it is read again before each change.
 */
export class FavouritesList {
  config: FavouritesConfig = {};
  shown = NOT_READ;
  private readonly inTurn = createQueue();
  private readonly memory = createMemoryStore();
  /** False while the device has no room for the service's list. */
  private isStored = true;

  /** `onChange` gets the entries that were shown before. */
  constructor(private readonly onChange: (earlier: FavoritesList) => void) {
    afterSignOut(() => this.refresh(true));
    whenAccountDeleted(() => this.forget());
  }

  private get store() {
    const isInMemory = !this.config.enable_server_sync && platformSelect({ tvos: true });
    return isInMemory ? this.memory : permanentStore;
  }

  /** Reads the stored list again. `isSettling` also records whose it is, before another viewer may sign in. */
  refresh(isSettling = false): Promise<void> {
    return this.inTurn(async () => {
      await this.read();
      if (isSettling) await this.settle(this.shown);
    }).catch((error: unknown) =>
      logger.error(`The stored list cannot be read: ${messageOf(error)}`),
    );
  }

  private async settle({ viewer, entries }: Shown): Promise<void> {
    const isNobodys = this.isStored && (await owner.readOwner()) === undefined;
    // Such a stored list is from the time before the service kept it, which has yet to hear of these hearts.
    if (isNobodys && typeof viewer === "string") {
      await unsent.note(viewer, AddFavouriteItem, ...entries);
    }
    await owner.settle(viewer);
  }

  /** Loads the list, where a service keeps it from there. */
  loadData(signal: AbortSignal): Promise<void> {
    return this.reported("Load", async () => {
      await this.refresh(true);
      if (this.store === this.memory) {
        logger.debug("Local data recieved, empty, tvos not support persistent storage");
      }
      await this.loadRemote(signal);
    });
  }

  private async loadRemote(signal: AbortSignal): Promise<void> {
    const { shown, config } = this;
    if (!config.enable_server_sync || shown.viewer === null) return;
    const list = await loadRemoteList(config, signal);
    // The service may not have known of a change since the request.
    if (!signal.aborted && !(await this.merge(list, shown))) await this.loadRemote(signal);
  }

  saveData(entry: FeedEntry): Promise<void> {
    // The list is shown much later, so the viewer's progress and what was meant for one playback are left out.
    const kept = withoutResume(withoutPlaybackValues(entry));
    const add = (list: FavoritesList) => [...without(list, [kept]), kept];
    return this.reported("Save", () => this.change(AddFavouriteItem, kept, add));
  }

  removeData({ id }: FeedEntry): Promise<void> {
    const remove = (list: FavoritesList) => without(list, [{ id }]);
    return this.reported("Remove", () => this.change(RemoveFavouriteItem, { id }, remove));
  }

  /** Removes the viewer's hearts from the device together with their account. */
  private forget(): Promise<void> {
    return this.inTurn(async () => {
      await this.read();
      const { viewer } = this.shown;
      await owner.write(viewer, () => this.store.change(() => []));
      await storeEntries([]);
      await owner.forget(viewer);
      this.show([]);
    });
  }

  private change(
    type: EventType,
    entry: FeedEntry,
    apply: (list: FavoritesList) => FavoritesList,
  ): Promise<void> {
    return this.inTurn(async () => {
      const isOwn = await this.read();
      const { viewer, entries } = this.shown;
      if (viewer === null && !isOwn) throw new Error("Nobody is signed in");
      let list: FavoritesList;
      try {
        list = await owner.write(viewer, () =>
          this.store.change((stored) => apply(isOwn ? stored : entries)),
        );
        this.isStored = true;
      } catch (error) {
        // A device without room for the list leaves it to the service.
        if (!this.config.enable_server_sync) throw error;
        this.isStored = false;
        list = apply(entries);
      }
      // The service is told in the background.
      if (this.config.enable_server_sync) await tellService(this.config, type, entry);
      this.show(list);
    });
  }

  /** Replaces the list by the service's; false if it is no longer the one for which that was requested. */
  private merge(remote: FavoritesList, requestedFor: Shown): Promise<boolean> {
    return this.inTurn(async () => {
      await this.read();
      if (this.shown !== requestedFor) return false;
      this.show(remote);
      this.isStored = await this.tryToStore(remote);
      return true;
    });
  }

  private async tryToStore(list: FavoritesList): Promise<boolean> {
    try {
      if (isTV()) {
        logger.debug("Using TV platform, local storage will contain only ids of favourites");
        await storeEntries(list);
      }
      const kept = isTV() ? list.map(({ id }) => ({ id })) : list;
      await owner.write(this.shown.viewer, () => setAllFavorites(kept));
      return true;
    } catch (error) {
      logger.error(`The service's list is not stored: ${messageOf(error)}`);
      return false;
    }
  }

  /** Returns whether the stored list is the one that is shown. If it is another viewer's, the last known one stays. */
  private async read(): Promise<boolean> {
    const viewer = await owner.readViewer(this.config);
    if (this.shown === NOT_READ || viewer !== this.shown.viewer) {
      this.isStored = true;
      this.replace({ viewer, entries: [] });
    }
    const stored = this.isStored ? await owner.readFor(viewer, this.store.read) : null;
    if (stored) this.show(stored);
    return stored !== null;
  }

  /** Where the device has stored only an entry's id, the known entry stays. */
  private show(list: FavoritesList): void {
    const { viewer, entries: known } = this.shown;
    const feed = { entry: withKnownEntries(list, known) };
    const { entry: entries = [] } = keepUnchanged({ entry: known }, feed);
    if (entries !== known) this.replace({ viewer, entries });
  }

  private replace(shown: Shown): void {
    const { entries } = this.shown;
    this.shown = shown;
    this.onChange(entries);
  }

  private async reported(work: string, access: () => Promise<void>): Promise<void> {
    const remote = `with remote: ${Boolean(this.config.enable_server_sync)}`;
    try {
      await access();
      logger.debug(`${work} data completed ${remote}, success: true`);
    } catch (error) {
      logger.error(`${work} data failed ${remote}, error: ${messageOf(error)}`);
      throw error;
    }
  }
}
