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

interface EntryRun {
  start: () => void;
  abandon: () => void;
}

/** The runs share one modal, so each waits until those before it have ended. */
const runs: EntryRun[] = [];

/** Ends the waiting runs first, so that none of them starts. */
const abandonRuns = () => {
  for (const run of [...runs].reverse()) run.abandon();
};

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
  const whileRunning = (handle: (event: HookEvent) => void) => (event: HookEvent) => {
    if (runs.includes(run)) handle(event);
  };
  const end = (report?: (event: HookEvent) => void) =>
    whileRunning((event) => {
      const hasStarted = runs[0] === run;
      runs.splice(runs.indexOf(run), 1);
      if (hasStarted) {
        modal.setIsHooksExecutionInProgress(false);
        runs[0]?.start();
      }
      report?.(event);
    });
  const cancel = end(callbacks.handleHookCancel);
  const show = ({ route, payload }: HookEvent) =>
    modal.setState({ path: route ?? null, screenData: payload, abandon: abandonRuns });

  const start = () => {
    modal.resetState();
    modal.setIsHooksExecutionInProgress(true);
    try {
      const route = getTargetRoute(entry, "", { contentTypes, layoutVersion }) ?? "";
      const targetScreen = getRiverFromRoute({ route, rivers });
      const hooks = createHookRun({ rivers, plugins, targetScreen });
      const present = whileRunning((event) => {
        modal.setIsPresentingFullScreen();
        show(event);
        callbacks.handleHookPresent?.({ route: event.route, payload: event.payload });
      });
      const startInBackground = whileRunning((event) => {
        show(event);
        modal.setIsRunningInBackground();
      });
      hooks.on(HOOKS_EVENTS.PRESENT_SCREEN_HOOK, present);
      hooks.on(HOOKS_EVENTS.START_BACKGROUND_HOOK, startInBackground);
      hooks.on(HOOKS_EVENTS.ERROR, end(callbacks.handleHookError));
      hooks.on(HOOKS_EVENTS.CANCEL, cancel);
      hooks.on(HOOKS_EVENTS.COMPLETE, end(callbacks.handleHookComplete));
      hooks.handleHooks(entry);
    } catch (error) {
      hooksManagerLogger.error({ message: "The hooks of an entry cannot run", exception: error });
      end(callbacks.handleHookError)({ payload: entry, error });
    }
  };
  const abandon = () => cancel({ payload: entry, error: new Error("A link opens another screen") });
  const run: EntryRun = { start, abandon };
  runs.push(run);
  if (runs[0] === run) start();
  return () => end()({});
}

interface EntryHooksResult {
  success: boolean;
  payload: unknown;
  /** True if a link has ended the hooks. A message about that would cover the screen of the link. */
  isAbandoned?: boolean;
}

/** Runs an entry's hooks for code outside the component tree. It never rejects. */
export function runOrvoHooksForEntry(
  entry: NavigationItem,
  modal: HookModalSetters,
): Promise<EntryHooksResult> {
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
      handleHookCancel: ({ payload, error }) =>
        resolve({ success: false, payload, isAbandoned: Boolean(error) }),
      handleHookComplete: resolveWith(true),
    });
  });
}
