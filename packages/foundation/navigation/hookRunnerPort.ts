import type { PluginList } from "../plugins/model";
import type { Rivers } from "../store/model";
import type { HookEventHandler, HookEventName } from "./hookModel";
import type { TargetScreen } from "./model";

/** One run of the hook plugins of a screen; it ends with one of "complete", "error" and "cancel". */
export interface HookRun {
  on(event: HookEventName, handler: HookEventHandler): unknown;
  handleHooks(payload: unknown): void;
}

type HookRunner = (options: {
  targetScreen: TargetScreen | null;
  rivers: Rivers;
  plugins: PluginList;
}) => HookRun;

let runner: HookRunner | undefined;

/** Lets the navigation register the function that also runs the hooks of its own screens. */
export function registerHookRunner(hookRunner: HookRunner): void {
  runner = hookRunner;
}

export const createHookRun: HookRunner = (options) => {
  if (!runner) throw new Error("Hooks are run before the navigation is loaded");
  return runner(options);
};
