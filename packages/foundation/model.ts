import type {
  CellStyles,
  ContentTypeMap,
  LayoutScreen,
  PipesEndpoint,
  PluginConfigurationRecord,
  RemoteConfigurations,
  RuntimeConfigurationUrls,
} from "@sunvale/config/formats";
import type { ComponentType } from "react";

// Feeds

export interface MediaItem {
  type?: string;
  key?: string;
  src?: string;
}

export interface MediaGroup {
  type: string;
  media_item: MediaItem[];
}

export interface FeedEntry {
  id?: string | number;
  title?: string;
  summary?: string;
  type?: { value?: string };
  content?: { src?: string; type?: string; rel?: string };
  link?: { href?: string; rel?: string; type?: string };
  media_group?: MediaGroup[];
  extensions?: Record<string, unknown>;
  screen_type?: string;
  [member: string]: unknown;
}

export interface Feed extends FeedEntry {
  entry?: FeedEntry[];
  /** The address of the next page. */
  next?: string;
}

export interface OrvoPipesData {
  url?: string;
  loading: boolean;
  data: Feed | null;
  error?: unknown;
  riverId?: string;
}

// Plugins

export interface PluginRecord {
  name: string;
  identifier: string;
  type: string;
  /** The plugin object: a component, or a record of the operations that the plugin offers. */
  module: unknown;
  configuration?: unknown;
  /** Gives way to another plugin of its identifier. */
  default?: boolean;
  /** Start-up hooks: the river that draws the hook. */
  screen_id?: string;
  call_type?: "startup";
}

export type PluginList = readonly PluginRecord[];

// Store

export interface AppStateSlice {
  appReady: boolean;
  appLaunched: boolean;
  appState: {
    isAvailable: boolean | null;
    currentState: string | null;
    nextState: string | null;
    eventType: string | null;
  };
}

export interface AppData {
  layoutVersion?: string;
  rivers_configuration_id?: string;
  languageCode?: string;
  languageLocale?: string;
  countryCode?: string;
  countryLocale?: string;
  locale?: string;
  is_rtl?: boolean;
  isTabletPortrait?: boolean;
  version_name?: string;
  build_version?: string;
  version_id?: string;
  sdk_version?: string;
  bundleIdentifier?: string;
  store?: string;
  uuid?: string;
  platform?: string;
  app_family_id?: string;
  signedDeviceInfoToken?: string;
  [name: string]: unknown;
}

export type Rivers = Record<string, LayoutScreen>;
export type ComponentsByName = Record<string, unknown>;
export type FeedSlice = Record<string, OrvoPipesData>;

export interface StoreState {
  styles: Record<string, unknown>;
  rivers: Rivers;
  /** The core plugins come first. */
  plugins: PluginList;
  components: ComponentsByName;
  pipesEndpoints: Record<string, PipesEndpoint> | null;
  contentTypes: ContentTypeMap | null;
  cellStyles: CellStyles;
  appSettings: { runtimeConfigurationUrls?: RuntimeConfigurationUrls };
  localizations: Record<string, unknown>;
  pluginConfigurations: Record<string, PluginConfigurationRecord>;
  remoteConfigurations: RemoteConfigurations;
  orvoPipes: FeedSlice;
  appState: AppStateSlice;
  appData: AppData;
}

export interface StoreAction<Payload = unknown, Meta = unknown> {
  type: string;
  payload?: Payload;
  meta?: Meta;
}

// Navigation

export interface RouteSegment {
  screenType: string;
  screenId: string;
}

/** What draws a screen: a river, a hook plugin's record, or the bare pair of a route that names no river. */
export interface TargetScreen extends Partial<LayoutScreen> {
  screenType?: string;
  screenId?: string;
  identifier?: string;
}

/** Whatever opens a screen: a feed entry, a river, a menu item, or the data of a hook's screen. */
export interface NavigationItem {
  id?: string | number;
  title?: string;
  type?: string | { value?: string };
  screen_type?: string;
  link?: FeedEntry["link"];
  content?: FeedEntry["content"];
  extensions?: Record<string, unknown>;
  /** Where the navigation leads, once it knows. */
  targetScreen?: TargetScreen;
}

export interface ScreenState {
  screen?: TargetScreen;
  entry?: NavigationItem;
  nested?: { screen: TargetScreen; entry: NavigationItem };
}

export type StackAction = "PUSH" | "REPLACE" | "POP" | "OPEN_VIDEO_MODAL";

export interface NavigationStackEntry {
  key: string;
  action: StackAction;
  route: string;
  state: ScreenState;
}

export type VideoModalMode = "MAXIMIZED" | "MINIMIZED" | "FULLSCREEN";

export interface VideoModalState {
  visible: boolean;
  mode: VideoModalMode;
  item: NavigationItem | null;
  playNextPercentsOfComplete: number | null;
  playNextItem: NavigationItem | null;
  playNextItemUrl: string | null;
}

export interface ModalState {
  visible: boolean;
  screen: unknown;
  options: Record<string, unknown>;
  props: Record<string, unknown>;
}

export interface NavigationOptions {
  mode?: VideoModalMode;
  [name: string]: unknown;
}

/** The one navigation object that every screen reads with `useNavigation`. */
export interface Navigator {
  activeRiver: LayoutScreen | undefined;
  currentRoute: string;
  previousAction: StackAction | undefined;
  isNavBarVisible: boolean;
  isBottomBarVisible: boolean;
  screenTitle: string | null;
  screenSummary: string | null;
  showNavBar(): void;
  hideNavBar(): void;
  showBottomBar(): void;
  hideBottomBar(): void;
  setScreenTitle(title: string | null): void;
  setScreenSummary(summary: string | null): void;
  push(item: NavigationItem, options?: NavigationOptions): void;
  replace(item: NavigationItem, options?: NavigationOptions): void;
  replaceTop(item: NavigationItem, options?: NavigationOptions): void;
  setNestedScreenContent(entry: NavigationItem, screenId: string): void;
  goHome(preferOffline?: boolean): void;
  canGoBack(useLatest?: boolean): boolean;
  goBack(goHomeIfCannot?: boolean, useLatestStack?: boolean, toFirst?: boolean): void;
  routeData(): Record<string, unknown>;
  screenData: Record<string, unknown>;
  data: ScreenState | null;
  getNestedEntry(): NavigationItem | null;
  key: string;
  modalData: ScreenState | null;
  openModal(modal: {
    item: unknown;
    options?: Record<string, unknown>;
    props?: Record<string, unknown>;
  }): void;
  dismissModal(): void;
  modalState: ModalState;
  openModalBottomSheet(sheet: {
    ModalBottomSheetContent: ComponentType<never>;
    modalBottomSheetContentProps?: Record<string, unknown>;
    options?: Record<string, unknown>;
    props?: Record<string, unknown>;
  }): void;
  closeModalBottomSheet(): void;
  videoModalState: VideoModalState;
  openVideoModal(entry: NavigationItem, options?: NavigationOptions): void;
  closeVideoModal(): void;
  fullscreenVideoModal(): void;
  maximiseVideoModal(): void;
  minimiseVideoModal(): void;
  isVideoModalDocked(): boolean;
  setVideoModalItem(item: NavigationItem | null): void;
  setPlayNextPercentsOfComplete(value: number): void;
  resetPlayNextPercentsOfComplete(): void;
  setPlayNextItem(item: NavigationItem): void;
  resetPlayNextItem(): void;
  startUpHooks: PluginRecord[] | false;
  getStack(): NavigationStackEntry[];
  /** Home could not be opened, and there is nothing else to show; `goHome` tries again. */
  isHomeUnavailable: boolean;
}

// Hooks of screens

export const HOOKS_EVENTS = {
  PENDING: "pending",
  START: "start",
  START_BACKGROUND_HOOK: "startBackgroundHook",
  PRESENT_SCREEN_HOOK: "presentScreenHook",
  ERROR: "error",
  CANCEL: "cancel",
  SUCCESS: "success",
  COMPLETE: "complete",
} as const;

export type HookEventName = (typeof HOOKS_EVENTS)[keyof typeof HOOKS_EVENTS];

export const HOOKS_TYPE = { POSTLOAD: "postload_plugins", PRELOAD: "preload_plugins" } as const;
export const HOOKS_TRANSITION_TYPE = { PUSH: "push", MODAL: "modal" } as const;

/** A fresh copy of the plugin's record for one run; the stored record is never written to. */
export interface RunningHook extends PluginRecord {
  screen_id?: string;
  id?: string;
  data?: LayoutScreen["data"];
  general?: LayoutScreen["general"];
  lastHook: boolean;
  isModalHook(): boolean;
  getModalContainer(): unknown;
}

export interface HookResult {
  success: boolean;
  payload?: unknown;
  error?: unknown;
  cancelled?: boolean;
  callback?: () => void;
}

export interface HookEvent {
  hookPlugin?: RunningHook;
  route?: string;
  payload?: unknown;
  error?: unknown;
  callback?: (result?: HookResult) => void;
}

export type HookDisposer = (options?: { disposeAll?: boolean }) => void;
export type HookEventHandler = (event: HookEvent, disposer: HookDisposer) => void;
