import type { HookModalState } from "../contexts/hookModalContext";
import type { PluginList } from "../plugins/model";
import { appStore } from "../store/appStore";
import type { Rivers } from "../store/model";
import { HOOKS_EVENTS, type HookEvent } from "./hookModel";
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
  /** The event has an error if a link has ended the hooks. */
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
  const whileRunning = (handle: (event: HookEvent) => void) => (event: HookEvent) => {
    if (isRunning) handle(event);
  };
  const end = (report?: (event: HookEvent) => void) =>
    whileRunning((event) => {
      isRunning = false;
      modal.setIsHooksExecutionInProgress(false);
      report?.(event);
    });
  const cancel = end(callbacks.handleHookCancel);
  const abandon = () => cancel({ payload: entry, error: new Error("A link opens another screen") });
  const show = ({ route, payload }: HookEvent) =>
    modal.setState({ path: route ?? null, screenData: payload, abandon });

  modal.setIsHooksExecutionInProgress(true);
  try {
    const route = getTargetRoute(entry, "", { contentTypes, layoutVersion }) ?? "";
    const targetScreen = getRiverFromRoute({ route, rivers });
    const run = createHookRun({ rivers, plugins, targetScreen });
    const present = whileRunning((event) => {
      modal.setIsPresentingFullScreen();
      show(event);
      callbacks.handleHookPresent?.({ route: event.route, payload: event.payload });
    });
    const startInBackground = whileRunning((event) => {
      show(event);
      modal.setIsRunningInBackground();
    });
    run.on(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, present);
    run.on(HOOKS_EVENTS.START_BACKGROUND_HOOK, startInBackground);
    run.on(HOOKS_EVENTS.ERROR, end(callbacks.handleHookError));
    run.on(HOOKS_EVENTS.CANCEL, cancel);
    run.on(HOOKS_EVENTS.COMPLETE, end(callbacks.handleHookComplete));
    run.handleHooks(entry);
  } catch (error) {
    hooksManagerLogger.error({ message: "The hooks of an entry cannot run", exception: error });
    end(callbacks.handleHookError)({ payload: entry, error });
  }
  return () => end()({});
}

/**
 * Runs an entry's hooks for code outside the component tree. A run that fails resolves without success. It rejects
 * only if a link has ended it: a message about that would cover the screen of the link.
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
  return new Promise((resolve, reject) => {
    const resolveWith =
      (success: boolean) =>
      ({ payload }: HookEvent) =>
        resolve({ success, payload });
    runEntryHooks(entry, modal, sources, {
      handleHookError: resolveWith(false),
      handleHookCancel: ({ payload, error }) =>
        error ? reject(error) : resolve({ success: false, payload }),
      handleHookComplete: resolveWith(true),
    });
  });
}
