import { isRecord } from "@sunvale/config/values/isRecord";
import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventName,
} from "@sunvale/foundation/navigation/hookModel";
import { hooksManagerLogger } from "@sunvale/foundation/navigation/loggers";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleAnswer, moduleOperation } from "@sunvale/foundation/plugins/operations";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import type { HookAnswers } from "./hookAnswers";
import { type PlannedHook, toRunningHook } from "./plannedHooks";

export interface StepSurroundings {
  emit: (name: HookEventName, event: HookEvent) => void;
  answers: HookAnswers;
}

interface Step {
  payload: unknown;
  /** Goes on with what the hook left of the payload; a run that a hook ends never gets there. */
  next: (payload: unknown) => void;
}

/** Runs a hook that has a screen: unseen if it can, and shown when it asks for that or stays silent. */
export function runScreenHook(
  { emit, answers }: StepSurroundings,
  planned: PlannedHook,
  { payload, next, isLast }: Step & { isLast: boolean },
): void {
  const hookPlugin = toRunningHook(planned, isLast);
  const { module, configuration, name } = planned.plugin;
  const route = `/hooks/${planned.screen.id}`;
  const goOn = (left: unknown) => next(withLoginProtocol(planned, left));
  if (moduleAnswer(module, "skipHook", payload)) {
    goOn(payload);
    return;
  }

  const { callback, isOpen, waitForViewer } = answers.expect(
    ({ success, error, callback: afterwards, ...result }) => {
      const left = result.payload ?? payload;
      const outcome = { hookPlugin, route, payload: left, callback: afterwards };
      const isBlocked = error || moduleAnswer(module, "isFlowBlocker") !== false;
      if (success || !isBlocked) {
        emit(HOOKS_EVENTS.SUCCESS, outcome);
        goOn(left);
      } else if (error) emit(HOOKS_EVENTS.ERROR, { ...outcome, error });
      else emit(HOOKS_EVENTS.CANCEL, outcome);
    },
    () => presentUI(),
  );
  const screenData = { payload, callback, hookPlugin };

  let isPresented = false;
  const presentUI = () => {
    if (isPresented || !isOpen()) return;
    isPresented = true;
    waitForViewer();
    if (memberOf(module, "Component")) {
      emit(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, { hookPlugin, route, payload: screenData });
    } else {
      hooksManagerLogger.warning(`Hook ${name} has nothing to show: it is skipped`);
      callback({ success: true, payload });
    }
  };

  const runInBackground = moduleOperation(module, "runInBackground");
  if (!runInBackground) {
    presentUI();
    return;
  }
  emit(HOOKS_EVENTS.START_BACKGROUND_HOOK, { hookPlugin, route, payload: screenData });
  try {
    const item = { ...planned.screen, ...hookPlugin, configuration };
    runInBackground(payload, callback, item, presentUI);
  } catch (error) {
    callback({ success: false, error, payload });
  }
}

/** Lets a plugin work on an entry just before it plays. Only one that blocks may keep it from playing. */
export function runPlayerHook(
  { emit, answers }: StepSurroundings,
  { module, configuration, name }: PluginRecord,
  { payload, next }: Step,
): void {
  const playWithout = (reason: string, error?: unknown) => {
    hooksManagerLogger.warning({ message: `Player hook ${name} ${reason}`, data: { error } });
    callback({ success: true, payload });
  };
  const { callback } = answers.expect(
    (result) => {
      if (result.success || moduleAnswer(module, "isFlowBlocker") !== true) {
        next(result.payload ?? payload);
      } else {
        emit(result.error ? HOOKS_EVENTS.ERROR : HOOKS_EVENTS.CANCEL, { ...result, payload });
      }
    },
    () => playWithout("stays silent"),
  );
  try {
    // The hook may write into its entry, which belongs to a stored feed.
    const entry = isRecord(payload) ? { ...payload } : payload;
    moduleOperation(module, "run")?.(entry, callback, configuration);
  } catch (error) {
    playWithout("failed", error);
  }
}

/** Later hooks renew a sign-in through the plugin that made it. */
function withLoginProtocol({ plugin, screen }: PlannedHook, payload: unknown): unknown {
  const getLoginProtocol = moduleOperation(plugin.module, "getLoginProtocol");
  if (!getLoginProtocol || !isRecord(payload)) return payload;
  const auth_provider = memberOf(screen.data, "auth_provider");
  return {
    ...payload,
    getLoginProtocol: () => getLoginProtocol({ auth_provider, river: screen }),
  };
}
