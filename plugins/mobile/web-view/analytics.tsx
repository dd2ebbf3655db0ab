/*
 * Sends a screen's analytics events with the app's identity merged into each. The wrapper builds
 * one reporter per mounted screen and hands it down through context, where the hook picks it up to
 * post page views and to time the browsing session. The hook therefore has to run below the
 * wrapper for its events to carry the identity.
 */
import {
  endAnalyticsTimedEvent,
  postAnalyticEvent,
  startAnalyticsTimedEvent,
} from "@sunvale/foundation/analytics/bridge";
import { ANALYTICS_LAUNCH_EVENTS as LAUNCH } from "@sunvale/foundation/analytics/events";
import { redactText } from "@sunvale/foundation/logging/secrets";
import type { AppData } from "@sunvale/foundation/store/model";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { type ComponentType, createContext, useContext, useEffect, useState } from "react";

interface PageAnalytics {
  postEvent(name: string, properties: object): void;
  startTimedEvent(name: string, properties?: object): { stop: (properties?: object) => void };
}

const createAnalytics = (appData: AppData): PageAnalytics => {
  const launch = {
    [LAUNCH.VERSION_NAME]: appData.version_name,
    [LAUNCH.BUILD_VERSION]: appData.build_version,
    [LAUNCH.UUID]: appData.uuid,
    [LAUNCH.RIVERS_CONFIGURATION_ID]: appData.rivers_configuration_id,
  };
  return {
    // Properties are spread last, so an event's own value wins over an identity field of the same
    // name.
    postEvent: (name, properties) => postAnalyticEvent(name, { ...launch, ...properties }),
    startTimedEvent(name, properties) {
      startAnalyticsTimedEvent(name, { ...launch, ...properties });
      // The end event gets the identity again, but not the properties given at the start.
      return { stop: (last) => endAnalyticsTimedEvent(name, { ...launch, ...last }) };
    },
  };
};

/**
 * Without a provider above, events are still posted, but with undefined identity fields.
 */
export const AnalyticsContext = createContext<PageAnalytics>(createAnalytics({}));

/** Adds the app's identity, as it was when the screen opened, to each event of the screen. */
export const withAnalytics = <Props extends object>(Screen: ComponentType<Props>) =>
  function Measured(props: Props) {
    const { appData } = usePickFromState("appData");
    // State keeps the same object when the store changes; a new one would rerun the effects below,
    // posting the page again and restarting the session.
    const [analytics] = useState(() => createAnalytics(appData));
    return (
      <AnalyticsContext value={analytics}>
        <Screen {...props} />
      </AnalyticsContext>
    );
  };

/** Reports each page that is opened, and the length of the visit where the screen has a bar for browsing. */
export function usePageAnalytics(address: string, isBrowsing: boolean): void {
  const analytics = useContext(AnalyticsContext);
  // Fixed at mount, so a later change of the flag neither starts nor ends a session.
  const [browses] = useState(isBrowsing);

  useEffect(() => {
    // Sign-in pages pass secrets in their addresses.
    if (address) analytics.postEvent("Loaded webview page", { URL: redactText(address) });
  }, [address, analytics]);

  useEffect(() => {
    if (!browses) return;
    const session = analytics.startTimedEvent("Web View session started");
    return () => session.stop({ "Browsing Stop Time": new Date().toISOString() });
  }, [browses, analytics]);
}
