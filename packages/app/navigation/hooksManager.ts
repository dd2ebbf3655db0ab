import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventHandler,
  type HookEventName,
  type HookResult,
  type PluginRecord,
} from "@sunvale/foundation/model";
import { hooksManagerLogger } from "@sunvale/foundation/navigation/loggers";
import { moduleAnswer, moduleOperation } from "@sunvale/foundation/plugins/operations";
import {
  type HookRunOptions,
  isPlayerScreen,
  type PlannedHook,
  planHooks,
  playerHooks,
  toRunningHook,
} from "./plannedHooks";

/** A hook that works unseen and stays silent must not hold the viewer back for longer than this. */
const SILENT_HOOK_TIMEOUT = 10_000;

export interface HookRun {
  on(event: HookEventName, handler: HookEventHandler): HookRun;
  removeHandler(event: HookEventName, handler: HookEventHandler): HookRun;
  handleHooks(payload: unknown): void;
  /** Nothing is heard of an abandoned run any more. */
  abandon(): void;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** Runs the hooks of one navigation, one after the other, and ends with one of "complete", "error" or "cancel". */
export function HooksManager(options: HookRunOptions): HookRun {
  const handlers = new Map<HookEventName, Set<HookEventHandler>>();
  const timers = new Set<ReturnType<typeof setTimeout>>();

  const emit = (name: HookEventName, event: HookEvent) => {
    for (const handler of [...(handlers.get(name) ?? [])]) {
      handler(event, ({ disposeAll = false } = {}) => {
        if (disposeAll) handlers.clear();
        else handlers.get(name)?.delete(handler);
      });
    }
  };

  /** Answers once; after the time limit it answers by itself. */
  const once = (answer: (result: HookResult) => void, onSilence?: () => void) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let answered = false;
    const settle = () => {
      if (timer !== undefined) {
        clearTimeout(timer);
        timers.delete(timer);
      }
    };
    if (onSilence) {
      timer = setTimeout(() => {
        settle();
        onSilence();
      }, SILENT_HOOK_TIMEOUT);
      timers.add(timer);
    }
    return {
      callback: (result: HookResult) => {
        if (answered) return;
        answered = true;
        settle();
        answer(result);
      },
      isOpen: () => !answered,
      /** From here on the viewer decides how long it takes. */
      stopWaiting: settle,
    };
  };

  const runScreenHook = (
    planned: PlannedHook,
    lastHook: boolean,
    payload: unknown,
    next: (payload: unknown) => void,
  ) => {
    const hookPlugin = toRunningHook(planned, lastHook);
    const { module, configuration } = planned.plugin;
    const route = `/hooks/${planned.screen.id}`;
    if (moduleAnswer(module, "skipHook", payload)) return next(payload);

    const { callback, isOpen, stopWaiting } = once(
      (result) => {
        const outcome = { hookPlugin, route, payload: result.payload ?? payload };
        const blocks = moduleAnswer(module, "isFlowBlocker") !== false;
        if (result.success || (!blocks && !result.error)) {
          emit(HOOKS_EVENTS.SUCCESS, { ...outcome, callback: result.callback });
          next(outcome.payload);
        } else if (result.error) {
          emit(HOOKS_EVENTS.ERROR, { ...outcome, error: result.error, callback: result.callback });
        } else {
          emit(HOOKS_EVENTS.CANCEL, { ...outcome, callback: result.callback });
        }
      },
      () => presentUI(),
    );
    const screenData = { payload, callback, hookPlugin };

    let isPresented = false;
    const presentUI = () => {
      if (isPresented || !isOpen()) return;
      isPresented = true;
      stopWaiting();
      emit(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, { hookPlugin, route, payload: screenData });
    };

    const runInBackground = moduleOperation(module, "runInBackground");
    if (!runInBackground) return presentUI();
    emit(HOOKS_EVENTS.START_BACKGROUND_HOOK, { hookPlugin, route, payload: screenData });
    try {
      runInBackground(
        payload,
        callback,
        { ...planned.screen, ...hookPlugin, configuration },
        presentUI,
      );
    } catch (error) {
      callback({ success: false, error, payload });
    }
  };

  const runPlayerHook = (
    { module, configuration, name }: PluginRecord,
    payload: unknown,
    next: (payload: unknown) => void,
  ) => {
    const goOn = (result: HookResult) => {
      if (result.success || moduleAnswer(module, "isFlowBlocker") !== true) {
        next(result.payload ?? payload);
      } else {
        emit(result.error ? HOOKS_EVENTS.ERROR : HOOKS_EVENTS.CANCEL, { ...result, payload });
      }
    };
    const { callback } = once(goOn, () => {
      hooksManagerLogger.warning(`Player hook ${name} stays silent: the entry plays without it`);
      callback({ success: true, payload });
    });
    try {
      // The hook may write into its entry, which belongs to a stored feed.
      const entry = isRecord(payload) ? { ...payload } : payload;
      moduleOperation(module, "run")?.(entry, callback, configuration);
    } catch (error) {
      hooksManagerLogger.warning({ message: `Player hook ${name} failed`, data: { error } });
      callback({ success: true, payload });
    }
  };

  const run: HookRun = {
    on(event, handler) {
      const known = handlers.get(event) ?? new Set();
      handlers.set(event, known.add(handler));
      return run;
    },
    removeHandler(event, handler) {
      handlers.get(event)?.delete(handler);
      return run;
    },
    abandon() {
      handlers.clear();
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
    },
    handleHooks(initialPayload) {
      const { hooks, skipped } = planHooks(options);
      for (const { screenId, reason } of skipped) {
        hooksManagerLogger.warning({
          message: `A hook ${reason}: it is skipped`,
          data: { screenId },
        });
      }
      const players = isPlayerScreen(options.targetScreen) ? playerHooks(options.plugins) : [];
      emit(HOOKS_EVENTS.PENDING, { payload: initialPayload });
      emit(HOOKS_EVENTS.START, { payload: initialPayload });

      const step = (index: number, payload: unknown): void => {
        const hook = hooks[index];
        if (hook) {
          const isLast = index === hooks.length - 1;
          return runScreenHook(hook, isLast, payload, (left) =>
            step(index + 1, withLoginProtocol(hook, left)),
          );
        }
        const player = players[index - hooks.length];
        if (player) return runPlayerHook(player, payload, (left) => step(index + 1, left));
        const last = hooks.at(-1);
        emit(HOOKS_EVENTS.COMPLETE, {
          hookPlugin: last && toRunningHook(last, true),
          payload,
        });
      };
      step(0, initialPayload);
    },
  };
  return run;
}

/** Later hooks renew a sign-in through the plugin that made it. */
function withLoginProtocol({ plugin, screen }: PlannedHook, payload: unknown): unknown {
  const getLoginProtocol = moduleOperation(plugin.module, "getLoginProtocol");
  if (!getLoginProtocol || !isRecord(payload)) return payload;
  return {
    ...payload,
    getLoginProtocol: () =>
      getLoginProtocol({
        auth_provider: screen.data && Reflect.get(screen.data, "auth_provider"),
        river: screen,
      }),
  };
}
