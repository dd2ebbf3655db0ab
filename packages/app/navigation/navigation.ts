import type { PluginConfigurationRecord } from "@sunvale/config/formats";
import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventHandler,
  type ModalState,
  type NavigationItem,
  type NavigationOptions,
  type PluginList,
  type PluginRecord,
  type Rivers,
  type ScreenState,
  type TargetScreen,
} from "@sunvale/foundation/model";
import { type MappedContentTypes, usesVideoModal } from "@sunvale/foundation/navigation/routes";
import { isTV } from "@sunvale/host/platform";
import debounce from "lodash/debounce";
import { type HookRun, HooksManager } from "./hooksManager";
import { navigatorLogger } from "./logger";
import * as actions from "./navigationState";
import { homeRiverSelector } from "./selectors";
import { getStartUpHooks } from "./startUpHooks";
import { getNavigationTarget, getTargetScreen, legacyScreenData, openExternalUrl } from "./target";

/** Of requests that come closer together than this, only the last one opens a screen. */
const NAVIGATION_DEBOUNCE = 200;

export interface NavigationSources {
  layoutVersion: string;
  rivers: Rivers;
  plugins: PluginList;
  pluginConfigurations: Record<string, PluginConfigurationRecord>;
  contentTypes: MappedContentTypes;
  isOnline: boolean;
}

/** What the offline experience says about a screen, and how it tells the viewer. */
export interface OfflineGuard {
  isAllowed?: (item: NavigationItem, action: OpeningAction) => boolean;
  alert?: (retry: () => void) => void;
}

export type OpeningAction = "PUSH" | "REPLACE" | "REPLACE_TOP";

interface Request {
  item: NavigationItem;
  action: OpeningAction;
  options: NavigationOptions;
}

const openWith = {
  PUSH: actions.push,
  REPLACE: actions.replace,
  REPLACE_TOP: actions.setReplaceTop,
} as const;

export const closedModal: ModalState = { visible: false, screen: null, options: {}, props: {} };

export type Navigation = ReturnType<typeof createNavigation>;

/** Where the app is and how it gets elsewhere, apart from any drawing. */
export function createNavigation(
  initialSources: NavigationSources,
  { onLeave = () => {} }: { onLeave?: () => void } = {},
) {
  let sources = initialSources;
  let state = actions.initialState;
  let modal = closedModal;
  let startUpHooks = getStartUpHooks(sources.pluginConfigurations, sources.plugins, sources.rivers);
  let isHomeUnavailable = false;
  let version = 0;
  const offline: OfflineGuard = {};
  const listeners = new Set<() => void>();

  /** The hook run of the navigation under way. */
  let running: { run: HookRun; isLaunch: boolean; presents: boolean } | null = null;
  let isWaiting = false;
  let afterLaunch: Request | null = null;

  const changed = () => {
    version += 1;
    for (const listener of [...listeners]) listener();
  };

  const dispatch = (action: actions.NavigationAction) => {
    const next = actions.navigationReducer(state, action);
    if (next === state) return;
    const leaves = next.location.pathname !== state.location.pathname;
    state = next;
    if (leaves) onLeave();
    changed();
  };

  const setModal = (next: ModalState) => {
    if (next === modal) return;
    modal = next;
    changed();
  };

  const setHomeUnavailable = (unavailable: boolean) => {
    if (unavailable === isHomeUnavailable) return;
    isHomeUnavailable = unavailable;
    changed();
  };

  const setStartUpHooks = (hooks: PluginRecord[] | false) => {
    if (hooks === startUpHooks) return;
    startUpHooks = hooks;
    changed();
  };

  const openModal = ({
    item,
    options = {},
    props = {},
  }: {
    item: unknown;
    options?: Record<string, unknown>;
    props?: Record<string, unknown>;
  }) => {
    const opened: ModalState = {
      visible: true,
      screen: item,
      props,
      options: {
        animated: true,
        animationType: "slide",
        onShow: () => {},
        presentationStyle: "overFullScreen",
        transparent: true,
        ...options,
        // A modal that fades out late must not close the one that followed it.
        onDismiss: () => modal === opened && dismissModal(),
        onRequestClose: () => dismissModal(),
      },
    };
    setModal(opened);
  };
  const dismissModal = () => setModal(closedModal);

  const openVideoModal = (entry: NavigationItem, options: NavigationOptions = {}) => {
    const { rivers, contentTypes } = sources;
    dispatch(
      actions.setVideoModalOpen(entry, options, getTargetScreen({ entry, rivers, contentTypes })),
    );
  };

  const abandonRun = () => {
    running?.run.abandon();
    running = null;
  };

  const open = ({ item, action, options }: Request, isLaunch = false) => {
    const { contentTypes, layoutVersion, rivers, plugins } = sources;
    const prefix = action === "REPLACE" ? "" : state.location.pathname;
    const target = getNavigationTarget(item, prefix, contentTypes, layoutVersion, rivers);
    const nextUrl = item.extensions?.play_next_feed_url;
    dispatch(actions.setPlayNextItemUrl(typeof nextUrl === "string" && nextUrl ? nextUrl : null));

    if (target.externalUrl !== undefined) return openExternalUrl(target.externalUrl);
    const { targetRoute, screen, entry } = target;
    if (!targetRoute || !screen) {
      navigatorLogger.warning({
        message: "Cannot resolve navigation target",
        data: { item, action, options },
      });
      return;
    }
    if (offline.isAllowed?.(item, action) === false) {
      return offline.alert?.(() => navigate({ item, action, options: {} }));
    }
    if (entry && usesVideoModal(entry, rivers, contentTypes)) return openVideoModal(entry, options);
    const { visible, mode } = state.options.videoModal;
    if (visible && mode !== "MINIMIZED") dispatch(actions.setVideoModalMinimized());

    const show = (shown: ScreenState) => {
      dispatch(openWith[action](targetRoute, shown));
      setHomeUnavailable(false);
    };
    if (!sources.isOnline && !isTV()) return show({ screen, entry });

    // A newer navigation wins over one whose hooks still work unseen.
    if (!running?.presents || action === "REPLACE") abandonRun();
    const run = HooksManager({
      targetScreen: screen,
      rivers,
      plugins,
      startUpHooksData: { startUpHooks, setStartUpHooks },
    });
    const current = { run, isLaunch, presents: false };
    running = current;
    followHooks(current, screen, show);
    run.handleHooks(legacyScreenData({ screen, entry }));
  };

  const followHooks = (
    current: { run: HookRun; isLaunch: boolean; presents: boolean },
    screen: TargetScreen,
    show: (shown: ScreenState) => void,
  ) => {
    const leadsHome = homeRiverSelector(sources)?.id === screen.id;
    const end = () => {
      if (running === current) running = null;
      const next = afterLaunch;
      afterLaunch = null;
      if (next) open(next);
    };

    /** Leaves the hook's own screen; one that never showed has nothing to leave. */
    const leave = ({ hookPlugin, route }: HookEvent, hasFailed: boolean) => {
      if (hookPlugin?.isModalHook()) return dismissModal();
      const isShown = state.location.pathname === route;
      const hasScreen = state.stack.mainStack.some((entry) => !entry.route.includes("/hooks/"));
      if (leadsHome && !hasScreen && (hasFailed || !isShown)) return setHomeUnavailable(true);
      if (!isShown || isWaiting) return;
      // Going home from here would run the same hook again.
      if (leadsHome && hasScreen) dispatch(actions.back());
      else goBack(state);
    };

    const present: HookEventHandler = ({ hookPlugin, route = "", payload }, dispose) => {
      current.presents = true;
      if (hookPlugin?.lastHook) dispose();
      if (hookPlugin?.isModalHook()) {
        openModal({
          item: payload,
          props: { screenType: "hooks" },
          options: { ModalContainer: hookPlugin.getModalContainer() },
        });
      } else {
        dispatch(actions.push(route, { entry: toItem(payload), screen: hookPlugin }));
      }
    };
    const fail: HookEventHandler = (event, dispose) => {
      navigatorLogger.error({
        message: "A hook of the screen failed",
        data: { error: event.error },
      });
      if (event.hookPlugin?.lastHook) dispose();
      leave(event, true);
      event.callback?.();
      end();
    };
    const cancel: HookEventHandler = (event, dispose) => {
      if (event.hookPlugin?.lastHook) dispose();
      leave(event, false);
      end();
    };
    const succeed: HookEventHandler = ({ hookPlugin, callback }) => {
      callback?.();
      if (hookPlugin?.isModalHook()) dismissModal();
    };
    const complete: HookEventHandler = ({ payload, callback }, dispose) => {
      dispose({ disposeAll: true });
      setStartUpHooks(false);
      show({ screen, entry: toItem(payload) });
      callback?.();
      end();
    };

    current.run
      .on(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, present)
      .on(HOOKS_EVENTS.ERROR, fail)
      .on(HOOKS_EVENTS.CANCEL, cancel)
      .on(HOOKS_EVENTS.SUCCESS, succeed)
      .on(HOOKS_EVENTS.COMPLETE, complete);
  };

  const openLater = debounce((request: Request) => {
    isWaiting = false;
    // A link that arrives while home's own hooks run opens above home, not instead of it.
    if (running?.isLaunch && !running.presents) afterLaunch = request;
    else open(request);
  }, NAVIGATION_DEBOUNCE);

  const navigate = (request: Request) => {
    isWaiting = true;
    openLater(request);
  };

  const homeRiver = (preferOffline: boolean) => {
    const { rivers, isOnline } = sources;
    const offlineHome =
      preferOffline && isOnline === false && !isTV()
        ? Object.values(rivers).find(({ home_offline }) => home_offline === true)
        : undefined;
    return offlineHome ?? homeRiverSelector(sources);
  };

  const goHome = (preferOffline = false) => {
    const item = homeRiver(preferOffline);
    if (item) navigate({ item, action: "REPLACE", options: {} });
    else setHomeUnavailable(true);
  };

  /** The first move happens at once, and drops no link that waits already. */
  const launch = () => {
    const item = homeRiver(true);
    if (item) open({ item, action: "REPLACE", options: {} }, true);
    else setHomeUnavailable(true);
  };

  /** Hook screens are nothing to go back to. A reader may still hold an older state than the latest. */
  const canGoBack = (drawn: actions.NavigationState, counted = drawn) => {
    const screens = drawn.stack.mainStack.filter(({ route }) => !route.includes("/hooks"));
    return Math.min(screens.length, counted.stack.mainStack.length) > 1;
  };

  const goBack = (
    drawn: actions.NavigationState,
    { goHomeIfCannot = true, toFirst = false, counted = drawn } = {},
  ) => {
    if (running && !running.presents) abandonRun();
    if (goHomeIfCannot && !canGoBack(drawn, counted)) return goHome();
    const first = toFirst ? counted.stack.mainStack[0] : undefined;
    dispatch(first ? actions.back({ route: first.route, state: first.state }) : actions.back());
  };

  return {
    offline,
    dispatch,
    navigate,
    launch,
    goHome,
    goBack,
    canGoBack,
    openModal,
    dismissModal,
    openVideoModal,
    getState: () => state,
    getSources: () => sources,
    getModal: () => modal,
    getStartUpHooks: () => startUpHooks,
    isHomeUnavailable: () => isHomeUnavailable,
    getVersion: () => version,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    /** The start-up hooks' records are marked again on the records that a fresh configuration brings. */
    setSources(next: NavigationSources) {
      const { pluginConfigurations, plugins, rivers } = sources;
      const isMarked =
        next.pluginConfigurations === pluginConfigurations &&
        next.plugins === plugins &&
        next.rivers === rivers;
      sources = next;
      if (!isMarked) getStartUpHooks(next.pluginConfigurations, next.plugins, next.rivers);
    },
    dispose() {
      openLater.cancel();
      abandonRun();
    },
  };
}

const toItem = (payload: unknown): NavigationItem | undefined =>
  typeof payload === "object" && payload !== null ? payload : undefined;
