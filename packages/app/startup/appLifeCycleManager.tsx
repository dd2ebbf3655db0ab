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

const logger = coreAppLogger.addSubsystem("AppLifeCycleManager");

/** What the device itself keeps is there long before. */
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
  /** Joined: the first that fails ends the wait, the others go on by themselves. */
  loads: (() => Promise<unknown>)[];
  /** Begins what the first screen will need. */
  lookAhead?: () => Promise<unknown>;
  countSession: () => Promise<unknown>;
  sendLaunchEvent: () => void;
  initialStates: InitialState[];
  /** Runs whatever happened before. */
  present: () => void;
}

export async function startUp(steps: StartUpSteps): Promise<void> {
  const isLoaded = await succeeds(load(steps));
  // Hearts that were saved must look so, also on the configuration that ships.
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

/** An action plugin that never answers must not keep the viewer before the splash. */
async function askForStates({ initialStates }: StartUpSteps, timeout: number): Promise<void> {
  const states = initialStates.map((getInitialState) => getInitialState());
  await within(timeout, Promise.allSettled(states));
}

/** The action plugins' `getInitialState`, as their contexts offer it where this is drawn. */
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
    // Android shows the app from here on; the others wait until it has loaded.
    const isShownEarly = isAndroidPlatform();
    if (isShownEarly) sendReady();

    return function AppLifeCycle(props: Props & LifeCycleProps) {
      const first = useRef(props);
      const actions = useContext(ActionsContext);
      const initialStates = useRef<InitialState[]>(null);
      // What the first drawing finds counts.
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
          // The session's values were read before the fresh layout came; the store names what runs.
          sendLaunchEvent: () => sendLaunchEvent({ payload: appStore.get("appData") }),
          initialStates: initialStates.current ?? [],
          present() {
            dispatch(setAppReady());
            dispatch(setAppLaunched());
            if (isShownEarly) return;
            logger.info("app is ready to be presented");
            sendReady();
          },
        });
      }, []);

      return <Component {...props} />;
    };
  };
