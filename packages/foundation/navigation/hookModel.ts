/*
 * Gives the event names, plugin types and data shapes that a hook run and its listeners share.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import type { PluginRecord } from "../plugins/model";

export const HOOKS_EVENTS = {
  PENDING: "pending",
  START: "start",
  START_BACKGROUND_HOOK: "startBackgroundHook",
  PRESENT_SCREEN_HOOK: "presentScreenHook",
  ERROR: "error",
  CANCEL: "cancel",
  SUCCESS: "success",
  COMPLETE: "complete",
} as const;

/**
 * Built from the values, not the keys: "presentScreenHook" fits, "PRESENT_SCREEN_HOOK" does not.
 */
export type HookEventName = (typeof HOOKS_EVENTS)[keyof typeof HOOKS_EVENTS];

export const HOOKS_TYPE = { POSTLOAD: "postload_plugins", PRELOAD: "preload_plugins" } as const;
export const HOOKS_TRANSITION_TYPE = { PUSH: "push", MODAL: "modal" } as const;

/** A copy of the plugin's record for one run; the stored record must not be changed. */
export interface RunningHook extends PluginRecord {
  screen_id?: string;
  id?: string;
  home?: boolean;
  data?: LayoutScreen["data"];
  general?: LayoutScreen["general"];
  lastHook: boolean;
  isModalHook(): boolean;
  getModalContainer(): unknown;
}

export interface HookResult {
  success: boolean;
  payload?: unknown;
  error?: unknown;
  cancelled?: boolean;
  callback?: () => void;
}

/**
 * Each field may be absent, so a listener has to allow for that; runEntryHooks, for one, turns a
 * missing route into null.
 */
export interface HookEvent {
  hookPlugin?: RunningHook;
  route?: string;
  payload?: unknown;
  /**
   * On a cancel event, runOrvoHooksForEntry takes an error as the sign that a link ended the run.
   */
  error?: unknown;
  callback?: (result?: HookResult) => void;
}

export type HookDisposer = (options?: { disposeAll?: boolean }) => void;
export type HookEventHandler = (event: HookEvent, disposer: HookDisposer) => void;
