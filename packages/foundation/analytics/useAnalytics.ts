/*
 * Connects components to the analytics senders and to the screen they are drawn on. One hook asks
 * the context's factory for senders and hands it getters, so that a send reads the properties and
 * app data of that moment. The other returns a stable function that turns the current screen and
 * its entry into analytics properties for the caller's own sender.
 */
import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useContext, useMemo } from "react";
import { useScreenContext } from "../navigation/screenHooks";
import { appStore } from "../store/appStore";
import { AnalyticsContext } from "./AnalyticsProvider";
import {
  type AnalyticsScreenProperties,
  getAnalyticsScreenPropertiesFromScreenData,
} from "./screenProperties";
import type { AnalyticsSenders, ExtraProps, TapContext } from "./senders";

/** The senders for a component. They never change, and read the latest properties and app data. */
export function useAnalytics(props: TapContext = {}): AnalyticsSenders {
  const getSenders = useContext(AnalyticsContext);
  const latest = useLatest(props);
  return useMemo(
    () =>
      getSenders({
        // A getter, because the memo runs again only for a new factory: a plain value would freeze
        // the properties of the first drawing.
        get props() {
          return latest.current;
        },
        get appData() {
          return appStore.get("appData");
        },
      }),
    [getSenders],
  );
}

interface ScreenEventRequest {
  sendAnalyticsFunction: (event: {
    extraProps: ExtraProps;
    analyticsScreenData: AnalyticsScreenProperties;
  }) => void;
  extraProps?: ExtraProps;
}

/** Sends an event with the screen that it happens on. */
export function useSendAnalyticsEventWithFunction(): (request: ScreenEventRequest) => void {
  const context = useScreenContext();
  const latest = useLatest(context);
  return useCallback(({ sendAnalyticsFunction, extraProps = {} }) => {
    const { screen, entry } = latest.current ?? {};
    const analyticsScreenData = getAnalyticsScreenPropertiesFromScreenData({
      targetScreen: screen,
      ...entry,
    });
    // A screen without analytics properties sends nothing, so the caller's function may not run.
    if (analyticsScreenData) sendAnalyticsFunction({ extraProps, analyticsScreenData });
  }, []);
}
