import type { LayoutScreen } from "@sunvale/config/formats";
import type { ComponentType } from "react";
import type { FeedEntry } from "../pipes/model";
import type { PluginRecord } from "../plugins/model";

export interface RouteSegment {
  screenType: string;
  screenId: string;
}

/** The record of a screen: a river, a hook plugin's record, or only the type and id of a route that names no river. */
export interface TargetScreen extends Partial<LayoutScreen> {
  screenType?: string;
  screenId?: string;
  identifier?: string;
}

/** An item that opens a screen: a feed entry, a river, a menu item, or the data of a hook's screen. */
export interface NavigationItem {
  id?: string | number;
  title?: string;
  type?: string | { value?: string };
  screen_type?: string;
  link?: FeedEntry["link"];
  content?: FeedEntry["content"];
  extensions?: Record<string, unknown>;
  /** The screen that the navigation opens, once it is known. */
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
  playNextItem: NavigationItem | null;
  playNextItemUrl: string | null;
  /** The value when it is read; `usePlayNextPercentsOfComplete` also draws its changes. */
  readonly playNextPercentsOfComplete?: number | null;
}

export interface ModalState {
  visible: boolean;
  screen: unknown;
  options: Record<string, unknown>;
  props: Record<string, unknown>;
}

export interface NavigationOptions {
  mode?: VideoModalMode;
  /** Called if the screen does not open, so that the viewer stays on the current one. */
  onRefused?: () => void;
  [name: string]: unknown;
}

/** The navigation object that all screens read with `useNavigation`. */
export interface Navigator {
  activeRiver: LayoutScreen | undefined;
  currentRoute: string;
  previousAction: StackAction | undefined;
  isNavBarVisible: boolean;
  /** True unless a plugin from outside has called `hideBottomBar`; the app itself never does. */
  isBottomBarVisible: boolean;
  screenTitle: string | null;
  screenSummary: string | null;
  showNavBar(): void;
  hideNavBar(): void;
  showBottomBar(): void;
  hideBottomBar(): void;
  setScreenTitle(title: string | null): void;
  setScreenSummary(summary: string | null): void;
  /** Opens a screen above the others. Back returns to the one below. */
  push(item: NavigationItem, options?: NavigationOptions): void;
  /** Opens a screen in place of all others, as the menu does. */
  replace(item: NavigationItem, options?: NavigationOptions): void;
  /** Opens a screen in place of the one on view. */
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
  /** Read with `usePlayNextPercentsOfComplete`. */
  setPlayNextPercentsOfComplete(value: number): void;
  resetPlayNextPercentsOfComplete(): void;
  setPlayNextItem(item: NavigationItem): void;
  resetPlayNextItem(): void;
  startUpHooks: PluginRecord[] | false;
  getStack(): NavigationStackEntry[];
  /** A hook that is shown before home, where Back leaves the app, or an error. `goHome` tries again. */
  inPlaceOfHome: "hook" | "error" | null;
}
