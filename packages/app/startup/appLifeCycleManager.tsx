import { sendLaunchEvent } from "@sunvale/foundation/analytics/launch";
import { START_TIMEOUT, within } from "@sunvale/foundation/events/timeLimit";
import { coreAppLogger } from "@sunvale/foundation/logging/loggers";
import { KITEFRAME_EVENTS, type sendKiteframeEvent } from "@sunvale/foundation/native/bridge";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { loadAppData } from "@sunvale/foundation/store/appData";
import { setAppLaunched, setAppReady } from "@sunvale/foundation/store/appState";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import type { StoreState } from "@sunvale/foundation/store/model";
import { isAndroidPlatform } from "@sunvale/host/platform";
import {
  ActionsContext,
  type ActionsContextValue,
} from "@sunvale/rendering/actions/actionsContext";
import { actionContextOf } from "@sunvale/rendering/actions/useActions";
import { type ComponentType, use, useContext, useLayoutEffect, useRef } from "react";
import { getRemoteContextData } from "./configuration/runtimeConfiguration";
import { requestHomeFeeds } from "./homeFeeds";
import { networkStatusReady } from "./network/networkStatusReady";
import { updateSessionNumber } from "./sessionNumber";
import { removeFeedsOfLastViewer } from "./viewersFeeds";

const logger = coreAppLogger.addSubsystem("AppLifeCycleManager");

/** Milliseconds to wait for the actions' states when the service did not answer. States on the device arrive sooner. */
const WITHOUT_SERVICE = 1000;

export interface LifeCycleProps {
  dispatch: StoreDispatch;
  appSettings: StoreState["appSettings"];
  plugins: PluginList;
}

export type AppLoader = (
  dispatch: StoreDispatch,
  getProps: () => Omit<LifeCycleProps, "dispatch">,
) => Promise<unknown>;

export interface KiteframeManager {
  sendKiteframeEvent: typeof sendKiteframeEvent;
}

type InitialState = () => unknown;

export interface StartUpSteps {
  /** Run at the same time. If one fails, the start goes on without waiting for the others. */
  loads: (() => Promise<unknown>)[];
  /** Requests early what the first screen will need. */
  lookAhead?: () => Promise<unknown>;
  countSession: () => Promise<unknown>;
  sendLaunchEvent: () => void;
  initialStates: InitialState[];
  /** Shows the app, even if steps before this one failed. */
  present: () => void;
}

export async function startUp(steps: StartUpSteps): Promise<void> {
  const isLoaded = await succeeds(load(steps));
  // Saved hearts have to be shown from the start, also with the configuration that ships.
  await succeeds(askForStates(steps, isLoaded ? START_TIMEOUT : WITHOUT_SERVICE));
  steps.present();
}

const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    (error: unknown) => {
      logger.warning({ message: "A loading operation failed: ", data: { error } });
      return false;
    },
  );

async function load(steps: StartUpSteps): Promise<void> {
  await Promise.all(steps.loads.map((each) => each()));
  await steps.lookAhead?.().catch((error: unknown) => {
    logger.warning({ message: "What home needs could not be asked for ahead", data: { error } });
  });
  await steps.countSession();
  steps.sendLaunchEvent();
}

/** An action plugin that never answers must not keep the viewer at the splash screen. */
async function askForStates({ initialStates }: StartUpSteps, timeout: number): Promise<void> {
  const states = initialStates.map(async (getInitialState) => getInitialState());
  await within(timeout, Promise.allSettled(states));
}

/** The `getInitialState` functions of the action plugins, which are read from their contexts. */
function readInitialStates({ actions }: ActionsContextValue): InitialState[] {
  return Object.values(actions).flatMap((plugin) => {
    const context = actionContextOf(plugin);
    const value = context && use(context);
    if (!value) {
      const message = "One of the action plugins has no context value";
      logger.warning({ message, data: { context } });
      return [];
    }
    return [moduleOperation(value, "getInitialState") ?? (() => ({}))];
  });
}

/** Runs the app's start once, around the app itself. */
export const appLifeCycleManager =
  (appLoader: AppLoader, { sendKiteframeEvent: sendEvent }: KiteframeManager) =>
  <Props extends object>(Component: ComponentType<Props>) => {
    const sendReady = () => {
      try {
        sendEvent(KITEFRAME_EVENTS.KITEFRAME_READY, {});
      } catch (error) {
        logger.warning({
          message: "The host cannot be told that the app is ready",
          data: { error },
        });
      }
    };
    // Android shows the app after this event; on other devices it is sent once the app has loaded.
    const isShownEarly = isAndroidPlatform();
    if (isShownEarly) sendReady();

    return function AppLifeCycle(props: Props & LifeCycleProps) {
      const first = useRef(props);
      const actions = useContext(ActionsContext);
      const initialStates = useRef<InitialState[]>(null);
      // Read once, at the first drawing.
      initialStates.current ??= actions ? readInitialStates(actions) : [];

      useLayoutEffect(() => {
        const { dispatch, ...others } = first.current;
        const { appSettings, plugins } = first.current;
        startUp({
          loads: [
            () => appLoader(dispatch, () => others),
            () => dispatch(loadAppData()),
            () => networkStatusReady(),
            () => {
              logger.info("Using remote data");
              const urls = appSettings.runtimeConfigurationUrls ?? {};
              return getRemoteContextData(dispatch, urls, plugins);
            },
          ],
          lookAhead: () => requestHomeFeeds(dispatch),
          countSession: updateSessionNumber,
          // The session's values are older than the fresh layout, so the event uses the store, which knows the
          // running layout.
          sendLaunchEvent: () => sendLaunchEvent({ payload: appStore.get("appData") }),
          initialStates: initialStates.current ?? [],
          present() {
            dispatch(setAppReady());
            dispatch(setAppLaunched());
            void removeFeedsOfLastViewer(dispatch);
            if (isShownEarly) return;
            logger.info("app is ready to be presented");
            sendReady();
          },
        });
      }, []);

      return <Component {...props} />;
    };
  };
