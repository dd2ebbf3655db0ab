import { within } from "@sunvale/foundation/events/timeLimit";
import type { Feed, FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { asText } from "@sunvale/foundation/values/text";
import { createListeners } from "@sunvale/host/listeners";
import { getStorageData, PATIENCE } from "../shared/sync/places";
import { createRetry } from "../shared/sync/renewal";
import { prepareRecord } from "./events";
import { type ContinueWatchingConfig, initializeConfig } from "./manifest";
import {
  isOnlyOpened,
  logger,
  RemoteEventStatus,
  type RemoteEventStatusName,
  resumeOf,
  sendDebugTrackingLog,
  sortByDate,
  statusFromRemoteEvent,
  validateMaxItems,
  verifyFeedData,
} from "./records";
import { loadMergedItems } from "./remoteList";
import { decorate } from "./resume";
import { loadItemsFromStorage, setItemsInStorage } from "./storage";
import { forgetNameless, tellService } from "./unsentEvents";

const HOUR = 3_600_000;

type EntryId = FeedEntry["id"];
type List = readonly FeedEntry[];

interface Texts {
  feed_title?: string;
  feed_summary?: string;
}

export const defaultLocalizations: Texts = { feed_title: "Continue Watching", feed_summary: "" };

/**
 * The latest state of a film. `order` tells which request it came from, so that an older one that ends later is
 * ignored.
 */
interface Change {
  order: number;
  /** The number of the write that stored it; undefined until it is stored. */
  written?: number;
  /** Null when the film was watched to its end. */
  entry: FeedEntry | null;
}

const without = (list: List, id: EntryId) => list.filter((entry) => entry.id !== id);

/** The films that the viewer has begun to watch, the latest first. */
export class Manager {
  private static instance: Manager | undefined;

  static getInstance(): Manager {
    Manager.instance ??= new Manager();
    return Manager.instance;
  }

  state: List = [];
  ready = false;
  config: ContinueWatchingConfig = initializeConfig();
  localizations: Texts = defaultLocalizations;
  /** Notified when a load has changed the list, because the viewer has watched films on another device. */
  readonly changedElsewhere = createListeners<void>();
  private listeners: (() => void)[] = [];
  private intervalID: ReturnType<typeof setInterval> | undefined;
  private removeStorageListeners: (() => void)[] = [];
  private loading: Promise<List> | undefined;
  private remembered: Promise<boolean> | undefined;
  private order = 0;
  private writes = 0;
  private readonly changes = new Map<EntryId, Change>();
  /** Each write replaces the whole stored list, so writes run one after the other. */
  private writing: Promise<unknown> = Promise.resolve();

  private get isSyncing(): boolean {
    return Boolean(this.config.enable_server_sync);
  }

  setConfiguration(config: ContinueWatchingConfig, languageCode: string): void {
    this.config = config;
    this.loading = undefined;
    this.localizations = Object(
      memberOf(config.localizations, languageCode) ?? defaultLocalizations,
    );
    logger.debug(`setConfiguration: with remote ${config.enable_server_sync}`);
    for (const remove of this.removeStorageListeners) remove();
    const place = getStorageData(config.user_identifier_storage_key);
    this.removeStorageListeners = place
      ? [sessionStorage, localStorage].map((store) =>
          store.addListener(
            { key: place.key, namespace: place.namespace ?? undefined },
            this.storageListener,
          ),
        )
      : [];
    void this.remember();
  }

  /** Loads the list again when the viewer's identifier changes. */
  readonly storageListener = ({ key, namespace }: { key: string; namespace: string }): void => {
    logger.debug(
      `StorageListener: Session storage observer received for key: ${key}, namespace: ${namespace}, invoking sync data source`,
    );
    forgetNameless(this.config).catch((error: unknown) => logger.error(messageOf(error)));
    void this.getInitialState();
  };

  /** Loads the service's list again, since other devices change it too. */
  readonly renew = (): void => {
    if (this.isSyncing) void this.getInitialState();
  };

  private readonly retry = createRetry(this.renew);

  readonly setupTimeInterval = (): void => {
    clearInterval(this.intervalID);
    this.intervalID = setInterval(() => void this.getInitialState(), HOUR);
  };

  /** Loads the list, together with the service's if `withRemote` is set. */
  readonly getInitialState = (withRemote = true): Promise<List> => {
    const loading = this.load(withRemote).finally(() => {
      if (this.loading === loading) this.loading = undefined;
    });
    this.loading = loading;
    return loading;
  };

  private async load(withRemote: boolean): Promise<List> {
    const start = this.writes;
    await this.remember();
    const shown = this.state;
    const loaded = await this.loadData(withRemote);
    if (loaded) {
      // Changes made since the request began are newer than the loaded list.
      const renew = () => this.withChanges(loaded, start);
      await this.change(renew).catch((error: unknown) => {
        logger.error(`Save local data failed error: ${messageOf(error)}`);
        this.state = this.limit(renew());
      });
    }
    this.setupTimeInterval();
    logger.debug(`Sync data source with remote ${this.config.enable_server_sync}`);
    this.ready = true;
    if (!isSame(shown, this.state)) {
      this.invokeListeners();
      this.changedElsewhere.send();
    }
    return this.state;
  }

  private withChanges(list: List, since: number): List {
    const later = [...this.changes].filter(([, { written }]) => !written || written > since);
    return later.reduce((renewed, [id, { entry }]) => put(renewed, id, entry), list);
  }

  /** Loads the stored list, which is used until the service answers. Resolves to false if it cannot be read now. */
  private remember(): Promise<boolean> {
    this.remembered ??= loadItemsFromStorage().then(
      (stored) => {
        this.state = this.limit(this.withChanges(stored, 0));
        return true;
      },
      () => {
        this.remembered = undefined;
        return false;
      },
    );
    return this.remembered;
  }

  private async loadData(withRemote: boolean): Promise<List | undefined> {
    const isRemote = withRemote && this.isSyncing;
    try {
      const loaded = isRemote ? await loadMergedItems(this.config) : await loadItemsFromStorage();
      if (!isRemote) verifyFeedData(loaded, "localStorageData");
      if (isRemote) this.retry.succeeded();
      logger.debug(`Load data completed with remote: ${this.isSyncing}, success: true`);
      return loaded;
    } catch (error) {
      logger.error({
        message: `Load data failed with remote: ${this.isSyncing}, error: ${messageOf(error)}`,
        data: { error },
      });
      if (!isRemote) return undefined;
      this.retry.failed(error);
      return this.loadData(false);
    }
  }

  /** Stores the viewer's position in a film. */
  async setItem(entry: FeedEntry, event: string | null = null): Promise<List> {
    const withRemote = Boolean(this.config.enable_hearbeat) || event !== "timeupdate";
    const status = withRemote && statusFromRemoteEvent(resumeOf(entry).remoteEventType);
    try {
      await this.store({ order: this.note(), entry }, entry, status);
      logger.debug(
        `Save data completed, async save started with remote: ${this.isSyncing}, success: true`,
      );
    } catch (error) {
      logger.error({
        message: `Save data failed with remote: ${this.isSyncing}, error: ${messageOf(error)}`,
        data: { error },
      });
    }
    sendDebugTrackingLog(`setItem: New CW data was saved for event: ${event}`, entry);
    this.invokeListeners();
    return this.state;
  }

  getItem({ id }: FeedEntry): FeedEntry | null {
    return this.state.find((entry) => entry.id === id) ?? null;
  }

  /** The entry with the viewer's stored position. */
  readonly getDecoratedItem = (entry: FeedEntry): FeedEntry => decorate(entry, this.getItem(entry));

  /** Removes a finished film from the list at once; the device's storage and the service are updated afterwards. */
  async removeItem(entry: FeedEntry): Promise<void> {
    const change = { order: this.note(), entry: null };
    this.changes.set(entry.id, change);
    this.state = without(this.state, entry.id);
    this.store(change, entry, RemoteEventStatus.Completed).catch((error: unknown) => {
      // The film is still stored, so the next load shows it again.
      if (this.changes.get(entry.id) === change) this.changes.delete(entry.id);
      logger.error({
        message: `Remove data failed with remote: ${this.isSyncing}, error: ${messageOf(error)}`,
        data: { error },
      });
    });
    logger.debug(
      `Remove data completed  async removal started, with remote: ${this.isSyncing}, id: ${entry.id}`,
    );
    logger.debug(`Remove item ${entry.id}:${entry.title}`);
    this.invokeListeners();
  }

  async removeAllItems(): Promise<void> {
    const order = this.note();
    for (const { id } of this.state) this.changes.set(id, { order, entry: null });
    this.state = [];
    this.change(() => []).catch((error: unknown) =>
      logger.error(`Remove local data failed error: ${messageOf(error)}`),
    );
    logger.debug("Remove all items");
    this.invokeListeners();
  }

  readonly getLocalDataSource = async () => {
    try {
      if (!this.ready) await this.remember();
      return { status: 200, data: this.createFeed() };
    } catch (error) {
      return { status: 500, error, data: {} };
    }
  };

  private createFeed(): Feed {
    const { image_asset_key, image_asset_url } = this.config;
    const key = asText(image_asset_key) || "image_base";
    const src = asText(image_asset_url) ?? "";
    return {
      id: "continue-watching-feed",
      title: this.localizations.feed_title,
      summary: this.localizations.feed_summary,
      media_group: [{ type: "image", media_item: [{ key, src, type: "image" }] }],
      entry: [...this.state],
    };
  }

  readonly addDataSourceListener = (listener: () => void): (() => void) => {
    this.listeners = [...this.listeners, listener];
    return () => {
      this.listeners = this.listeners.filter((each) => each !== listener);
    };
  };

  readonly invokeListeners = (): void => {
    for (const listener of this.listeners) listener();
  };

  /** The running load, or a new one, so that several callers share it. */
  readonly start = (): Promise<List> => this.loading ?? this.getInitialState();

  /**
   * Waits a moment for the service's list before a film starts: otherwise the film would start at an older position
   * than the one reached on another device, and replace it.
   */
  readonly catchUp = async (): Promise<void> => {
    if (this.isSyncing) await within(PATIENCE, this.start()).catch(() => {});
  };

  /**
   * Gives the ids of begun films to feeds that require them. It waits a moment for the service, then uses the known
   * list.
   */
  readonly resolveContext = async (key: string): Promise<string | null> => {
    if (!this.ready) await within(PATIENCE, this.start()).catch(() => {});
    await this.remember();
    return key === "ids" ? this.state.map(({ id }) => id).join(",") : null;
  };

  private limit(list: List): List {
    return sortByDate(list).slice(0, validateMaxItems(this.config.auto_resume_maximum_items));
  }

  private note(): number {
    this.order += 1;
    return this.order;
  }

  /**
   * Stores a change on the device, whether or not the service accepts the event: at the next merge the newer
   * position wins.
   */
  private async store(
    change: Change,
    record: FeedEntry,
    status: RemoteEventStatusName | false,
  ): Promise<void> {
    const isTold = this.isSyncing && status;
    const unsent = isTold && (await prepareRecord(this.config, record, status));
    await this.keep(change, record.id);
    // A film that was only opened is not reported, since the service may have a real position from another device.
    if (!unsent || (change.entry && isOnlyOpened(record))) return;
    tellService(this.config, unsent, status).catch((error: unknown) =>
      logger.error({ message: `The event was not sent: ${messageOf(error)}`, data: { error } }),
    );
  }

  /** Stores a change, unless a later one of the same film has been stored already. */
  private async keep(change: Change, id: EntryId): Promise<void> {
    const isOld = () => (this.changes.get(id)?.order ?? 0) > change.order;
    await this.change(
      (list) => (isOld() ? list : put(list, id, change.entry)),
      () => {
        this.writes += 1;
        if (!isOld()) this.changes.set(id, { ...change, written: this.writes });
      },
    );
  }

  /** Changes the current list, first in the device's storage: if that fails, the list stays as it was. */
  private change(apply: (list: List) => List, onWritten?: () => void): Promise<void> {
    const written = this.writing.then(async () => {
      // A write without the stored films would remove them.
      const isKnown = (await this.remember()) || (await this.remember());
      if (!isKnown) throw new Error("the stored list cannot be read");
      await setItemsInStorage(this.limit(apply(this.state)));
      this.state = this.limit(apply(this.state));
      onWritten?.();
    });
    this.writing = written.catch(() => {});
    return written;
  }
}

/**
 * Puts an entry at the start of the list, or removes it. A listed film that was only opened again keeps its
 * position.
 */
function put(list: List, id: EntryId, entry: FeedEntry | null): List {
  if (entry && isOnlyOpened(entry) && list.some((each) => each.id === id)) return list;
  return entry ? [entry, ...without(list, id)] : without(list, id);
}

/** Whether both lists hold the same films with the same positions. */
const isSame = (one: List, other: List): boolean => {
  const placesOf = (list: List) =>
    JSON.stringify(list.map((entry) => [entry.id, resumeOf(entry).resumeTime]));
  return placesOf(one) === placesOf(other);
};
