import { isRecord } from "@sunvale/config/values/isRecord";
import {
  HOOKS_EVENTS,
  HOOKS_TRANSITION_TYPE,
  type HookEvent,
  type HookEventHandler,
} from "@sunvale/foundation/navigation/hookModel";
import type {
  NavigationItem,
  ScreenState,
  TargetScreen,
} from "@sunvale/foundation/navigation/model";
import { navigatorLogger } from "../logger";
import type { Modal } from "../modal";
import { back, push } from "../navigationActions";
import { type NavigationStore, screensOf } from "../navigationStore";
import type { HookRun } from "./hooksManager";

/** The hooks of one navigation, as long as they run. */
export interface RunningHooks {
  run: HookRun;
  isLaunch: boolean;
  /** How the viewer sees one of them, if at all. */
  presents: "push" | "modal" | null;
}

interface Surroundings {
  store: NavigationStore;
  modal: Modal;
  /** Whether the target is the home screen. */
  leadsHome: boolean;
  target: TargetScreen;
  show: (shown: ScreenState) => void;
  /** Another screen has been asked for: that is where the app goes. */
  isRequested: () => boolean;
  goBack: () => void;
  onEnd: () => void;
}

const toItem = (payload: unknown): NavigationItem | undefined =>
  isRecord(payload) ? payload : undefined;

/** Shows what the hooks want to show, and opens the target once they let it. */
export function followHooks(hooks: RunningHooks, surroundings: Surroundings): void {
  const { store, modal, leadsHome, target, show, isRequested, goBack, onEnd } = surroundings;

  /** Leaves the hook's own screen; one that never showed has nothing to leave. */
  const leave = ({ hookPlugin, route }: HookEvent, hasFailed: boolean) => {
    if (hookPlugin?.isModalHook()) return modal.dismiss();
    const { navigation } = store.get();
    const isShown = navigation.location.pathname === route;
    const hasScreen = screensOf(navigation).length > 0;
    if (leadsHome && !hasScreen && (hasFailed || !isShown)) {
      return store.update({ isHomeUnavailable: true });
    }
    if (!isShown || isRequested()) return;
    // Going home from here would run the same hook again.
    if (leadsHome && hasScreen) store.dispatch(back());
    else goBack();
  };

  const present: HookEventHandler = ({ hookPlugin, route = "", payload }, dispose) => {
    if (hookPlugin?.lastHook) dispose();
    if (hookPlugin?.isModalHook()) {
      hooks.presents = HOOKS_TRANSITION_TYPE.MODAL;
      const options = { ModalContainer: hookPlugin.getModalContainer() };
      modal.open({ item: payload, props: { screenType: "hooks" }, options });
    } else {
      hooks.presents = HOOKS_TRANSITION_TYPE.PUSH;
      store.dispatch(push(route, { entry: toItem(payload), screen: hookPlugin }));
    }
  };
  const fail: HookEventHandler = (event, dispose) => {
    const { error } = event;
    navigatorLogger.error({ message: "A hook of the screen failed", data: { error } });
    if (event.hookPlugin?.lastHook) dispose();
    leave(event, true);
    event.callback?.();
    onEnd();
  };
  const cancel: HookEventHandler = (event, dispose) => {
    if (event.hookPlugin?.lastHook) dispose();
    leave(event, false);
    onEnd();
  };
  const succeed: HookEventHandler = ({ hookPlugin, callback }) => {
    callback?.();
    if (hookPlugin?.isModalHook()) modal.dismiss();
  };
  const complete: HookEventHandler = ({ payload, callback }, dispose) => {
    dispose({ disposeAll: true });
    store.update({ startUpHooks: false });
    show({ screen: target, entry: toItem(payload) });
    callback?.();
    onEnd();
  };

  hooks.run
    .on(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, present)
    .on(HOOKS_EVENTS.ERROR, fail)
    .on(HOOKS_EVENTS.CANCEL, cancel)
    .on(HOOKS_EVENTS.SUCCESS, succeed)
    .on(HOOKS_EVENTS.COMPLETE, complete);
}
