import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventHandler,
  type HookEventName,
} from "@sunvale/foundation/navigation/hookModel";
import { hooksManagerLogger } from "@sunvale/foundation/navigation/loggers";
import { createHookAnswers } from "./hookAnswers";
import { runPlayerHook, runScreenHook } from "./hookSteps";
import {
  type HookRunOptions,
  isPlayerScreen,
  planHooks,
  playerHooks,
  toRunningHook,
} from "./plannedHooks";

export interface HookRun {
  on(event: HookEventName, handler: HookEventHandler): HookRun;
  removeHandler(event: HookEventName, handler: HookEventHandler): HookRun;
  handleHooks(payload: unknown): void;
  /** Nothing is heard of an abandoned run any more. */
  abandon(): void;
}

/** Runs the hooks of one navigation, one after the other, and ends with one of "complete", "error" or "cancel". */
export function HooksManager(options: HookRunOptions): HookRun {
  const handlers = new Map<HookEventName, Set<HookEventHandler>>();
  const answers = createHookAnswers();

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
      answers.stop();
    },
    handleHooks(initialPayload) {
      const { hooks, skipped } = planHooks(options);
      for (const { screenId, reason } of skipped) {
        const message = `A hook ${reason}: it is skipped`;
        hooksManagerLogger.warning({ message, data: { screenId } });
      }
      const players = isPlayerScreen(options.targetScreen) ? playerHooks(options.plugins) : [];
      emit(HOOKS_EVENTS.PENDING, { payload: initialPayload });
      emit(HOOKS_EVENTS.START, { payload: initialPayload });

      const step = (index: number, payload: unknown): void => {
        const next = (left: unknown) => step(index + 1, left);
        const hook = hooks[index];
        const player = players[index - hooks.length];
        if (hook) {
          const isLast = index === hooks.length - 1;
          runScreenHook({ emit, answers }, hook, { payload, next, isLast });
        } else if (player) {
          runPlayerHook({ emit, answers }, player, { payload, next });
        } else {
          const last = hooks.at(-1);
          emit(HOOKS_EVENTS.COMPLETE, { hookPlugin: last && toRunningHook(last, true), payload });
        }
      };
      step(0, initialPayload);
    },
  };
  return run;
}
