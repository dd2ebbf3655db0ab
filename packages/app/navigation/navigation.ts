import type { PluginConfigurationRecord } from "@sunvale/config/formats";
import type {
  NavigationItem,
  NavigationOptions,
  ScreenState,
} from "@sunvale/foundation/navigation/model";
import { type MappedContentTypes, usesVideoModal } from "@sunvale/foundation/navigation/routes";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import type { Rivers } from "@sunvale/foundation/store/model";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { isTV } from "@sunvale/host/platform";
import { createHookGate } from "./hooks/hookGate";
import { getStartUpHooks, isPlayerScreen } from "./hooks/plannedHooks";
import { navigatorLogger } from "./logger";
import { createModal } from "./modal";
import * as actions from "./navigationActions";
import type { NavigationState } from "./navigationState";
import { createNavigationStore, type NavigationObserver } from "./navigationStore";
import { homeRiverSelector, isHookRoute, screensOf } from "./selectors";
import { getNavigationTarget, getTargetScreen, legacyScreenData, openExternalUrl } from "./target";

/** Of several requests within this time, only the last one opens a screen. */
const NAVIGATION_DEBOUNCE = 200;

export interface NavigationSources {
  layoutVersion: string;
  rivers: Rivers;
  plugins: PluginList;
  pluginConfigurations: Record<string, PluginConfigurationRecord>;
  contentTypes: MappedContentTypes;
  isOnline: boolean;
}

/** Decides whether a screen may open without a network, and tells the viewer if it may not. */
export interface OfflineGuard {
  isAllowed?: (item: NavigationItem, action: OpeningAction) => boolean;
  alert?: (retry: () => void) => void;
}

export type OpeningAction = "PUSH" | "REPLACE" | "REPLACE_TOP";

interface Request {
  item: NavigationItem;
  action: OpeningAction;
  options: NavigationOptions;
  /** The viewer has pressed Back, which leads home. */
  isStepBack?: boolean;
}

const openWith = {
  PUSH: actions.push,
  REPLACE: actions.replace,
  REPLACE_TOP: actions.setReplaceTop,
} as const;

const playNextUrl = ({ extensions }: NavigationItem) => {
  const url = extensions?.play_next_feed_url;
  return typeof url === "string" && url ? url : null;
};

export type Navigation = ReturnType<typeof createNavigation>;

/** The app's navigation, without any drawing. */
export function createNavigation(
  initialSources: NavigationSources,
  { onRequest, ...observer }: NavigationObserver & { onRequest?: () => void } = {},
) {
  let sources = initialSources;
  const markStartUpHooks = () =>
    getStartUpHooks(sources.pluginConfigurations, sources.plugins, sources.rivers);
  const store = createNavigationStore(markStartUpHooks(), observer);
  const { dispatch } = store;
  const getState = () => store.get().navigation;
  const screens = () => screensOf(getState().stack.mainStack);
  const modal = createModal(store);
  const offline: OfflineGuard = {};

  let isRequested = false;
  let latest: Request | undefined;
  let afterHome: Request | null = null;

  const gate = createHookGate({
    store,
    modal,
    isRequested: () => isRequested,
    goHome: () => goHome(),
    onEnd() {
      const next = afterHome;
      afterHome = null;
      if (next) open(next);
    },
  });

  const openVideoModal = (entry: NavigationItem, options: NavigationOptions = {}) => {
    const { rivers, contentTypes } = sources;
    const screen = getTargetScreen({ entry, rivers, contentTypes });
    dispatch(actions.setVideoModalOpen(entry, options, screen));
  };

  const open = (request: Request) => {
    latest = request;
    const { item, action, options } = request;
    const { contentTypes, layoutVersion, rivers } = sources;
    const below = screens().at(-1);
    const prefix = action === "REPLACE" ? "" : (below?.route ?? "");
    const target = getNavigationTarget(item, prefix, contentTypes, layoutVersion, rivers);

    const { visible, mode } = getState().options.videoModal;
    const followWith = () => dispatch(actions.setPlayNextItemUrl(playNextUrl(item)));
    // What follows an open film changes only when another film opens.
    if (!visible && !isPlayerScreen(below?.state.screen)) followWith();

    const { onRefused } = options;
    if (target.externalUrl !== undefined) {
      onRefused?.();
      return openExternalUrl(target.externalUrl);
    }
    const { targetRoute, screen, entry } = target;
    if (!targetRoute || !screen) {
      onRefused?.();
      const message = "Cannot resolve navigation target";
      return navigatorLogger.warning({ message, data: { item, action, options } });
    }
    if (offline.isAllowed?.(item, action) === false) {
      onRefused?.();
      return offline.alert?.(() => navigate({ item, action, options: {} }));
    }
    const isFilm =
      entry !== undefined && getBoolFromConfigValue(usesVideoModal(entry, rivers, contentTypes));
    if (isFilm) {
      followWith();
      return openVideoModal(entry, options);
    }
    if (visible && mode !== "MINIMIZED") dispatch(actions.setVideoModalMinimized());

    const show = (shown: ScreenState) => {
      if (isPlayerScreen(screen)) followWith();
      dispatch(openWith[action](targetRoute, shown));
    };
    // A newer navigation replaces an older one, even while the older one's hooks are running.
    gate.giveUp();
    if (!sources.isOnline && !isTV()) return show({ screen, entry });
    gate.start({
      targetScreen: screen,
      rivers,
      plugins: sources.plugins,
      // Whoever opens a screen of the layout may add to its record, for example a callback.
      payload: { ...item, ...legacyScreenData({ screen, entry }) },
      leadsHome: homeRiverSelector(sources)?.id === screen.id,
      open: (left) => show({ screen, entry: left }),
      onRefused,
    });
  };

  const isStarting = () => {
    const { hooks } = store.get();
    return hooks.stage === "unseen" && hooks.leadsHome && screens().length === 0;
  };

  let opening: ReturnType<typeof setTimeout> | undefined;
  const openLater = (request: Request) => {
    clearTimeout(opening);
    opening = setTimeout(() => {
      isRequested = false;
      // A link that arrives while home's own hooks run opens above home, not instead of it.
      if (isStarting()) afterHome = request;
      else open(request);
      gate.settle();
    }, NAVIGATION_DEBOUNCE);
  };

  const navigate = (request: Request) => {
    onRequest?.();
    // The screen that was requested before does not open any more.
    if (isRequested && latest?.item.id !== request.item.id) latest?.options.onRefused?.();
    isRequested = true;
    latest = request;
    openLater(request);
  };

  const findHome = (preferOffline: boolean) => {
    const { rivers, isOnline } = sources;
    const isOffline = preferOffline && !isOnline && !isTV();
    const offlineHome =
      isOffline && Object.values(rivers).find(({ home_offline }) => home_offline === true);
    return offlineHome || homeRiverSelector(sources);
  };

  const goHome = (preferOffline = false) => {
    const item = findHome(preferOffline);
    if (item) navigate({ item, action: "REPLACE", options: {}, isStepBack: true });
    else if (screens().length === 0) gate.missHome();
  };

  /** Opens home at once, without cancelling a link that is about to open. */
  const launch = () => {
    // If home could not open, it is tried again only when the viewer asks for it.
    if (store.get().hooks.stage !== "idle") return;
    const item = findHome(true);
    if (item) open({ item, action: "REPLACE", options: {} });
    else gate.missHome();
  };

  /** The caller's state may be older than the latest one, so the shorter stack counts. */
  const canGoBack = (drawn: NavigationState, counted = drawn) =>
    Math.min(screensOf(drawn.stack.mainStack).length, counted.stack.mainStack.length) > 1;

  /** Cancels the screen that is about to open. */
  const forgetRequest = () => {
    clearTimeout(opening);
    isRequested = false;
    gate.giveUp();
  };

  /** Closes the film in the modal, and cancels the one that is about to follow it. */
  const closeVideoModal = () => {
    if (isRequested && latest?.action === "REPLACE_TOP" && latest.options.mode) {
      clearTimeout(opening);
      isRequested = false;
      gate.settle();
    }
    dispatch(actions.setVideoModalClose());
  };

  /** Cancels the request for a screen while the previous one is still shown; returns whether there was a request. */
  const takeBack = (): boolean => {
    const { hooks, navigation } = store.get();
    const isOpening = isRequested || hooks.stage === "unseen";
    const isScreen = screens().length > 0 && !isHookRoute(navigation.location.pathname);
    if (!isOpening || !isScreen || !latest) return false;
    if (latest.action === "REPLACE_TOP" || latest.isStepBack) return false;
    forgetRequest();
    latest.options.onRefused?.();
    return true;
  };

  const goBack = (
    drawn: NavigationState,
    { goHomeIfCannot = true, toFirst = false, counted = drawn } = {},
  ) => {
    if (goHomeIfCannot && !canGoBack(drawn, counted)) return goHome();
    const shown = getState().location.key;
    const first = toFirst ? counted.stack.mainStack[0] : undefined;
    dispatch(first ? actions.back({ route: first.route, state: first.state }) : actions.back());
    const isHeldBack = store.get().hooks.stage === "unseen" && screens().length > 0;
    // A viewer who goes back no longer wants the screen that was about to open.
    if (isHeldBack || getState().location.key !== shown) forgetRequest();
  };

  return {
    store,
    offline,
    modal,
    getState,
    getSources: () => sources,
    navigate,
    launch,
    goHome,
    takeBack,
    goBack,
    canGoBack,
    openVideoModal,
    closeVideoModal,
    setSources(next: NavigationSources) {
      const { pluginConfigurations, plugins, rivers } = sources;
      sources = next;
      const isMarked =
        next.pluginConfigurations === pluginConfigurations &&
        next.plugins === plugins &&
        next.rivers === rivers;
      // A fresh configuration brings new records, in which the start-up hooks have to be marked again.
      if (!isMarked) markStartUpHooks();
    },
    dispose() {
      clearTimeout(opening);
      gate.giveUp();
    },
  };
}
