import { isRecord } from "@sunvale/config/values/isRecord";
import { within } from "@sunvale/foundation/events/timeLimit";
import { inLanguage } from "@sunvale/foundation/localization/inLanguage";
import type { Feed, FeedEntry } from "@sunvale/foundation/pipes/model";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { asText } from "@sunvale/foundation/values/text";
import { createListeners } from "@sunvale/host/listeners";
import { endOfToken, renewTokens } from "../login/plugin";
import { getStorageData, PATIENCE } from "../shared/sync/places";
import { createRetry } from "../shared/sync/renewal";
import { sourceOf } from "../shared/sync/requests";
import { prepareRecord } from "./events";
import type { ContinueWatchingConfig } from "./manifest";
import {
  dateAfter,
  getCurrentDate,
  logger,
  NAMESPACE,
  PLUGIN_IDENTIFIER,
  RemoteEventStatus,
  type RemoteEventStatusName,
  RemoteEventType,
  resumeOf,
  sendDebugTrackingLog,
  statusFromRemoteEvent,
  verifyFeedData,
  withoutResume,
} from "./records";
import { loadRemoteItems } from "./remoteList";
import { decorate } from "./resume";
import { tellService } from "./unsentEvents";
import { has, type List, ViewersList } from "./ViewersList";

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

interface Texts {
  feed_title?: string;
  feed_summary?: string;
}

export const defaultLocalizations: Texts = { feed_title: "Continue Watching", feed_summary: "" };

/** The films that the viewer has begun to watch, the latest first. */
export class Manager {
  private static instance: Manager | undefined;

  static getInstance(): Manager {
    Manager.instance ??= new Manager();
    return Manager.instance;
  }

  ready = false;
  localizations: Texts = defaultLocalizations;
  /** Notified when the list has changed, but not by a film on this device: on another device, for example. */
  readonly changedElsewhere = createListeners<void>();
  private readonly list = new ViewersList(() => {
    this.invokeListeners();
    this.changedElsewhere.send();
  });
  private listeners: (() => void)[] = [];
  private intervalID: ReturnType<typeof setInterval> | undefined;
  private removeStorageListeners: (() => void)[] = [];
  /** The removal of the last film that ended. */
  private removing: Promise<void> | undefined;
  private loading: Promise<List | undefined> | undefined;
  /** Cancels the last request for the service's list: browsers hold an equal one back until it is answered. */
  private request = new AbortController();
  /** The date on which a film needs a new token, in milliseconds. */
  private nextRenewal = 0;

  get state(): List {
    return this.list.films;
  }

  get config(): ContinueWatchingConfig {
    return this.list.config;
  }

  get viewer() {
    return this.list.viewer;
  }

  get owner() {
    return this.list.owner;
  }

  private get isSyncing(): boolean {
    return Boolean(this.config.enable_server_sync);
  }

  setConfiguration(config: ContinueWatchingConfig, languageCode: string): void {
    this.list.config = config;
    this.loading = undefined;
    const { localizations } = config;
    const texts = isRecord(localizations) ? inLanguage(localizations, languageCode) : undefined;
    this.localizations = Object(texts ?? defaultLocalizations);
    logger.debug(`setConfiguration: with remote ${config.enable_server_sync}`);
    for (const remove of this.removeStorageListeners) remove();
    const refresh = () => void this.list.refresh();
    // In a browser, the app may be open in several pages.
    const stored = { key: PLUGIN_IDENTIFIER, namespace: NAMESPACE };
    this.removeStorageListeners = [localStorage.addListener(stored, refresh)];
    const place = getStorageData(config.user_identifier_storage_key);
    if (place) {
      const identifier = { key: place.key, namespace: place.namespace ?? undefined };
      this.removeStorageListeners.push(
        sessionStorage.addListener(identifier, this.storageListener),
        localStorage.addListener(identifier, this.storageListener),
      );
    }
    refresh();
  }

  /** Loads the list again when the viewer's identifier changes. */
  readonly storageListener = ({ key, namespace }: { key: string; namespace: string }): void => {
    logger.debug(
      `StorageListener: Session storage observer received for key: ${key}, namespace: ${namespace}, invoking sync data source`,
    );
    this.nextRenewal = 0;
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
  readonly getInitialState = async (withRemote = true): Promise<List> => {
    await this.reload(withRemote);
    return this.state;
  };

  /** Resolves to all films that the viewer has begun, or to undefined if the service's list could not be read. */
  private reload(withRemote = true): Promise<List | undefined> {
    this.request.abort();
    this.request = new AbortController();
    const loading = this.load(this.request.signal, withRemote).finally(() => {
      if (this.loading === loading) this.loading = undefined;
    });
    this.loading = loading;
    return loading;
  }

  private async load(signal: AbortSignal, withRemote: boolean): Promise<List | undefined> {
    await this.list.refresh(true);
    const { viewer, state } = this;
    const isRemote = withRemote && this.isSyncing && viewer.name !== null;
    const remote = isRemote ? await this.loadRemote(signal) : undefined;
    // Whoever waits for this list gets the one that has been requested since.
    if (signal.aborted) return this.loading;
    if (!remote) verifyFeedData(this.state, "localStorageData");
    const all = remote && (await this.list.merge(remote, viewer, state));
    if (remote) {
      logger.debug(`Local and remote data received ${sourceOf(this.config.synced_feed)}`);
    }
    this.setupTimeInterval();
    logger.debug(`Sync data source with remote ${this.config.enable_server_sync}`);
    this.ready = true;
    return all;
  }

  private async loadRemote(signal: AbortSignal): Promise<List | undefined> {
    try {
      // If the service has not heard yet that a film has just ended, the unsent events must tell.
      await this.removing;
      const loaded = await loadRemoteItems(this.config, signal);
      this.retry.succeeded();
      logger.debug(`Load data completed with remote: ${this.isSyncing}, success: true`);
      return loaded;
    } catch (error) {
      if (signal.aborted) return;
      logger.error({
        message: `Load data failed with remote: ${this.isSyncing}, error: ${messageOf(error)}`,
        data: { error },
      });
      this.retry.failed(error);
    }
  }

  /**
   * Stores the viewer's position in a film. Without `isNewest` the service is not told, since it may have a newer
   * position from another device.
   */
  async setItem(entry: FeedEntry, event: string | null = null, isNewest = true): Promise<List> {
    const withRemote = Boolean(this.config.enable_hearbeat) || event !== "timeupdate";
    const status = withRemote && isNewest && statusFromRemoteEvent(resumeOf(entry).remoteEventType);
    const { viewer } = this;
    try {
      await this.tell(entry, status);
      await this.list.put(entry, viewer);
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

  /**
   * Renews the viewer's token if it has ended, while their film plays: the service must accept the last position when
   * they leave the app, and a renewal at that moment might be cut off.
   */
  keepTokenValid(): void {
    const now = getCurrentDate();
    if (!this.isSyncing || now < this.nextRenewal) return;
    this.nextRenewal = now + 5 * MINUTE;
    renewTokens()
      .then(endOfToken)
      .then((end) => {
        if (end > now) this.nextRenewal = end;
      })
      .catch(() => {});
  }

  getItem({ id }: FeedEntry): FeedEntry | null {
    return this.state.find((entry) => entry.id === id) ?? null;
  }

  /** The entry with the viewer's stored position. */
  readonly getDecoratedItem = (entry: FeedEntry): FeedEntry => decorate(entry, this.getItem(entry));

  /** Removes a finished film from the list at once; the device's storage and the service are updated afterwards. */
  async removeItem(entry: FeedEntry): Promise<void> {
    const extensions = {
      ...entry.extensions,
      remoteEventType: RemoteEventType.Stopped,
      // With the date of the last position, the service might ignore the film's end.
      resumeLastUpdate: dateAfter(this.state[0]),
    };
    const told = this.tell({ ...entry, extensions }, RemoteEventStatus.Completed);
    this.removing = this.list.remove(entry, told).catch((error: unknown) => {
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
    this.list
      .clear()
      .catch((error: unknown) =>
        logger.error(`Remove local data failed error: ${messageOf(error)}`),
      );
    logger.debug("Remove all items");
    this.invokeListeners();
  }

  readonly getLocalDataSource = async () => {
    try {
      await this.list.refresh();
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
      // Whoever signs in before the film starts must not start it at the last viewer's position.
      entry: this.state.map(withoutResume),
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

  /**
   * Loads the list for the start of the app and its first feeds, which share one request. They wait a moment for the
   * service, then use the stored list.
   */
  readonly start = async (): Promise<List> => {
    await within(PATIENCE, this.loading ?? this.reload()).catch(() => {});
    return this.state;
  };

  /**
   * Waits a moment for the service's list before a film starts: otherwise the film would start at an older position
   * than the one reached on another device. Returns whether the film's newest position is known.
   */
  readonly catchUp = async ({ id }: FeedEntry): Promise<boolean> => {
    if (!this.isSyncing) return true;
    const all = await within(PATIENCE, this.loading ?? this.reload()).catch(() => undefined);
    // On a slow device, the list may still be that of the viewer before this one.
    await this.list.refresh();
    // The service may list more films than this device keeps.
    return Boolean(all) && (has(this.state, id) || !has(all ?? [], id));
  };

  /** Gives the ids of begun films to feeds that require them. */
  readonly resolveContext = async (key: string): Promise<string | null> => {
    if (!this.ready) await this.start();
    await this.list.refresh();
    return key === "ids" ? this.state.map(({ id }) => id).join(",") : null;
  };

  /**
   * Sends a film's event in the background, unless there is no status. This comes before the change of the list: what
   * the service answers meanwhile may still be without it. Fails if no event can be built.
   */
  private async tell(record: FeedEntry, status: RemoteEventStatusName | false): Promise<void> {
    if (!this.isSyncing || !status) return;
    const { name } = this.viewer;
    const unsent = await prepareRecord(this.config, record, status);
    if (!unsent) return;
    await tellService(this.config, unsent, status, name).catch((error: unknown) =>
      logger.error({ message: `The event was not sent: ${messageOf(error)}`, data: { error } }),
    );
  }
}
