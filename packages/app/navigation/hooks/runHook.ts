import { isRecord } from "@sunvale/config/values/isRecord";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventName,
  type HookResult,
} from "@sunvale/foundation/navigation/hookModel";
import { hooksManagerLogger } from "@sunvale/foundation/navigation/loggers";
import { routePair } from "@sunvale/foundation/navigation/routes";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleAnswer, moduleOperation } from "@sunvale/foundation/plugins/operations";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { type PlannedHook, toRunningHook } from "./plannedHooks";

/** The longest time that a hook may work in the background without an answer. */
const SILENT_HOOK_TIMEOUT = 10_000;
/** A hook that has a screen shows it after this time, so that the viewer does not press again. */
const UNSEEN_HOOK_TIMEOUT = 1000;
/** What a hook means that calls its callback without a result. */
const REFUSAL: HookResult = { success: false };

interface Step {
  payload: unknown;
  /** Aborted when the run is cancelled. */
  signal: AbortSignal;
  emit: (name: HookEventName, event: HookEvent) => void;
  /** Ends the run with this event. */
  end: (name: HookEventName, event: HookEvent) => void;
  /** Goes on with the payload that the hook returned. The continuation runs at the end of the run. */
  next: (payload: unknown, continuation?: () => void) => void;
}

/** Takes a hook's first answer, unless the run has been cancelled. */
function expectAnswer(
  signal: AbortSignal,
  onAnswer: (result: HookResult) => void,
  onSilence: () => void,
  patience = SILENT_HOOK_TIMEOUT,
) {
  let isOpen = true;
  const timer = setTimeout(onSilence, patience);
  const stopWaiting = () => clearTimeout(timer);
  const close = () => {
    isOpen = false;
    stopWaiting();
    signal.removeEventListener("abort", close);
  };
  signal.addEventListener("abort", close);
  return {
    callback(result?: HookResult) {
      if (!isOpen) return;
      close();
      onAnswer(result ?? REFUSAL);
    },
    isOpen: () => isOpen,
    /** From here on the viewer decides how long the hook takes. */
    stopWaiting,
  };
}

/**
 * Runs a hook that has a screen: in the background if it can, until it asks for its screen or gives no answer in
 * time.
 */
export function runScreenHook(
  planned: PlannedHook,
  { payload, signal, emit, end, next, isLast }: Step & { isLast: boolean },
): void {
  const hookPlugin = toRunningHook(planned, isLast);
  const { module, configuration, name } = planned.plugin;
  const route = routePair("hooks", planned.screen.id);
  const hasScreen = Boolean(memberOf(module, "Component"));
  const goOn = (left: unknown, continuation?: () => void) =>
    next(withLoginProtocol(planned, left), continuation);
  const skip = ask(module, "skipHook", payload);
  if (skip.error) {
    end(HOOKS_EVENTS.ERROR, { hookPlugin, route, payload, error: skip.error });
    return;
  }
  if (skip.answer) {
    goOn(payload);
    return;
  }

  const { callback, isOpen, stopWaiting } = expectAnswer(
    signal,
    ({ success, callback: afterwards, ...result }) => {
      // A hook that opens a screen of its own may return an empty record, but the target screen still needs its
      // entry.
      const left = ifEmptyUseFallback(result.payload, payload);
      const outcome = { hookPlugin, route, payload: left };
      const blocker = ask(module, "isFlowBlocker");
      const error = result.error || blocker.error;
      const isBlocked = error || blocker.answer !== false;
      if (success || !isBlocked) {
        emit(HOOKS_EVENTS.SUCCESS, outcome);
        goOn(left, afterwards);
      } else if (error) end(HOOKS_EVENTS.ERROR, { ...outcome, error, callback: afterwards });
      else end(HOOKS_EVENTS.CANCEL, outcome);
    },
    () => presentUI(),
    hasScreen ? UNSEEN_HOOK_TIMEOUT : SILENT_HOOK_TIMEOUT,
  );
  const screenData = {
    payload,
    hookPlugin,
    callback(result?: HookResult) {
      if (isOpen()) callback(result);
      // The hook's screen stays visible while the next hook works in the background, so Back must still leave it.
      else if (!result?.success) end(HOOKS_EVENTS.CANCEL, { hookPlugin, route, payload });
    },
  };

  let isPresented = false;
  const presentUI = () => {
    if (isPresented || !isOpen()) return;
    isPresented = true;
    stopWaiting();
    if (hasScreen) {
      emit(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, { hookPlugin, route, payload: screenData });
    } else {
      hooksManagerLogger.warning(`Hook ${name} gives no answer, and has nothing to show`);
      // Without an answer, a hook that blocks, such as one for payments, keeps the target closed. A hook that has
      // nothing to run on this device is skipped.
      const isGuard = runInBackground && ask(module, "isFlowBlocker").answer === true;
      callback({ success: !isGuard, payload });
    }
  };

  const runInBackground = moduleOperation(module, "runInBackground");
  if (!runInBackground) {
    presentUI();
    return;
  }
  emit(HOOKS_EVENTS.START_BACKGROUND_HOOK, { hookPlugin, route, payload: screenData });
  const item = { ...planned.screen, ...hookPlugin, configuration };
  attempt(
    () => runInBackground(payload, callback, item, presentUI),
    (error) => callback({ success: false, error, payload }),
  );
}

/** Lets a plugin change an entry just before it plays. Only a plugin that blocks can prevent the playback. */
export function runPlayerHook(
  { module, configuration, name }: PluginRecord,
  { payload, signal, end, next }: Step,
): void {
  const fail = (reason: string, error: unknown) => {
    hooksManagerLogger.warning({ message: `Player hook ${name} ${reason}`, data: { error } });
    callback({ success: false, error, payload });
  };
  const { callback } = expectAnswer(
    signal,
    (result) => {
      const blocker = ask(module, "isFlowBlocker");
      const error = result.error || blocker.error;
      if (result.success || (blocker.answer !== true && !blocker.error)) {
        next(result.payload ?? payload);
      } else {
        end(error ? HOOKS_EVENTS.ERROR : HOOKS_EVENTS.CANCEL, { ...result, error, payload });
      }
    },
    () => fail("stays silent", new Error(`Player hook ${name} gives no answer`)),
  );
  // The plugin gets a copy, because the entry belongs to a stored feed and the plugin may change it.
  const entry = isRecord(payload) ? { ...payload } : payload;
  attempt(
    () => moduleOperation(module, "run")?.(entry, callback, configuration),
    (error) => fail("failed", error),
  );
}

/** What a hook says about itself, or the error that it throws instead. */
function ask(module: unknown, name: string, ...parameters: unknown[]) {
  try {
    return { answer: moduleAnswer(module, name, ...parameters) };
  } catch (error) {
    return { error };
  }
}

/** Hooks answer through their callback, but they may also throw or reject. */
function attempt(run: () => unknown, onFailure: (error: unknown) => void): void {
  try {
    Promise.resolve(run()).catch(onFailure);
  } catch (error) {
    onFailure(error);
  }
}

/** Later hooks need the function by which the sign-in plugin renews a sign-in. */
function withLoginProtocol({ plugin, screen }: PlannedHook, payload: unknown): unknown {
  const getLoginProtocol = moduleOperation(plugin.module, "getLoginProtocol");
  if (!getLoginProtocol || !isRecord(payload)) return payload;
  const auth_provider = memberOf(screen.data, "auth_provider");
  return {
    ...payload,
    getLoginProtocol: () => getLoginProtocol({ auth_provider, river: screen }),
  };
}
