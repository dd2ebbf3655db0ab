import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { describeError } from "./failures";
import { requiresAuthentication, skipHook } from "./hookPayload";
import { createLogger } from "./logger";
import { PresentHookPluginOneTime } from "./presentOnce";

/** The record of the hook's screen in the layout, with what the hook runner adds. */
export interface LoginHookConfiguration {
  screen_id?: string;
  general?: unknown;
  data?: unknown;
  /** The plugin's own configuration, for what the screen leaves open. */
  configuration?: Record<string, unknown> | null;
}

export interface LoginHookRun {
  item: unknown;
  callback: (result: HookResult) => void;
  configuration: LoginHookConfiguration | null | undefined;
  presentUI: () => void;
  checkUserAuthenticated: () => Promise<unknown>;
}

const SCREEN_MEMBERS = ["ui_components", "targetScreen", "hooks"];

/** Decides whether a login hook has to show its screen before the viewer may go on. */
export function loginPluginUtils(
  { pluginId }: { pluginId: string },
  nameScreenTest: (found: unknown) => unknown = Boolean,
) {
  const { log_info, log_error } = createLogger({ subsystem: pluginId });

  function isAuthenticationRequired({ payload }: { payload?: unknown }): unknown {
    if (!payload) {
      log_info("isAuthenticationRequired: No payload exist, authentefication required");
      return true;
    }
    const setting = requiresAuthentication(payload);
    if (isNotNil(setting)) {
      log_info(`isAuthenticationRequired: Payload entry is requires_authentication: ${setting}`);
      return setting;
    }
    const members = SCREEN_MEMBERS.map((name) => memberOf(payload, name));
    const found = members.find(Boolean) ?? members.at(-1);
    log_info(
      `isAuthenticationRequired: Payload is screen, authentefication required: ${nameScreenTest(found)}`,
    );
    return Boolean(found);
  }

  async function isScreenNeedless(run: LoginHookRun): Promise<boolean> {
    const { item, configuration, checkUserAuthenticated } = run;
    if (!configuration) throw new Error("The hook has no configuration");
    const { screen_id, general } = configuration;
    const policy = PresentHookPluginOneTime(pluginId, screen_id, general);
    if (!(await policy.shouldPresentScreen())) {
      log_info("runInBackground: Background mode finished, hook plugin will be skipped");
      await checkUserAuthenticated();
      return true;
    }
    const skip = getBoolFromConfigValue(skipHook(item));
    if (skip) {
      log_info(`runInBackground: Background mode finished, payload force to skip hook ${skip}`);
      await policy.onFinishHookSuccessfully();
      return true;
    }
    if (!(await checkUserAuthenticated())) return false;
    log_info("runInBackground: Background mode finished, user is logged in, skip hook");
    return true;
  }

  async function decide(run: LoginHookRun): Promise<void> {
    const complete = () => run.callback({ success: true, payload: run.item });
    try {
      if (!isAuthenticationRequired({ payload: run.item })) {
        log_info("runInBackground: Background mode finished, authentication not required");
        return complete();
      }
      if (await isScreenNeedless(run)) return complete();
    } catch (error) {
      const failure = describeError(error);
      log_error(`runInBackground: error: ${failure.message}, hook invokation failed`, {
        error: failure,
      });
    }
    run.presentUI();
  }

  return {
    isAuthenticationRequired,
    /** Resolves at once; the decision is reported through `callback` or `presentUI`. */
    async runInBackground(run: LoginHookRun): Promise<void> {
      void decide(run);
    },
  };
}
