import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventHandler,
  type HookEventName,
} from "@sunvale/foundation/navigation/hookModel";
import { hooksManagerLogger } from "@sunvale/foundation/navigation/loggers";
import { loadFor } from "@sunvale/foundation/plugins/onDemand";
import {
  type HookRunOptions,
  isPlayerScreen,
  planHooks,
  playerHooks,
  toRunningHook,
} from "./plannedHooks";
import { runPlayerHook, runScreenHook } from "./runHook";

export interface HookRun {
  on(event: HookEventName, handler: HookEventHandler): HookRun;
  removeHandler(event: HookEventName, handler: HookEventHandler): HookRun;
  handleHooks(payload: unknown): void;
  /** Cancels the run: it sends no more events, and starts no more hooks. */
  abandon(): void;
}

/** Runs the hooks of one navigation, one after the other, and ends with one of "complete", "error" or "cancel". */
export function HooksManager(options: HookRunOptions): HookRun {
  const handlers = new Map<HookEventName, Set<HookEventHandler>>();
  const abandonment = new AbortController();
  const { signal } = abandonment;

  const emit = (name: HookEventName, event: HookEvent) => {
    for (const handler of [...(handlers.get(name) ?? [])]) {
      handler(event, ({ disposeAll = false } = {}) => {
        if (disposeAll) handlers.clear();
        else handlers.get(name)?.delete(handler);
      });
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
      abandonment.abort();
    },
    handleHooks(initialPayload) {
      const { startUpHooks } = options.startUpHooksData ?? {};
      const { hooks, skipped } = planHooks({ ...options, startUpHooks });
      for (const { screenId, reason } of skipped) {
        const message = `A hook ${reason}: it is skipped`;
        hooksManagerLogger.warning({ message, data: { screenId } });
      }
      const isFilm = isPlayerScreen(options.targetScreen);
      if (isFilm) loadFor("film");
      const players = isFilm ? playerHooks(options.plugins) : [];
      emit(HOOKS_EVENTS.PENDING, { payload: initialPayload });
      emit(HOOKS_EVENTS.START, { payload: initialPayload });

      /**
       * Functions by which hooks open screens of their own. They run at the end, since the target screen would cover
       * those.
       */
      const continuations: (() => void)[] = [];
      const end = (name: HookEventName, event: HookEvent) => {
        if (signal.aborted) return;
        emit(name, event);
        if (!signal.aborted) for (const goOn of continuations.splice(0)) goOn();
        run.abandon();
      };

      const step = (index: number, payload: unknown): void => {
        if (signal.aborted) return;
        const next = (left: unknown, continuation?: () => void) => {
          if (continuation) continuations.push(continuation);
          step(index + 1, left);
        };
        const given = { payload, signal, emit, end, next };
        const hook = hooks[index];
        const player = players[index - hooks.length];
        if (hook) {
          runScreenHook(hook, { ...given, isLast: index === hooks.length - 1 });
        } else if (player) {
          runPlayerHook(player, given);
        } else {
          const last = hooks.at(-1);
          end(HOOKS_EVENTS.COMPLETE, { hookPlugin: last && toRunningHook(last, true), payload });
        }
      };
      step(0, initialPayload);
    },
  };
  return run;
}
