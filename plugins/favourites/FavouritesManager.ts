import type { HookModalState } from "@sunvale/foundation/contexts/hookModalContext";
import { within } from "@sunvale/foundation/events/timeLimit";
import { runOrvoHooksForEntry } from "@sunvale/foundation/navigation/entryHooks";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { dialogTexts } from "@sunvale/foundation/plugins/configurationHooks";
import {
  type FavoritesList,
  getAllFavorites,
  showFavorites,
} from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { appStore } from "@sunvale/foundation/store/appStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import type { EntryActionState, InvokeOptions } from "@sunvale/rendering/actions/useActions";
import { showConfirmationDialog } from "../plugin-utils/dialogs";
import type { ViewerName } from "../shared/sync/listOwner";
import { getStorageData, PATIENCE, type StoragePlace } from "../shared/sync/places";
import { createRetry } from "../shared/sync/renewal";
import { withKnownEntries } from "./entries";
import { logger } from "./logger";
import { getManifest } from "./manifest";
import {
  claimList,
  type FavouritesConfig,
  getItemFromStorage,
  isOthersList,
  readListFor,
  readSignIn,
  readViewer,
} from "./remote";
import { isInMemory, loadData, removeData, saveData } from "./storage";

type Texts = Readonly<Record<string, string | null | undefined>>;

export interface DataSourceChange {
  entryState: EntryActionState;
  entry: FeedEntry;
}

interface EntryListener {
  entryId: FeedEntry["id"];
  listener: (state: EntryActionState) => void;
}

/** Milliseconds. Signing in writes several values, so the list is read only after the last one. */
const REST = 300;

/** Milliseconds within which two presses of a heart count as one. */
const DOUBLE_PRESS = 450;

interface Press {
  time: number;
  ended: Promise<void>;
}

/** The entries of the first list that the second one lacks. */
const without = (list: FavoritesList, other: FavoritesList): FavoritesList =>
  list.filter(({ id }) => !other.some((entry) => entry.id === id));

/** The viewer's favourites, and the listeners of everything that shows a part of them. */
export class FavouritesManager {
  private static shared: FavouritesManager | undefined;

  static get instance(): FavouritesManager {
    FavouritesManager.shared ??= new FavouritesManager();
    return FavouritesManager.shared;
  }

  isInitialized = false;
  state: FavoritesList = [];
  config: FavouritesConfig = {};
  localizations: Texts = {};
  orvoHooksModalContext: HookModalState | undefined;
  navigator: Navigator | undefined;
  userId: unknown;
  /** The viewer whose list is shown. */
  private viewer: ViewerName;
  private dataSourceListeners: ((change: DataSourceChange) => void)[] = [];
  private listeners: EntryListener[] = [];
  private removeStorageListeners: (() => void)[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;
  private loading: Promise<void> | undefined;
  /** The sign-in with which the list was requested last. */
  private signIn: Promise<string> | undefined;
  /** Cancels the request for the list: browsers hold an equal one back until it is answered. */
  private request = new AbortController();
  /** Tells whether a loaded list is outdated: a change has begun since it was requested. */
  private changes = 0;
  /** The stored list as it was announced last. */
  private announced: FavoritesList = [];
  private readonly presses = new Map<FeedEntry["id"], Press>();

  private get needsUser(): boolean {
    return Boolean(this.config.enable_server_sync) && !this.userId;
  }

  readonly getState = async (): Promise<FavoritesList> => this.state;

  readonly isActionAvailable = (): boolean => true;

  readonly isInFavourites = ({ id }: FeedEntry): boolean =>
    this.state.some((entry) => entry.id === id);

  readonly configure = async (
    config: FavouritesConfig,
    localizations: Texts,
    orvoHooksModalContext: HookModalState,
    navigator: Navigator,
  ): Promise<void> => {
    Object.assign(this, { config, localizations, orvoHooksModalContext, navigator });
    // A list that is still being loaded is the last configuration's.
    this.loading = undefined;
    if (config.enable_server_sync) await this.initializeUserId();
  };

  private async initializeUserId(): Promise<void> {
    const { user_identifier_storage_key: written } = this.config;
    if (!written) {
      logger.warning(
        "Using remove favorites without user identifier storage key - the feature may not work properly",
      );
      return;
    }
    logger.debug(`initializeUserId: the user identifier is stored as ${written}`);
    const place = getStorageData(written);
    if (!place) return;
    this.follow(place);
    await this.getUserID(place);
  }

  /** Subscribes to the stores in which another viewer's identifier may appear, and ends the earlier subscriptions. */
  private follow({ key, namespace }: StoragePlace): void {
    for (const remove of this.removeStorageListeners) remove();
    this.removeStorageListeners = [localStorage, sessionStorage].map((store) =>
      store.addListener({ key, namespace: namespace ?? undefined }, this.sessionStorageListener),
    );
  }

  private async getUserID(place: StoragePlace): Promise<void> {
    const value = await getItemFromStorage(place);
    if (value) this.userId = value;
    else logger.warning(`getUserID: Nothing is stored for ${place.namespace}.${place.key}`);
  }

  /** Called when one store has lost the identifier, since the other one may still contain it. */
  private async findUser(place: StoragePlace): Promise<void> {
    this.userId = await getItemFromStorage(place);
    if (!this.needsUser) return;
    // A list that is still being loaded is the last viewer's too.
    this.request.abort();
    await this.followViewer();
  }

  /** If another viewer is signed in by now, shows their stored list in place of the last one's. */
  private async followViewer(): Promise<void> {
    const viewer = await readViewer(this.config);
    if (viewer === this.viewer) return;
    this.viewer = viewer;
    this.adopt([]);
    const stored = await readListFor(viewer);
    if (viewer === this.viewer) this.adopt(stored);
  }

  /** Loads the list again for another viewer, unless it has been requested for them meanwhile. */
  readonly sessionStorageListener = (change: {
    key: string;
    namespace?: string;
    value: unknown;
  }): void => {
    const { key, namespace, value } = change;
    this.userId = value;
    if (!value) void this.findUser({ key, namespace: namespace ?? null });
    logger.debug(`sessionStorageListener: The value of ${namespace}.${key} has changed`);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.loadForViewer(), REST);
  };

  private async loadForViewer(): Promise<void> {
    const [last, current] = await Promise.all([this.signIn, readSignIn(this.config)]);
    if (last !== current) await this.initializeState();
  }

  readonly initializeState = (): Promise<void> => {
    const loading = this.load().finally(() => {
      if (this.loading === loading) this.loading = undefined;
    });
    this.loading = loading;
    return loading;
  };

  /** Loads the service's list again, since other devices change it too. */
  readonly renew = (): void => {
    if (this.config.enable_server_sync) void this.initializeState();
  };

  private readonly retry = createRetry(this.renew);

  private async load(): Promise<void> {
    this.request.abort();
    this.request = new AbortController();
    this.signIn = readSignIn(this.config);
    const { changes } = this;
    const { signal } = this.request;
    const isCurrent = () => !signal.aborted && changes === this.changes;
    try {
      await this.followViewer();
      // A list in memory starts empty, whatever other packages have stored before.
      if (isInMemory(this.config)) this.announced = await getAllFavorites();
      const list = await loadData(this.config, isCurrent, signal);
      if (signal.aborted) return;
      if (!isCurrent()) return await this.load();
      this.retry.succeeded();
      this.adopt(list);
      this.isInitialized = true;
    } catch (error) {
      if (signal.aborted) return;
      logger.warning(`Failed to initialize favorites state - ${messageOf(error)}`);
      this.retry.failed(error);
      if (!this.isInitialized) await this.takeStoredList();
    }
  }

  /** Takes over changes of the stored list, which other packages make too. A list in memory gets only the changes. */
  readonly takeOver = (stored: FavoritesList): void => {
    // The manager itself announces the list that it shows.
    if (stored === this.state) return;
    const added = without(stored, this.announced);
    const removed = without(this.announced, stored);
    this.announced = stored;
    const kept = without(this.state, [...added, ...removed]);
    this.adopt(isInMemory(this.config) ? [...kept, ...added] : stored);
  };

  /**
   * Takes over a list and notifies the hearts, lists and feeds on the screen. Where the device has stored only an
   * entry's id, the known entry is kept.
   */
  private adopt(read: FavoritesList): void {
    const known = this.state;
    const list = withKnownEntries(read, known);
    const isShown = list.length === known.length && list.every((entry, at) => entry === known[at]);
    // The first list is always announced: until then, screens show the stored one, which may be another viewer's.
    if (isShown && this.isInitialized) return;
    const holds = (id: FeedEntry["id"]) => list.some((entry) => entry.id === id);
    const changed = this.listeners.filter(
      ({ entryId: id }) => this.isInFavourites({ id }) !== holds(id),
    );
    this.state = list;
    showFavorites(list);
    for (const { entryId: id, listener } of changed) listener(this.getEntryState({ id }));
    const [entry] = [...without(list, known), ...without(known, list)];
    if (entry) this.announce(entry);
  }

  /** Shows the list as another page has stored it. A list that is being loaded may be without that change. */
  readonly followPage = async (list: FavoritesList): Promise<void> => {
    if (await isOthersList(this.config)) return;
    this.changes += 1;
    this.adopt(list);
  };

  /** Takes over the stored list, when the service cannot be reached or nothing has been loaded yet. */
  private async takeStoredList(): Promise<void> {
    try {
      this.adopt(await readListFor(await readViewer(this.config)));
      this.isInitialized = true;
    } catch {
      // Already logged by `getAllFavorites`.
    }
  }

  /**
   * Loads the list for the start of the app and its first feeds. They wait a moment for the service, then use the
   * stored list.
   */
  readonly start = async (): Promise<void> => {
    await within(PATIENCE, this.loading ?? this.initializeState()).catch(() => {});
    if (!this.isInitialized) await this.takeStoredList();
  };

  /** Gives the favourites' ids to feeds that require them. */
  readonly resolveContext = async (key: string): Promise<string | null> => {
    if (!this.isInitialized) await this.start();
    return key === "ids" ? this.state.map(({ id }) => id).join(",") : null;
  };

  readonly getEntryState = (
    entry: FeedEntry,
    isMember: (entry: FeedEntry) => boolean = this.isInFavourites,
  ): EntryActionState => {
    const isActive = isMember(entry);
    const state = isActive ? "active" : "default";
    const keys = isTV()
      ? [`tv_flavour_1_${state}_asset`, `tv_flavour_1_focus_${state}_asset`]
      : [`mobile_flavour_1_${state}_asset`, `mobile_flavour_2_${state}_asset`];
    return {
      state: isActive ? 1 : 0,
      label: memberOf(this.localizations, `${state}_label`) as string | undefined,
      asset: keys.map((key) => this.config[key]),
    };
  };

  /** Shows the heart's new state at once, and the actual one after the change has been stored. */
  readonly invokeAction = async (entry: FeedEntry, options?: InvokeOptions): Promise<void> => {
    const report = (state: EntryActionState) => {
      this.invokeListeners(entry.id, state);
      options?.updateState?.(state);
    };
    const time = Date.now();
    const last = this.presses.get(entry.id);
    const isDouble = last && time - last.time < DOUBLE_PRESS;
    const press = isDouble ? last : { time, ended: this.toggle(entry, report, last?.ended) };
    this.presses.set(entry.id, press);
    await press.ended;
    report(this.getEntryState(entry));
  };

  private async toggle(
    entry: FeedEntry,
    report: (state: EntryActionState) => void,
    last: Promise<void> | undefined,
  ): Promise<void> {
    await last;
    const willBeIn = !this.isInFavourites(entry);
    report(this.getEntryState(entry, () => willBeIn));
    await (willBeIn ? this.addFavourite(entry) : this.removeFavourite(entry));
  }

  readonly addFavourite = async (entry: FeedEntry): Promise<FavoritesList | undefined> => {
    logger.debug(`addFavourite: Adding entry ${entry.id} to favorites, started`);
    try {
      if (this.needsUser && !isTV()) await this.invokeOrvoHooks(entry);
      if (this.needsUser) {
        logger.warning("addFavourite: Nobody is signed in");
        this.askToSignIn();
        return undefined;
      }
      this.adopt(await this.change(() => saveData(this.config, entry, this.state)));
      logger.debug(`addFavourite: Adding entry ${entry.id} to favorites, finished`);
      return this.state;
    } catch (error) {
      logger.error(
        `addFavourite: Failed to add favorite, error: ${messageOf(error)}, entry: ${entry.id}`,
      );
      return undefined;
    }
  };

  readonly removeFavourite = async (entry: FeedEntry): Promise<FavoritesList | undefined> => {
    logger.debug(`removeFavourite: Removing entry ${entry.id} to favorites, started`);
    try {
      this.adopt(await this.change(() => removeData(this.config, entry, this.state)));
      logger.debug(`removeFavourite: Removing entry ${entry.id} to favorites, finished`);
      return this.state;
    } catch (error) {
      logger.error(
        `removeFavourite: Failed to remove favorite, error: ${messageOf(error)}, entry: ${entry.id}`,
      );
      return undefined;
    }
  };

  private async change(work: () => Promise<FavoritesList>): Promise<FavoritesList> {
    this.changes += 1;
    try {
      await this.followViewer();
      await claimList(this.viewer, this.state);
      return await work();
    } finally {
      this.changes += 1;
    }
  }

  /** Runs the hooks of the entry's screen, which may sign the viewer in. */
  private async invokeOrvoHooks(entry: FeedEntry): Promise<void> {
    const { orvoHooksModalContext: modal } = this;
    const { success } = modal ? await runOrvoHooksForEntry(entry, modal) : { success: false };
    if (success) await this.initializeUserId();
    else logger.error("addFavourite: Failed to run hooks on favorite plugin");
  }

  private askToSignIn(): void {
    const text = dialogTexts(this.localizations, getManifest());
    const { login_screen } = this.config;
    if (!isTV() || !login_screen) {
      getHost().dialogs.alert(text("error_title"), text("error_message"));
      return;
    }
    const screen = appStore.get("rivers")[String(login_screen)];
    if (!screen) {
      logger.warning(`addFavourite: Cannot find login screen ${login_screen}`);
      return;
    }
    showConfirmationDialog({
      title: text("error_title"),
      message: text("error_message"),
      okButtonText: text("go_to_login"),
      cancelButtonText: text("cancel_message"),
      confirmCompletion: () => this.navigator?.replace(screen),
      isHarmless: true,
    });
  }

  private announce(entry: FeedEntry): void {
    const change = { entryState: this.getEntryState(entry), entry };
    for (const listener of this.dataSourceListeners) listener(change);
  }

  readonly addDataSourceListener = (listener: (change: DataSourceChange) => void) => {
    this.dataSourceListeners = [...this.dataSourceListeners, listener];
    return () => {
      this.dataSourceListeners = this.dataSourceListeners.filter((each) => each !== listener);
    };
  };

  readonly addListener = (entryId: FeedEntry["id"], listener: EntryListener["listener"]) => {
    this.listeners = [...this.listeners, { entryId, listener }];
    return () => {
      this.listeners = this.listeners.filter(
        (each) => each.entryId !== entryId || each.listener !== listener,
      );
    };
  };

  readonly invokeListeners = (entryId: FeedEntry["id"], state: EntryActionState): void => {
    for (const each of this.listeners) if (each.entryId === entryId) each.listener(state);
  };
}
