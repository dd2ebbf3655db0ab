import type { HookModalState } from "../contexts/hookModalContext";
import type { PluginList } from "../plugins/model";
import { appStore } from "../store/appStore";
import type { Rivers } from "../store/model";
import {
  HOOKS_EVENTS,
  type HookEvent,
  type HookEventHandler,
  type HookEventName,
} from "./hookModel";
import { createHookRun } from "./hookRunnerPort";
import { hooksManagerLogger } from "./loggers";
import type { NavigationItem } from "./model";
import {
  getRiverFromRoute,
  getTargetRoute,
  type MappedContentTypes,
  mapContentTypesToRivers,
} from "./routes";

export type HookModalSetters = Pick<
  HookModalState,
  | "setState"
  | "resetState"
  | "setIsHooksExecutionInProgress"
  | "setIsPresentingFullScreen"
  | "setIsRunningInBackground"
>;

export interface HookSources {
  rivers: Rivers;
  plugins: PluginList;
  contentTypes: MappedContentTypes;
  layoutVersion: string | undefined;
}

export interface HookCallbacks {
  handleHookPresent?: (hook: Pick<HookEvent, "route" | "payload">) => void;
  handleHookError?: (event: HookEvent) => void;
  handleHookCancel?: (event: HookEvent) => void;
  handleHookComplete?: (event: HookEvent) => void;
}

/**
 * Runs the hooks of the screen that an entry opens, and shows them by the modal's state. The returned function
 * cancels the run; no callback is called after that.
 */
export function runEntryHooks(
  entry: NavigationItem,
  modal: HookModalSetters,
  { rivers, plugins, contentTypes, layoutVersion }: HookSources,
  callbacks: HookCallbacks,
): () => void {
  let isRunning = true;
  const end = (report?: (event: HookEvent) => void) => (event: HookEvent) => {
    if (!isRunning) return;
    isRunning = false;
    modal.setIsHooksExecutionInProgress(false);
    report?.(event);
  };
  const show = ({ route, payload }: HookEvent) =>
    modal.setState({ path: route ?? null, screenData: payload });
  const handlers: Partial<Record<HookEventName, HookEventHandler>> = {
    [HOOKS_EVENTS.PRESENT_SCREEN_HOOK]: (event) => {
      modal.setIsPresentingFullScreen();
      show(event);
      callbacks.handleHookPresent?.({ route: event.route, payload: event.payload });
    },
    [HOOKS_EVENTS.START_BACKGROUND_HOOK]: (event) => {
      show(event);
      modal.setIsRunningInBackground();
    },
    [HOOKS_EVENTS.ERROR]: end(callbacks.handleHookError),
    [HOOKS_EVENTS.CANCEL]: end(callbacks.handleHookCancel),
    [HOOKS_EVENTS.COMPLETE]: end(callbacks.handleHookComplete),
  };

  modal.setIsHooksExecutionInProgress(true);
  try {
    const route = getTargetRoute(entry, "", { contentTypes, layoutVersion }) ?? "";
    const targetScreen = getRiverFromRoute({ route, rivers });
    const run = createHookRun({ rivers, plugins, targetScreen });
    const attached = Object.values(HOOKS_EVENTS).flatMap((name) => {
      const handler = handlers[name];
      return handler ? [{ name, handler }] : [];
    });
    for (const { name, handler } of attached) run.on(name, handler);
    run.handleHooks(entry);
    return () => {
      for (const { name, handler } of attached) run.removeHandler(name, handler);
      end()({});
    };
  } catch (error) {
    hooksManagerLogger.error({ message: "The hooks of an entry cannot run", exception: error });
    end(callbacks.handleHookError)({ payload: entry, error });
    return () => {};
  }
}

/**
 * Runs an entry's hooks for code outside the component tree. It never rejects; a run that fails resolves without
 * success.
 */
export function runOrvoHooksForEntry(
  entry: NavigationItem,
  modal: HookModalSetters,
): Promise<{ success: boolean; payload: unknown }> {
  modal.resetState();
  const { rivers, plugins, appData, contentTypes } = appStore.get([
    "rivers",
    "plugins",
    "appData",
    "contentTypes",
  ]);
  const sources: HookSources = {
    rivers,
    plugins,
    contentTypes: mapContentTypesToRivers({ rivers, contentTypes }),
    layoutVersion: appData.layoutVersion,
  };
  return new Promise((resolve) => {
    const resolveWith =
      (success: boolean) =>
      ({ payload }: HookEvent) =>
        resolve({ success, payload });
    runEntryHooks(entry, modal, sources, {
      handleHookError: resolveWith(false),
      handleHookCancel: resolveWith(false),
      handleHookComplete: resolveWith(true),
    });
  });
}
