import { wait } from "@sunvale/foundation/events/timeLimit";
import { coreAppLogger } from "@sunvale/foundation/logging/loggers";
import { renewFeeds } from "@sunvale/foundation/pipes/loadPipesData";
import { setAppNotReady, setAppReady } from "@sunvale/foundation/store/appState";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { getHost } from "@sunvale/host/current";
import { useEffect } from "react";
import { getRemoteContextData } from "./configuration/runtimeConfiguration";

/** Milliseconds after which the screens and the catalogue of a suspended app count as old. */
const LONG_ABSENCE = 6 * 3_600_000;
/** Milliseconds. A television that wakes up has no network at first, so its first requests fail at once. */
const WAKING = 10_000;
const PAUSE = 2000;

const logger = coreAppLogger.addSubsystem("freshStart");

/**
 * Televisions suspend apps for weeks instead of closing them. A viewer who comes back after hours gets the service's
 * present configuration and feeds, unless `leaveScreens` returns false.
 */
export function useFreshStart(leaveScreens: () => boolean): void {
  const dispatch = useStoreDispatch();
  useEffect(() => {
    let leftAt: number | undefined;
    return getHost().appState.subscribe((state) => {
      // Timers stand still while the app is suspended.
      const now = Date.now();
      if (state !== "active") {
        leftAt ??= now;
        return;
      }
      const absence = now - (leftAt ?? now);
      leftAt = undefined;
      const { appReady } = appStore.get("appState");
      if (absence >= LONG_ABSENCE && appReady && leaveScreens()) renew(dispatch);
    });
  }, [dispatch, leaveScreens]);
}

async function renew(dispatch: StoreDispatch): Promise<void> {
  const { appSettings, plugins } = appStore.get(["appSettings", "plugins"]);
  const end = Date.now() + WAKING;
  const load = (): Promise<void> =>
    getRemoteContextData(dispatch, appSettings.runtimeConfigurationUrls ?? {}, plugins).catch(
      async (error: unknown) => {
        if (Date.now() + PAUSE > end) throw error;
        await wait(PAUSE);
        await load();
      },
    );
  dispatch(setAppNotReady());
  try {
    await load();
    dispatch(renewFeeds());
  } catch (error) {
    logger.warning({ message: "The app goes on with what it has", data: { error } });
  }
  dispatch(setAppReady());
}
