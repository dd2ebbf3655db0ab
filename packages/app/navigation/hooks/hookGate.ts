import { isRecord } from "@sunvale/config/values/isRecord";
import { HOOKS_EVENTS, type HookEventHandler } from "@sunvale/foundation/navigation/hookModel";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { navigatorLogger } from "../logger";
import type { Modal } from "../modal";
import { back, push } from "../navigationActions";
import type { NavigationStore } from "../navigationStore";
import { isHookRoute, screensOf } from "../selectors";
import { type HookStep, nextHookState } from "./hookState";
import { type HookRun, HooksManager } from "./hooksManager";
import type { HookRunOptions } from "./plannedHooks";

interface Surroundings {
  store: NavigationStore;
  modal: Modal;
  /** Whether another screen has been requested, which opens next. */
  isRequested: () => boolean;
  goHome: () => void;
  /** Called when the hooks have let the screen open, or have refused. */
  onEnd: () => void;
}

interface Opening extends Omit<HookRunOptions, "startUpHooksData"> {
  payload: unknown;
  leadsHome: boolean;
  open: (entry: NavigationItem | undefined) => void;
  onRefused?: () => void;
}

const toItem = (payload: unknown): NavigationItem | undefined =>
  isRecord(payload) ? payload : undefined;

/** Runs the hooks of a screen before it opens, and shows their own screens. */
export function createHookGate({ store, modal, isRequested, goHome, onEnd }: Surroundings) {
  let run: HookRun | undefined;

  const move = (step: HookStep) => {
    const previous = store.get().hooks;
    const hooks = nextHookState(previous, step);
    store.update({ hooks });
    if (hooks !== previous && previous.stage === "shown" && previous.isModal) modal.dismiss();
    return hooks.stage;
  };

  /** Leaves the hook's screen for the one below. */
  const refuse = () => {
    const { stack, location } = store.get().navigation;
    const hasScreen = screensOf(stack.mainStack).length > 0;
    const stage = move({ type: "refuse", hasScreen, isRequested: isRequested() });
    if (stage === "homeUnavailable") store.clearScreens();
    else if (stage === "idle" && !hasScreen) goHome();
    else if (stage === "idle" && isHookRoute(location.pathname)) store.dispatch(back());
  };

  const present: HookEventHandler = ({ hookPlugin, route = "", payload }) => {
    const isModal = hookPlugin?.isModalHook() === true;
    move({ type: "show", isModal });
    if (isModal) {
      const options = { ModalContainer: hookPlugin.getModalContainer() };
      modal.open({ item: payload, props: { screenType: "hooks" }, options });
    } else {
      store.dispatch(push(route, { entry: toItem(payload), screen: hookPlugin }));
    }
  };

  return {
    start({ payload, leadsHome, open, onRefused, ...options }: Opening): void {
      const startUpHooksData: HookRunOptions["startUpHooksData"] = {
        startUpHooks: store.get().startUpHooks,
        setStartUpHooks: (startUpHooks) => store.update({ startUpHooks }),
      };
      move({ type: "start", leadsHome });
      run = HooksManager({ ...options, startUpHooksData })
        .on(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, present)
        .on(HOOKS_EVENTS.SUCCESS, () => void move({ type: "pass" }))
        .on(HOOKS_EVENTS.ERROR, ({ error, callback }) => {
          navigatorLogger.error({ message: "A hook of the screen failed", data: { error } });
          refuse();
          callback?.();
          onRefused?.();
          onEnd();
        })
        .on(HOOKS_EVENTS.CANCEL, () => {
          refuse();
          onRefused?.();
          onEnd();
        })
        .on(HOOKS_EVENTS.COMPLETE, ({ payload: left }, dispose) => {
          dispose({ disposeAll: true });
          startUpHooksData.setStartUpHooks(false);
          move({ type: "end" });
          open(toItem(left));
          onEnd();
        });
      run.handleHooks(payload);
    },

    /** Cancels the hooks of a screen that is no longer wanted. */
    giveUp(): void {
      run?.abandon();
      move({ type: "end" });
    },

    /** Leaves the screen of a hook that asked for another one, if that did not open. */
    settle(): void {
      if (store.get().hooks.stage === "replaced") refuse();
    },

    missHome: () => void move({ type: "missHome" }),
  };
}
