import type { HookModalState } from "@sunvale/foundation/contexts/hookModalContext";
import { DOUBLE_PRESS, within } from "@sunvale/foundation/events/timeLimit";
import { runOrvoHooksForEntry } from "@sunvale/foundation/navigation/entryHooks";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { dialogTexts } from "@sunvale/foundation/plugins/configurationHooks";
import { type FavoritesList, showFavorites, without } from "@sunvale/foundation/storage/favorites";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { appStore } from "@sunvale/foundation/store/appStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { getHost } from "@sunvale/host/current";
import { createListeners } from "@sunvale/host/listeners";
import { isTV } from "@sunvale/host/platform";
import type { EntryActionState, InvokeOptions } from "@sunvale/rendering/actions/useActions";
import { showConfirmationDialog } from "../plugin-utils/dialogs";
import { nameViewer } from "../shared/sync/listOwner";
import { getStorageData, PATIENCE, type StoragePlace } from "../shared/sync/places";
import { createRetry } from "../shared/sync/renewal";
import { FavouritesList } from "./FavouritesList";
import { logger } from "./logger";
import { getManifest } from "./manifest";
import { type FavouritesConfig, getItemFromStorage, readSignIn } from "./remote";

type Texts = Readonly<Record<string, string | null | undefined>>;

export interface DataSourceChange {
  entryState: EntryActionState;
  entry: FeedEntry;
}

/** Milliseconds. Signing in writes several values, so the list is read only after the last one. */
const REST = 300;

interface Press {
  time: number;
  ended: Promise<void>;
}

/** The viewer's favourites, and the listeners of everything that shows a part of them. */
export class FavouritesManager {
  private static shared: FavouritesManager | undefined;

  static get instance(): FavouritesManager {
    FavouritesManager.shared ??= new FavouritesManager();
    return FavouritesManager.shared;
  }

  isInitialized = false;
  localizations: Texts = {};
  orvoHooksModalContext: HookModalState | undefined;
  navigator: Navigator | undefined;
  userId: unknown;
  private readonly list = new FavouritesList((earlier) => this.announce(earlier));
  private readonly changes = createListeners<DataSourceChange>();
  private readonly states = createListeners<{ id: FeedEntry["id"]; state: EntryActionState }>();
  private removeStorageListeners: (() => void)[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;
  private loading: Promise<void> | undefined;
  /** The sign-in with which the list was requested last. */
  private signIn: Promise<string> | undefined;
  /** Cancels the request for the list: browsers hold an equal one back until it is answered. */
  private request = new AbortController();
  private readonly presses = new Map<FeedEntry["id"], Press>();

  get state(): FavoritesList {
    return this.list.shown.entries;
  }

  get config(): FavouritesConfig {
    return this.list.config;
  }

  private get isSyncing(): boolean {
    return Boolean(this.config.enable_server_sync);
  }

  private get needsUser(): boolean {
    return this.isSyncing && nameViewer(this.userId) === null;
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
    this.list.config = config;
    Object.assign(this, { localizations, orvoHooksModalContext, navigator });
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
    if (nameViewer(value) !== null) this.userId = value;
    else logger.warning(`getUserID: Nothing is stored for ${place.namespace}.${place.key}`);
  }

  /** Shows the list of whoever is signed in by now, and loads it again unless it has been requested for them. */
  readonly sessionStorageListener = async (change: {
    key: string;
    namespace?: string;
    value: unknown;
  }): Promise<void> => {
    const { key, namespace, value } = change;
    this.userId = value;
    logger.debug(`sessionStorageListener: The value of ${namespace}.${key} has changed`);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.loadForViewer(), REST);
    // The other store may still contain the identifier.
    if (!value) await this.getUserID({ key, namespace: namespace ?? null });
    await this.list.refresh(true);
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
    if (this.isSyncing) void this.initializeState();
  };

  private readonly retry = createRetry(this.renew);

  private async load(): Promise<void> {
    this.request.abort();
    this.request = new AbortController();
    const { signal } = this.request;
    this.signIn = readSignIn(this.config);
    try {
      await this.list.loadData(signal);
      // Whoever waits for this list gets the one that has been requested since.
      if (signal.aborted) return this.loading;
      this.retry.succeeded();
    } catch (error) {
      if (signal.aborted) return this.loading;
      logger.warning(`Failed to initialize favorites state - ${messageOf(error)}`);
      this.retry.failed(error);
    }
    this.isInitialized = true;
  }

  /** Reads the stored list again, which other packages and other pages of a browser change too. */
  readonly refresh = (): Promise<void> => this.list.refresh();

  /**
   * Loads the list for the start of the app and its first feeds. They wait a moment for the service, then use the
   * stored list.
   */
  readonly start = async (): Promise<void> => {
    await within(PATIENCE, this.loading ?? this.initializeState()).catch(() => {});
  };

  /** Gives the favourites' ids to feeds that require them. */
  readonly resolveContext = async (key: string): Promise<string | null> => {
    if (!this.isInitialized) await this.start();
    // Another viewer may have signed in just now.
    await this.refresh();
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
    const time = performance.now();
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

  readonly addFavourite = (entry: FeedEntry): Promise<FavoritesList | undefined> => {
    // Found first, since the viewer may have to sign in on another screen.
    const kept = this.asOpened(entry);
    return this.change(
      "add",
      "Adding",
      entry,
      async () => (await this.isAllowed(entry)) && this.list.saveData(kept),
    );
  };

  /** A series' own screen shows the entry that "Play" plays. In the list it has to open that screen again. */
  private asOpened(entry: FeedEntry): FeedEntry {
    const opener = this.navigator?.getStack().at(-1)?.state.entry;
    if (opener?.id !== entry.id || typeof opener?.type !== "object") return entry;
    return { ...entry, type: opener.type };
  }

  readonly removeFavourite = (entry: FeedEntry): Promise<FavoritesList | undefined> =>
    this.change("remove", "Removing", entry, () => this.list.removeData(entry));

  /** Returns the list after the operation; undefined if that failed or was not allowed. */
  private async change(
    action: "add" | "remove",
    doing: string,
    { id }: FeedEntry,
    operation: () => Promise<unknown>,
  ): Promise<FavoritesList | undefined> {
    const log = (stage: string) =>
      logger.debug(`${action}Favourite: ${doing} entry ${id} to favorites, ${stage}`);
    log("started");
    try {
      if ((await operation()) === false) return undefined;
      log("finished");
      return this.state;
    } catch (error) {
      const reason = `error: ${messageOf(error)}, entry: ${id}`;
      logger.error(`${action}Favourite: Failed to ${action} favorite, ${reason}`);
      return undefined;
    }
  }

  /** Lets the viewer sign in if the service has to know who they are. */
  private async isAllowed(entry: FeedEntry): Promise<boolean> {
    if (this.needsUser && !isTV()) await this.invokeOrvoHooks(entry);
    if (!this.needsUser) return true;
    logger.warning("addFavourite: Nobody is signed in");
    this.askToSignIn();
    return false;
  }

  /** Runs the hooks of the entry's screen, which may sign the viewer in. */
  private async invokeOrvoHooks(entry: FeedEntry): Promise<void> {
    const { orvoHooksModalContext: modal } = this;
    const result = modal && (await runOrvoHooksForEntry(entry, modal));
    if (result?.isAbandoned) throw new Error("A link has opened another screen");
    if (result?.success) await this.initializeUserId();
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

  /** Notifies the hearts, lists and feeds on the screen of a change. */
  private announce(earlier: FavoritesList): void {
    showFavorites(this.state);
    const changed = [...without(this.state, earlier), ...without(earlier, this.state)];
    for (const { id } of changed) this.invokeListeners(id, this.getEntryState({ id }));
    const [entry] = changed;
    if (entry) this.changes.send({ entryState: this.getEntryState(entry), entry });
  }

  readonly addDataSourceListener = this.changes.subscribe;

  readonly addListener = (id: FeedEntry["id"], listener: (state: EntryActionState) => void) =>
    this.states.subscribe((change) => {
      if (change.id === id) listener(change.state);
    });

  readonly invokeListeners = (id: FeedEntry["id"], state: EntryActionState): void =>
    this.states.send({ id, state });
}
