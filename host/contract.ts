import type { ComponentType } from "react";
import type { PlayerModule } from "./player/contract";

/** Everything that the app asks of the device. A host fulfils it; the app reaches it through `getHost` only. */
export interface Host {
  /** The operating system as the toolkit names it, and whether the device is a television. */
  readonly identity: HostIdentity;
  /** The device's locale, as in "en_US". */
  readonly localeIdentifier: string;
  /**
   * Sets the side where reading starts. Native devices apply it at their next start, and Android only when the host's
   * manifest allows it (`supportsRtl`).
   */
  setReadingDirection(direction: ReadingDirection): void;
  readonly communication: CommunicationModule | undefined;
  readonly localStorage: PersistentStorageModule;
  readonly sessionStorage: StorageModule;
  readonly events: DeviceEvents;
  readonly backHandlers: BackHandlers;
  readonly appState: AppStateService;
  readonly links: LinkService;
  readonly network: NetworkService;
  readonly dialogs: Dialogs;
  readonly appRegistry: AppRegistry;
  readonly uncaughtErrors: UncaughtErrors;
  readonly analytics?: AnalyticsBridge;
  readonly profiler?: ProfilerBridge;
  readonly eventBus?: EventBusBridge;
  readonly appLoader?: AppLoaderBridge;
  readonly offlineAssets?: OfflineAssetsBridge;
  readonly focusableManager?: FocusableManagerModule;
  /** The views that react to a pointer. Only televisions that run the app as a page have one. */
  readonly pointerTargets?: PointerTargets;
  /** Shows outside the app which element has the focus, by its id. */
  readonly focusMirror?: (focusedId: string | null) => void;
  readonly pluginsManager?: PluginsManagerBridge;
  /** A page's player has no commands: it follows its properties. */
  readonly playerModule?: PlayerModule;
  /** The network interface of Samsung TVs. */
  readonly tizenNetwork?: TizenNetwork;
  /** The page's own storage on web TVs, which outlives the app's. */
  readonly pageStorage?: PageStorage;
  /** Loads a page anew, with its newest code. Returns false if its server does not answer, and changes nothing then. */
  restart?(): Promise<boolean>;
  /** The element of the page that has an id; only a browser has one. */
  pageElement?(id: string): Element | null;
  /** The address of a picture that is packaged with the app. */
  packagedImage(name: PackagedImage): string;
  /** Settings fixed when the app is built, such as the address of a back end. */
  readonly settings: Readonly<Record<string, string>>;
}

export type PackagedImage =
  | "tv_app_background"
  | "navbar_menu_btn_ui_builder"
  | "navbar_back_btn_ui_builder"
  | "navbar_logo"
  | "top_bar_drawer_toggle"
  | "feed_rn_back_button"
  | "top_bar_ic_launcher";

export type Unsubscribe = () => void;

export type ReadingDirection = "ltr" | "rtl";

export interface HostIdentity {
  readonly os: "ios" | "android" | "web" | "samsung_tv" | "lg_tv" | (string & {});
  /** Whether the device itself is a television. The device `web` is none, but `isTV()` counts it as one. */
  readonly isTV: boolean;
}

/** Constants are read at each use: some hosts change them while the app runs. */
export interface CommunicationModule {
  readonly constants: Record<string, unknown>;
  readonly initialProps: Record<string, unknown>;
  kiteframeEvent(name: string, payload: Record<string, unknown>): void;
}

export interface StorageChange {
  key: string;
  namespace: string;
  /** The stored text, or null once it is removed. */
  value: string | null;
}

/** What a native host sends as "storageChange" whenever it changes or removes a value by itself. */
export interface NativeStorageChange extends StorageChange {
  storage: "LocalStorage" | "SessionStorage";
}

/** Stores texts, each under a key in a namespace. */
export interface StorageModule {
  getItem(key: string, namespace: string): Promise<string | null>;
  setItem(key: string, value: string, namespace: string): Promise<boolean>;
  removeItem(key: string, namespace: string): Promise<boolean>;
  getAllItems(namespace: string): Promise<Record<string, string>>;
  /** Reports every change, also those that the host makes, so that readers may keep a value until then. */
  subscribe(listener: (change: StorageChange) => void): Unsubscribe;
}

/** Not every device has a keychain. */
export interface PersistentStorageModule extends StorageModule {
  getKeychainItem?(key: string, namespace: string): Promise<string | null>;
  setKeychainItem?(key: string, value: string, namespace: string): Promise<boolean>;
  removeKeychainItem?(key: string, namespace: string): Promise<boolean>;
}

/**
 * Every device reports Back as a key, phones included. An Android TV host sends all keys, arrows included, and keeps
 * them from the system, which would otherwise move a focus of its own.
 */
export interface RemoteKeyEvent {
  /** Android's key code. */
  keyCode: number;
  /** 0 for the press itself, then 1, 2, 3 while it is held. */
  repeat: number;
}

export interface DeviceEventMap {
  onTvKeyDown: RemoteKeyEvent;
  onTvKeyUp: RemoteKeyEvent;
  /** A finger touches the screen. Only pages report it, since work in the background delays their answer to a touch. */
  touch: null;
  /** A link that arrives while the app runs. Apple hosts have to send it, too. */
  handleOpenUrl: { url: string };
  /**
   * `physicalChange` is true when the viewer turned the device, and false when the app had the screen turned by
   * "allowedOrientationsForScreen". A host has to report that as well, after the turn, since the player resizes the
   * film then.
   */
  orientationChange: { fromOrientation: number; toOrientation: number; physicalChange: boolean };
}

export interface DeviceEvents {
  subscribe<Name extends keyof DeviceEventMap>(
    name: Name,
    listener: (event: DeviceEventMap[Name]) => void,
  ): Unsubscribe;
}

export interface BackHandlers {
  /** Handlers run from the newest to the oldest, until one returns true. */
  add(handler: () => boolean): Unsubscribe;
  /** Returns whether a handler returned true. */
  emit(): boolean;
}

export type AppStateName = "active" | "inactive" | "background";

export interface AppStateService {
  readonly current: AppStateName;
  subscribe(listener: (state: AppStateName) => void): Unsubscribe;
}

export interface LinkService {
  getInitialUrl(): Promise<string | null>;
  canOpen(url: string): Promise<boolean>;
  /** Fails for an address that no app opens, and for one that would run script. */
  open(url: string): Promise<void>;
}

export interface ConnectionReport {
  type: string;
  isConnected: boolean | null;
  isInternetReachable: boolean | null;
  /** Null while the connection is unknown, and an empty record when there is none. */
  details: Record<string, unknown> | null;
}

export interface NetworkService {
  /** Checks now whether the network still works, and reports what has changed. */
  test(): void;
  subscribe(listener: (report: ConnectionReport) => void): Unsubscribe;
}

export interface DialogButton {
  text: string;
  style?: "cancel" | "default" | "destructive";
  onPress?: () => void;
}

export interface AlertOptions {
  /** False when only a button may close the dialog; otherwise Back closes it, too. */
  cancelable?: boolean;
}

export interface ShareContent {
  title?: string;
  message?: string;
  url?: string;
}

export interface Dialogs {
  alert(title: string, message: string, buttons?: DialogButton[], options?: AlertOptions): void;
  share(content: ShareContent): Promise<boolean>;
}

export interface AppRegistry {
  registerComponent(name: string, getComponent: () => ComponentType): void;
  runApplication(name: string, parameters: { rootTag: Element; initialProps?: object }): void;
}

/** Errors that no code has caught. */
export interface UncaughtErrors {
  subscribe(listener: (error: unknown) => void): Unsubscribe;
}

export interface AnalyticsBridge {
  postEvent(name: string, payload: Record<string, unknown> | null): void;
  postTimedEvent?(name: string, payload: Record<string, unknown> | null): void;
  endTimedEvent?(name: string, payload: Record<string, unknown> | null): void;
  setPlugins?(...plugins: unknown[]): void;
}

export interface ProfilerBridge {
  updateTimer(kind: string, id: string, milliseconds: number): void;
}

export interface EventBusBridge {
  postEvent(event: Record<string, unknown>): void;
}

export type ConfigurationPart =
  "remoteConfigurations" | "pluginConfigurations" | "cellStyles" | "layout" | "pipesEndpoints";

export interface AppLoaderBridge {
  getFile(part: ConfigurationPart, options: null): Promise<string>;
  switchLayout(layoutId: string, options: null): Promise<unknown>;
}

export interface OfflineAssetsBridge {
  getFilesDirectory(): Promise<string>;
  storeFiles(
    files: { file: string; url: string }[],
    options: { abortOnFail: boolean },
  ): Promise<Record<string, boolean> | Record<string, boolean>[]>;
  delete(path: string): Promise<unknown>;
}

/** Moves the system's own focus on Apple TV. */
export interface FocusableManagerModule {
  forceFocus(groupId: string, itemId: string, done: () => void): void;
  setPreferredFocus(groupId: string, itemId: string): void;
}

export interface PointerTarget {
  /** Moves the focus to the target. A click has an effect only when this returns true. */
  takePointer(): boolean;
}

export interface PointerTargets {
  set(view: object, target: PointerTarget): void;
}

/** Switches the host's own plugins; each operation answers whether it has succeeded. */
export interface PluginsManagerBridge {
  enablePlugin(id: string): Promise<unknown>;
  disablePlugin(id: string): Promise<unknown>;
  enableAllPlugins(options: unknown): Promise<unknown>;
  disableAllPlugins(options: unknown): Promise<unknown>;
  /** Older hosts lack this function; the app then reads the status that they store. */
  isPluginEnabled?(id: string): Promise<unknown>;
}

export interface TizenNetwork {
  readonly NetworkState?: Record<string, unknown>;
  addNetworkStateChangeListener(listener: (state: unknown) => void): number;
  removeNetworkStateChangeListener(id: number): void;
}

export interface PageStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
}
